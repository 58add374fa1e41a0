#pragma once
#include <memory>
#include "net/records/runs/DRaceLobby.h"
#include "ui/BasePanel.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

namespace pimlo {

class ProfilePictureSetter;

/// Possible opponent in a duel: a player who has sent a challenge or the answer to one, or another friend.
struct RaceRival {
    std::shared_ptr<DUser> info;
    std::shared_ptr<DUserPvp> message;  // null for a friend who has sent none
    bool hasGhost = false;              // there is a recorded run to race against
    bool isWaiting = false;             // has yet to answer the player's challenge
};

/// List of the possible opponents.
class RaceMsgList : public ScrollViewBase {
    struct Description;

public:
    void Init(const engine::JsonValue& reply);  // reply to GAME_RACE2_READY
    static std::vector<RaceRival> Rivals(const engine::JsonValue& reply);
};

/// Row of a RaceMsgList.
class ItemRaceMsgList : public RowOf<RaceRival> {
    struct Description;

public:
    void OnClick_Challenge();
    void OnClick_Revenge();
    void OnClick_Detail();
    void OnClick_Replay();  // shows the race that the challenge comes from

private:
    void Show(RaceRival& rival) override;

    engine::Ref<engine::Label> lblName, lblRaceScore, lblTurn;
    engine::Ref<engine::SceneObject> widAttack, btnChallenge, btnChallenge2, widWait, widRematch;
    engine::Ref<engine::TextureWidget> texCar, texPet;
    engine::Ref<ProfilePictureSetter> picture;
};

/// Lists the possible opponents for duels, and tells when the current week ends.
class PanelGameReadyPvp2 : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void ShowSample() override {}

private:
    void ProcInit_Complete(const engine::JsonValue& reply);

    engine::Ref<engine::SceneObject> friendOffer;  // shown when the reply has arrived
    engine::Ref<engine::Label> lblReset;
    engine::Ref<RaceMsgList> raceMsgList;
};

}  // namespace pimlo

#pragma once
#include <memory>
#include "net/records/runs/DRaceLobby.h"
#include "ui/BasePanel.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Button;
class Label;
class TextureWidget;
}  // namespace engine

namespace pimlo {

class ProfilePictureSetter;

/// Somebody to race against: a friend, who may have a recorded run, or one who has challenged the player or owes them an answer.
struct RaceRival {
    std::shared_ptr<DUser> info;
    std::shared_ptr<DUserPvp> message;  // the challenge; none for a friend who has sent none
    bool hasGhost = false;
    bool isWaiting = false;
};

class RaceMsgList : public ScrollViewBase {
    struct Description;

public:
    void Init(const engine::JsonValue& reply);  // of GAME_RACE2_READY
    static std::vector<RaceRival> Rivals(const engine::JsonValue& reply);
};

class ItemRaceMsgList : public RowOf<RaceRival> {
    struct Description;

public:
    void OnClick_Challenge();
    void OnClick_Revenge();
    void OnClick_Detail();
    void OnClick_Replay();  // of the race that the challenge comes from

private:
    void Show(RaceRival& rival) override;

    engine::Ref<engine::Label> lblName, lblRaceScore, lblTurn;
    engine::Ref<engine::SceneObject> widAttack, btnChallenge, btnChallenge2, widWait, widRematch;
    engine::Ref<engine::TextureWidget> texCar, texPet;
    engine::Ref<ProfilePictureSetter> picture;
};

/// Where duels begin: who is there to race against, and until when this week's races count.
class PanelGameReadyPvp2 : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void ShowSample() override {}

private:
    void ProcInit_Complete(const engine::JsonValue& reply);

    engine::Ref<engine::SceneObject> friendOffer;  // once it is known who is there
    engine::Ref<engine::Label> lblReset;
    engine::Ref<RaceMsgList> raceMsgList;
};

}  // namespace pimlo

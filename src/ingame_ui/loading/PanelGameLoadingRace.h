#pragma once
#include <memory>
#include <vector>
#include "ingame_ui/loading/PanelGameLoadingBase.h"

namespace engine {
class Button;
class Label;
class Sprite;
class TweenPosition;
}  // namespace engine

namespace pimlo {

class PanelBgmPlayer;
struct DUser;

/// Name and league rank of a racer. A tap on the picture opens the racer's profile.
class WidPvpReadyUserTag : public engine::Component {
    struct Description;

public:
    void Init(std::shared_ptr<DUser> user);

private:
    void OnClick_Detail();

    engine::Ref<engine::Sprite> imgFrame;  // yellow for the player, white for the others
    engine::Ref<engine::Label> lblName, lblRank;
    engine::Ref<engine::Button> btnDetail;  // with the racer's picture
    std::shared_ptr<DUser> info;
};

/// Loading panel of a race. The racers come in one after another; it stays open until the player taps.
class PanelGameLoadingRace : public PanelGameLoadingBase {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    void BeforeLazyStart() override;
    void ShowSample() override;
    void OnClick_Screen() { Close(); }

protected:
    virtual std::vector<std::shared_ptr<DUser>> Racers() const;  // the player first, the others in random order

private:
    void ProcInit();
    void InitPimloObject(std::size_t slot, int mid, std::shared_ptr<DUser> user);
    void StartPimloAct();

    engine::Ref<PanelBgmPlayer> bgmPlayer;
    engine::Ref<engine::SceneObject> msgChallenge;    // shown if the opponent has yet to drive
    engine::Ref<engine::SceneObject> sceneAnimation;  // starts when the panel opens
    // One entry for each starting place; the first is the player's.
    std::vector<engine::Ref<WidPvpReadyUserTag>> widUser;
    std::vector<engine::Ref<engine::TweenPosition>> objCarHolder;  // parents of the Character3DView
};

/// Loading panel of a race replay.
class PanelGameLoadingRaceReplay : public PanelGameLoadingRace {
    struct Description;

protected:
    std::vector<std::shared_ptr<DUser>> Racers() const override;
};

}  // namespace pimlo

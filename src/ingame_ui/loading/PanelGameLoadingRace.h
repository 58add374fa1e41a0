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

/// Names somebody who drives in a race, with their place in the league. Their face leads to what they have.
class WidPvpReadyUserTag : public engine::Component {
    struct Description;

public:
    void Init(std::shared_ptr<DUser> user);

private:
    void OnClick_Detail();

    engine::Ref<engine::Sprite> imgFrame;  // in the colour of the player, or of the others
    engine::Ref<engine::Label> lblName, lblRank;
    engine::Ref<engine::Button> btnDetail;  // with the face on it
    std::shared_ptr<DUser> info;
};

/// All who drive come in, one after another. It stays until the player taps.
class PanelGameLoadingRace : public PanelGameLoadingBase {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    void BeforeLazyStart() override;
    void ShowSample() override;
    void OnClick_Screen() { Close(); }

protected:
    virtual std::vector<std::shared_ptr<DUser>> Racers() const;  // the player first, the others as they come

private:
    void ProcInit();
    void InitPimloObject(std::size_t slot, int mid, std::shared_ptr<DUser> user);
    void StartPimloAct();

    engine::Ref<PanelBgmPlayer> bgmPlayer;
    engine::Ref<engine::SceneObject> msgChallenge;    // the other one has not driven yet
    engine::Ref<engine::SceneObject> sceneAnimation;  // while it opens
    // One for each place; the first is the player's.
    std::vector<engine::Ref<WidPvpReadyUserTag>> widUser;
    std::vector<engine::Ref<engine::TweenPosition>> objCarHolder;  // above a character's view
};

/// Before a race is watched again.
class PanelGameLoadingRaceReplay : public PanelGameLoadingRace {
    struct Description;

protected:
    std::vector<std::shared_ptr<DUser>> Racers() const override;
};

}  // namespace pimlo

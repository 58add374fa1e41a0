#pragma once
#include <vector>
#include "ui/BasePanel.h"

namespace engine {
class AudioSource;
class Label;
}  // namespace engine

namespace pimlo {

class GameResultBgmPlayer;
class MissionViewAdv;
class StageStar;
struct DGameResult;
struct EUIEvent;

/// How a stage ended: stars pop, the score counts up, a mission that was passed pays. The next stage, or the same again, follows.
class PanelGameResult : public BasePanel {
    struct Description;

public:
    void Init(const DGameResult& result);
    void LazyStart() override;
    void Close() override { GoOn(); }
    void GoOn();
    void Again();
    void ShowSample() override;

protected:
    void Update() override;

private:
    engine::Routine RingStars();
    void OnMissionPaid(EUIEvent& e);

    engine::Ref<engine::Label> lblScore, lblCoin, lblCube, lblTime;
    engine::Ref<engine::SceneObject> newBest;
    engine::Ref<StageStar> stageStar;
    engine::Ref<MissionViewAdv> missionView;  // only where something was won
    std::vector<engine::Ref<engine::AudioSource>> starSounds;
    engine::Ref<GameResultBgmPlayer> bgmPlayer;
    int score = 0, star = 0, coin = 0;
    double openedAt = -1;  // engine time
};

}  // namespace pimlo

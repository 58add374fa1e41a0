#pragma once
#include "ingame_ui/ready/PanelGameReadyBase.h"

namespace engine {
class Label;
}

namespace pimlo {

class AdvStageRankDoor;
class ResultStarGauge;
class StageStar;

/// Before a stage of the adventure: what it asks, and how far the player has come in it.
class PanelGameReadyStage : public PanelGameReadyBase {
    struct Description;

public:
    void InitPanel() override;

protected:
    void InitGameMode() override;
    void RequestGameReady() override;
    void HandleRequestGameReady(const JsonValue& reply) override;
    std::vector<std::shared_ptr<DMap>> Maps() const override;
    void RequestGameStart() override;
    void HandleRequestGameStart(const JsonValue& reply) override;
    void StartGame() override;

private:
    void InitGoal();

    engine::Ref<engine::Label> lblStageNum, lblGoal;  // each of these may be none
    engine::Ref<StageStar> stageStar;
    engine::Ref<ResultStarGauge> starGauge;
    engine::Ref<engine::SceneObject> checkMission;
    engine::Ref<AdvStageRankDoor> advStageRank;
    engine::Ref<engine::TweenPosition> rankTween;
};

}  // namespace pimlo

#pragma once
#include "ingame_ui/ready/PanelGameReadyBase.h"

namespace engine {
class Label;
}

namespace pimlo {

class AdvStageRankDoor;
class ResultStarGauge;
class StageStar;

/// Ready panel of an adventure stage. Shows its mission and the player's best result.
class PanelGameReadyStage : public PanelGameReadyBase {
    struct Description;

public:
    void InitPanel() override;

protected:
    void InitGameMode() override;
    void RequestGameReady() override;
    void HandleRequestGameReady(const JsonValue& reply) override;
    void RequestGameStart() override;
    void HandleRequestGameStart(const JsonValue& reply) override;
    void StartGame() override;

private:
    void InitGoal();

    engine::Ref<engine::Label> lblStageNum, lblGoal;  // all of these members may be null
    engine::Ref<StageStar> stageStar;
    engine::Ref<ResultStarGauge> starGauge;
    engine::Ref<engine::SceneObject> checkMission;
    engine::Ref<AdvStageRankDoor> advStageRank;
    engine::Ref<engine::TweenPosition> rankTween;
};

}  // namespace pimlo

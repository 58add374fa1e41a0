/*
 * Supplies the crazy-mode requests, key type and reply handling that the shared ready panel calls
 * on between opening and loading the game.
 */
#pragma once
#include "ingame_ui/ready/PanelGameReadyBase.h"

namespace engine {
class Label;
}

namespace pimlo {

class ProgressState_Crazy;

/// Ready panel for the next stage of a crazy-mode chapter.
class PanelGameReadyCrazy : public PanelGameReadyBase {
    struct Description;

public:
    void InitPanel() override;

protected:
    void InitGameMode() override;
    TYPE_BATTERY GetBatteryType() const override { return TYPE_BATTERY::crazy; }
    void RequestGameReady() override;
    void HandleRequestGameReady(const JsonValue& reply) override;
    void RequestGameStart() override;
    void HandleRequestGameStart(const JsonValue& reply) override;
    void StartGame() override;

private:
    engine::Ref<engine::Label> lblStageNum;
    // May be null: InitPanel() then skips the progress display, whereas lblStageNum has to be set.
    engine::Ref<ProgressState_Crazy> progressState;
};

}  // namespace pimlo

#pragma once
#include <vector>
#include "ui/BasePanel.h"

namespace engine {
class Button;
class UiTween;
}  // namespace engine

namespace pimlo {

/// Shown after the last stage of the game. Announces new ones, and leads to one of the three modes; it cannot be closed otherwise.
class PanelUpdateSoon : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Init();
    void ShowSample() override { Init(); }

    void OnClick_Home();  // to the stages
    void OnClick_Crazy();
    void OnClick_Race();

private:
    void StartButtonTweens();

    engine::Ref<engine::Button> btnHome, btnCrazy, btnRace;
    std::vector<engine::Ref<engine::UiTween>> buttonTweens;
};

}  // namespace pimlo

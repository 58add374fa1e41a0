#pragma once
#include <vector>
#include "ui/BasePanel.h"

namespace engine {
class Button;
class UiTween;
}  // namespace engine

namespace pimlo {

/// The last stage of the game is done. New ones are being built; meanwhile there are three ways on, and no other.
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

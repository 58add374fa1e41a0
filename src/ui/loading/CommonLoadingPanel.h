#pragma once
#include "engine/math/Colour.h"
#include "ui/BasePanel.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

class LoadingTutorial;

/// Stands in front of everything while a scene loads, each time in another colour and with another tip.
class CommonLoadingPanel : public BasePanel {
    struct Description;

public:
    static constexpr int BG_COUNT = 4;

    CommonLoadingPanel& SetRandomStyle();
    void SetBgColor(engine::Colour color);
    /// A new tip that fits the stage being played, or one that the player has cleared.
    LoadingTutorial* GetTutorialInfo();
    static int GetRange(int min, int max);  // without `max`

protected:
    void OnDisable() override { DropTip(); }

private:
    void DropTip();

    engine::Ref<engine::Sprite> sprBg;
    engine::Ref<engine::Label> lblMessage, lblTip, lblLoading;
    engine::Ref<engine::SceneObject> pivot;
};

}  // namespace pimlo

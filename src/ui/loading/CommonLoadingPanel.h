#pragma once
#include <string>
#include "engine/math/Colour.h"
#include "ui/BasePanel.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

class LoadingTutorial;

/// Full-screen panel while a scene loads, each time with a random colour and gameplay tip.
class CommonLoadingPanel : public BasePanel {
    struct Description;

public:
    static constexpr int BG_COUNT = 4;

    CommonLoadingPanel& SetRandomStyle();
    void SetBgColor(engine::Colour color);
    /// Creates a tip for the stage being played, or else for a random cleared one. Null if its template is missing.
    LoadingTutorial* GetTutorialInfo();
    static std::string LastTip();           // text of the tip created last
    static int GetRange(int min, int max);  // random number in [min, max)

protected:
    void OnDisable() override { DropTip(); }

private:
    void DropTip();

    engine::Ref<engine::Sprite> sprBg;
    engine::Ref<engine::Label> lblMessage, lblTip, lblLoading;
    engine::Ref<engine::SceneObject> pivot;
};

}  // namespace pimlo

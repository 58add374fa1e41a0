#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class UiPanel;
class Widget;
}  // namespace engine

namespace pimlo {

/// Fades all widgets of its object out and in. Only one fade runs at a time in the whole game: a new one stops the others.
class UIHider : public engine::Component {
    struct Description;

public:
    static UIHider& Init(engine::SceneObject& target);
    void Show(float duration);
    void Hide(float duration);

protected:
    void Awake() override;
    void OnDestroy() override { StopTween(); }

private:
    struct Target {
        engine::Ref<engine::Widget> widget;
        engine::Ref<engine::UiPanel> panel;  // either this or `widget` is set
        float alpha;                         // original value
    };
    static void StopTween();
    void Fade(const char* name, float from, float to, float duration);
    void OnUpdate(float share);

    std::vector<Target> hideTargetList;
    bool isHidden = false;
};

}  // namespace pimlo

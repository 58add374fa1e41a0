#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class UiPanel;
class Widget;
}  // namespace engine

namespace pimlo {

/// Fades all that its object shows out and in. Only one fade is under way at a time, whoever began it.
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
    template <class T>
    struct Target {
        engine::Ref<T> shown;
        float alpha;  // as it was in the beginning
    };
    static void StopTween();
    void Fade(const char* name, float from, float to, float duration);
    void OnUpdate(float share);

    std::vector<Target<engine::Widget>> widgets;
    std::vector<Target<engine::UiPanel>> panels;
};

}  // namespace pimlo

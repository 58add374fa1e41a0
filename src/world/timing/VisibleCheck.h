#pragma once
#include <functional>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class MeshRenderer;
}

namespace pimlo {

class VisibleCheck;

/// Tells when a whole model comes into view, and when its last part has left it. Whoever watches a model owns one.
class VisibleCheckControl {
public:
    using Action = std::function<void()>;

    explicit VisibleCheckControl(engine::SceneObject& owner);
    ~VisibleCheckControl();
    VisibleCheckControl(const VisibleCheckControl&) = delete;

    void AddListener(Action onVisible, Action onInvisible);
    void CheckImmediately();
    void OnVisible(int id);
    void OnInvisible(int id);
    bool IsAllInvisible() const;

private:
    std::vector<bool> states;  // by renderer
    std::vector<engine::Ref<VisibleCheck>> visibleCheckList;
    std::vector<Action> onVisibles, onInvisibles;
};

/// Stands on each part of a watched model.
class VisibleCheck : public engine::Component {
    struct Description;

public:
    void Init(VisibleCheckControl* owner, engine::MeshRenderer* renderer, int index);
    void Check();

private:
    void OnVisibilityChanged(bool) { Check(); }

    VisibleCheckControl* owner = nullptr;  // it says when it goes
    engine::Ref<engine::MeshRenderer> ren;
    int index = -1;
};

}  // namespace pimlo

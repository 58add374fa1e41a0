#pragma once
#include <functional>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class MeshRenderer;
}

namespace pimlo {

class VisibleCheck;

/// Reports when the first part of a model comes into view, and when the last part has left it. Owned by the object that wants to know.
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
    std::vector<bool> states;  // visibility of each renderer
    std::vector<engine::Ref<VisibleCheck>> visibleCheckList;
    std::vector<Action> onVisibles, onInvisibles;
};

/// Added to each part of a watched model; passes changes of its visibility on to the VisibleCheckControl.
class VisibleCheck : public engine::Component {
    struct Description;

public:
    void Init(VisibleCheckControl* owner, engine::MeshRenderer* renderer, int index);
    void Check();

private:
    void OnVisibilityChanged(bool) { Check(); }

    VisibleCheckControl* owner = nullptr;  // its destructor clears this
    engine::Ref<engine::MeshRenderer> ren;
    int index = -1;
};

}  // namespace pimlo

/*
 * Merges the visibility of a model's mesh renderers into one state for the whole model. The
 * control puts a VisibleCheck beside each renderer; the check subscribes to visibilityChanged and
 * reports to the control under its index in `states`. The first part to appear calls the
 * onVisibles, and a report that leaves no part visible calls the onInvisibles.
 */
#include "world/timing/VisibleCheck.h"
#include <algorithm>
#include "engine/draw/MeshRenderer.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(VisibleCheck) {}

VisibleCheckControl::VisibleCheckControl(engine::SceneObject& model) {
    for (engine::MeshRenderer* renderer : model.GetAllBelow<engine::MeshRenderer>(true)) {
        auto& check = renderer->Owner().GetOrAdd<VisibleCheck>();
        // The size before push_back is the index of the entry that the next line adds.
        check.Init(this, renderer, int(states.size()));
        states.push_back(false);
        visibleCheckList.push_back(&check);
    }
}

VisibleCheckControl::~VisibleCheckControl() {
    // The checks stay on the model when the control goes, so they must lose their pointer to it
    // and their subscription.
    for (auto& check : visibleCheckList) {
        if (check) check->Init(nullptr, nullptr, -1);
    }
}

void VisibleCheckControl::AddListener(Action onVisible, Action onInvisible) {
    onVisibles.push_back(std::move(onVisible));
    onInvisibles.push_back(std::move(onInvisible));
}

void VisibleCheckControl::CheckImmediately() {
    for (auto& check : visibleCheckList) {
        if (check) check->Check();
    }
}

void VisibleCheckControl::OnVisible(int id) {
    // Must be asked before the state is set, since afterwards the model no longer counts as
    // invisible.
    const bool isNews = IsAllInvisible();
    states[id] = true;
    if (!isNews) return;
    for (const Action& call : onVisibles) call();
}

void VisibleCheckControl::OnInvisible(int id) {
    states[id] = false;
    if (!IsAllInvisible()) return;
    for (const Action& call : onInvisibles) call();
}

bool VisibleCheckControl::IsAllInvisible() const { return std::ranges::find(states, true) == states.end(); }

void VisibleCheck::Init(VisibleCheckControl* of, engine::MeshRenderer* renderer, int number) {
    // Drops the old subscription first, so that a repeated Init() does not leave two.
    if (ren) ren->visibilityChanged.Remove({this, &VisibleCheck::OnVisibilityChanged});
    owner = of;
    ren = renderer;
    index = number;
    if (ren) ren->visibilityChanged.Add(this, &VisibleCheck::OnVisibilityChanged);
}

void VisibleCheck::Check() {
    if (!owner || !ren) return;
    if (ren->IsVisible())
        owner->OnVisible(index);
    else
        owner->OnInvisible(index);
}

}  // namespace pimlo

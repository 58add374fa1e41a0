/*
 * Keeps the roots of the user interface and the painter in use; each Answer remembers whether an
 * object is below a root until SceneObject::adoptions changes.
 */
#include "engine/draw/frame/UiPass.h"
#include <algorithm>
#include <vector>
#include "engine/draw/frame/Visuals.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Plain pointers, so a root must be removed before it is destroyed.
static std::vector<const SceneObject*> roots;  // usually one; two while one replaces the other

void UiRoots::Add(SceneObject& root) {
    roots.push_back(&root);
    ++SceneObject::adoptions;  // invalidates every Answer
    // Comes after the count, so that refreshing cannot meet outdated answers.
    visuals.RefreshAll();
}

void UiRoots::Remove(SceneObject& root) {
    std::erase(roots, &root);
    ++SceneObject::adoptions;
    visuals.RefreshAll();
}

bool UiRoots::Has(const SceneObject& object) {
    return std::ranges::any_of(roots, [&](const SceneObject* root) { return object.IsBelow(*root); });
}

bool UiRoots::Answer::For(const SceneObject& object) {
    if (given != SceneObject::adoptions) {
        given = SceneObject::adoptions;
        isBelow = Has(object);
    }
    return isBelow;
}

static UiPainter* painter = nullptr;
void UiPainter::Use(UiPainter* to) { painter = to; }
UiPainter* UiPainter::InUse() { return painter; }

}  // namespace engine

/*
 * Changes an object's activity, layer, parent and components, and looks up its children by path,
 * name or tag. Parents own their children, so a change of parent takes the object out of the
 * world's tree, adjusts its local placement and hands it back. Changes that can alter activity
 * share one pattern: remember activeInTree, let the world follow the change, then settle only if
 * the value differs.
 */
#include "engine/scene/SceneObject.h"
#include "engine/scene/Moved.h"
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"

namespace engine {

SceneObject::SceneObject(std::string name) : name(std::move(name)) {}
// Each Stop() has to take the follower off the head of this list, or the loop would not end.
SceneObject::~SceneObject() {
    while (followers) followers->Stop();
}

// ---- activity, layers

void SceneObject::SetActive(bool on) {
    if (active == on) return;
    active = on;
    bool before = activeInTree;
    world.Follow(*this);
    if (activeInTree != before) world.Settle(*this);
}

// Followers hear of a new layer as they do of a move, but the cached placement stays valid, so
// Moved() is not needed.
void SceneObject::SetLayer(int to) {
    if (layer == to) return;
    layer = to;
    NoteMove();
}

void SceneObject::SetLayerOfAll(int to) {
    SetLayer(to);
    for (SceneObject& child : Children()) child.SetLayerOfAll(to);
}

// ---- the tree

SceneObject& SceneObject::Root() {
    SceneObject* top = this;
    while (top->parent) top = top->parent;
    return *top;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    const SceneObject* object = this;
    while (object && object != &other) object = object->parent;
    return object;
}

SceneObject* SceneObject::ChildAt(std::size_t index) {
    for (SceneObject& child : Children()) {
        if (!index--) return &child;
    }
    return nullptr;
}

// If the first child named "A" has no "B" below it, "A/B" is still looked for in later siblings
// named "A".
SceneObject* SceneObject::Child(std::string_view path) {
    std::size_t cut = path.find('/');
    for (SceneObject& child : Children()) {
        if (child.name != path.substr(0, cut)) continue;
        if (cut == path.npos) return &child;
        if (SceneObject* found = child.Child(path.substr(cut + 1))) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::ChildWithPart(std::string_view part) {
    for (SceneObject& child : Children()) {
        if (child.name.find(part) != std::string::npos) return &child;
    }
    return nullptr;
}

SceneObject* SceneObject::ChildWithTag(std::string_view wanted) {
    for (SceneObject& child : Children()) {
        if (child.tag == wanted) return &child;
    }
    return nullptr;
}

void SceneObject::SetParent(SceneObject* to, Placing placing) {
    // A parent from the object's own subtree would close a cycle, and the loops that climb to the
    // root would never end.
    assert(!to || !to->IsBelow(*this));
    if (doomed || to == parent) return;
    // Read while the old parent is still set, since all three depend on it.
    Vec3 position = Position(), scale = WorldScale();
    Quat rotation = Rotation();
    std::unique_ptr<SceneObject> self = world.Detach(*this);
    if (!self) return;  // it was attached below a destroyed object, so it is in World::dying
    parent = to;
    ++adoptions;
    if (placing == Placing::KeepWorld) {
        localScale = scale;
        Vec3 above = to ? to->WorldScale() : one3;
        for (int axis = 0; axis < 3; ++axis) {
            // World scale 6 below a parent of scale 2 gives local scale 3. An axis on which the
            // parents have scale 0 keeps the world value.
            if (above[axis] != 0) localScale[axis] /= above[axis];
        }
        Place(position, rotation);
    } else if (placing == Placing::Reset) {
        localPosition = zero3;
        localRotation = noRotation;
        localScale = one3;
    }
    Moved();
    world.Attach(std::move(self));

    bool before = activeInTree;
    world.Follow(*this);
    if (activeInTree != before) world.Settle(*this);
    if (parent && parent->doomed) world.Doom(*this);  // checked again, because hooks may have moved it
}

// ---- components

Component& SceneObject::Add(const ClassInfo& info) {
    std::unique_ptr<Component> made(info.make());
    Component& component = *made;
    component.owner = this;
    component.info = &info;
    hooks |= info.hooks;
    components.Add(std::move(made));
    // Settle() gets the index at which this call's entry begins, so entries already in `scratch`
    // stay apart.
    std::size_t from = world.scratch.size();
    world.scratch.push_back(&component);
    world.Settle(from);
    return component;
}

bool SceneObject::Send(std::string_view operation) { return Send(operation, Value()); }

bool SceneObject::Send(std::string_view name, const Value& argument) {
    bool heard = false;
    for (Component& component : Components()) {
        const OperationInfo* operation = component.Class().FindOperation(name);
        if (!operation) continue;
        operation->Call(component, argument);
        heard = true;
    }
    return heard;
}

}  // namespace engine

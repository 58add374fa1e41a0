// World's searches through all scenes.
#include "engine/scene/World.h"

namespace engine {

// Roots in `roots` come before those in `kept`, which decides which match the searches below
// return first.
std::vector<SceneObject*> World::ActiveRoots() {
    std::vector<SceneObject*> active;
    for (Roots* list : {&roots, &kept}) {
        for (SceneObject& root : list->Each()) {
            if (root.activeInTree) active.push_back(&root);
        }
    }
    return active;
}

/// Calls `see` for the object and all active ones below it, until `see` returns true.
template <class F>
static bool Visit(SceneObject& object, const F& see) {
    // An inactive object ends the walk for its whole subtree, even if objects below it are active
    // themselves.
    if (!object.IsActive()) return false;
    if (see(object)) return true;
    for (SceneObject& child : object.Children()) {
        if (Visit(child, see)) return true;
    }
    return false;
}

// The first name may match at any depth, but the rest of the path must lead down from there child
// by child. For "A/B/C", `head` is "A" and Child() gets "B/C".
SceneObject* World::Find(std::string_view path) {
    std::size_t cut = path.find('/');
    std::string_view head = path.substr(0, cut);
    SceneObject* found = nullptr;
    for (SceneObject* root : ActiveRoots()) {
        bool done = Visit(*root, [&](SceneObject& object) {
            if (object.name != head) return false;
            found = cut == path.npos ? &object : object.Child(path.substr(cut + 1));
            // Child() also returns inactive objects. Such a hit is refused, and the search goes on
            // with the next object named `head`.
            return found && found->IsActive();
        });
        if (done) return found;
    }
    return nullptr;
}

SceneObject* World::FindTag(std::string_view tag) {
    SceneObject* found = nullptr;
    for (SceneObject* root : ActiveRoots()) {
        bool done = Visit(*root, [&](SceneObject& object) {
            // Set for each visited object, so it counts only if the visit ended with a match.
            found = &object;
            return object.tag == tag;
        });
        if (done) return found;
    }
    return nullptr;
}

std::vector<SceneObject*> World::FindAllTagged(std::string_view tag) {
    std::vector<SceneObject*> found;
    for (SceneObject* root : ActiveRoots()) {
        Visit(*root, [&](SceneObject& object) {
            if (object.tag == tag) found.push_back(&object);
            // Never ends the walk, so that all matches are collected.
            return false;
        });
    }
    return found;
}

// Goes without Visit(), so inactive objects get the operation too, each one before its children.
static void SendBelow(SceneObject& object, std::string_view operation) {
    object.Send(operation);
    for (SceneObject& child : object.Children()) SendBelow(child, operation);
}

void World::SendToAll(std::string_view operation) {
    for (Roots* list : {&roots, &kept}) {
        for (SceneObject& root : list->Each()) SendBelow(root, operation);
    }
}

}  // namespace engine

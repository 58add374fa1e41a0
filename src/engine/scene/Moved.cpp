#include "engine/scene/Moved.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Follower::Follow(SceneObject& to, MovedList& in, std::uint32_t at) {
    Stop();
    object = &to;
    list = &in;
    index = at;
    next = to.followers;
    to.followers = this;
    list->Note(*this);
}

/// Computes the world placement, because an object reports its next move only after that.
void MovedList::Refresh(Follower& follower) {
    follower.noted = 0;
    follower.object->WorldMatrix();
}

/// Removes the entries of stopped followers, so that the list does not grow forever if nobody calls Take().
void MovedList::DropHoles() {
    std::erase(moved, nullptr);
    for (std::size_t i = 0; i < moved.size(); ++i) moved[i]->noted = std::uint32_t(i + 1);
}

void Follower::Stop() {
    if (!object) return;
    Follower** link = &object->followers;
    while (*link != this) link = &(*link)->next;
    *link = next;
    if (noted) list->moved[noted - 1] = nullptr;
    noted = 0;
    object = nullptr;
}

}  // namespace engine

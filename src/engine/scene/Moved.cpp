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

/// An object tells of moves only after its placement was worked out, so whoever takes a move must not leave that open.
void MovedList::Refresh(Follower& follower) {
    follower.noted = 0;
    follower.object->WorldMatrix();
}

/// Where nobody takes the moves for long, what came and went meanwhile leaves no traces.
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

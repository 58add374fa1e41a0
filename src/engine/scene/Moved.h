#pragma once
#include <cstdint>
#include <vector>
#include "engine/base/Fetch.h"
#include "engine/base/WithRoom.h"

namespace engine {

class MovedList;
class SceneObject;

/// Whoever keeps a flat list of placements (colliders, meshes) hangs one of these on each object, and after a move finds
/// it, once, in its MovedList. Follow in OnEnable, stop in OnDisable.
class Follower {
public:
    Follower() = default;
    Follower(const Follower&) = delete;
    ~Follower() { Stop(); }

    void Follow(SceneObject& object, MovedList& list, std::uint32_t index);  // counts as moved at once
    void Stop();
    SceneObject* Object() const { return object; }

    std::uint32_t index = 0;  // the follower's own place in the flat list

private:
    friend class MovedList;
    friend class SceneObject;
    SceneObject* object = nullptr;
    MovedList* list = nullptr;
    Follower* next = nullptr;
    std::uint32_t noted = 0;  // its number in the list of the moved, from 1
};

/// What moved, or changed its layer, since it was last asked.
class MovedList {
public:
    template <class F>
    void Take(F each) {  // each(Follower&)
        isTaking = true;
        for (std::size_t i = 0; i < moved.size(); ++i) {
            FetchAfter(i);
            if (!moved[i]) continue;
            Refresh(*moved[i]);
            each(*moved[i]);
        }
        moved.clear();
        isTaking = false;
    }
    bool IsEmpty() const { return moved.empty(); }

private:
    friend class Follower;
    friend class SceneObject;
    static void Refresh(Follower& follower);
    void FetchAfter(std::size_t i) const {
        if (i + 4 < moved.size()) Fetch(moved[i + 4], 0, 1);
        if (i + 2 < moved.size() && moved[i + 2]) Fetch(moved[i + 2]->object, 1, 4);  // where its placement stands
    }
    void DropHoles();
    void Note(Follower& follower) {
        if (moved.size() == moved.capacity() && !isTaking) DropHoles();
        moved.push_back(&follower);
        follower.noted = std::uint32_t(moved.size());
    }
    std::vector<Follower*> moved = WithRoom(4096);
    bool isTaking = false;
};

}  // namespace engine

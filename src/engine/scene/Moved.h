#pragma once
#include <cstdint>
#include <vector>
#include "engine/base/Fetch.h"
#include "engine/base/WithRoom.h"

namespace engine {

class MovedList;
class SceneObject;

/// Links an object to its entry in a flat list of placements, such as those of colliders or meshes. When the object moves, the follower is
/// added to its MovedList, once. Call Follow() in OnEnable and Stop() in OnDisable.
class Follower {
public:
    Follower() = default;
    Follower(const Follower&) = delete;
    ~Follower() { Stop(); }

    void Follow(SceneObject& object, MovedList& list, std::uint32_t index);  // also counts as a move
    void Stop();
    SceneObject* Object() const { return object; }

    std::uint32_t index = 0;  // of the entry in the flat list

private:
    friend class MovedList;
    friend class SceneObject;
    SceneObject* object = nullptr;
    MovedList* list = nullptr;
    Follower* next = nullptr;
    std::uint32_t noted = 0;  // position in MovedList::moved, counted from 1; 0 = not in it
};

/// The followers of all objects that moved or changed their layer since the last Take().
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
        if (i + 2 < moved.size() && moved[i + 2]) Fetch(moved[i + 2]->object, 1, 4);  // the part that holds its placement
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

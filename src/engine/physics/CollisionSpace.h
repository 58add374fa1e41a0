#pragma once
#include <cstdint>
#include <vector>
#include "engine/base/WithRoom.h"
#include "engine/draw/frame/UiPass.h"
#include "engine/physics/BodyGrid.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Moved.h"

namespace engine {

class Collider;
class SceneObject;

/// All active colliders of the 3D world. Those below the UI root, around the same origin, are left out: they are only areas to touch.
class CollisionSpace {
public:
    struct Hit {
        Collider* collider = nullptr;
        float way = 0;  // as in Impact; for Deepest(), the depth
        Vec3 normal{0};
        explicit operator bool() const { return collider; }
    };

    std::uint32_t Step() const { return step; }  // number of contact steps so far
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Changed(Collider& collider);

    /// Returns the first collider on the way for which `admits(collider)` is true. All queries use the placements at the time of the call.
    template <class Admits>
    Hit CastRay(Vec3 from, Vec3 direction, float length, Admits admits);
    /// Sweep() returns the first solid that stops the walker, Deepest() the one that it overlaps most.
    template <class Admits>
    Hit Sweep(const Walker& walker, Vec3 move, Admits admits);
    template <class Admits>
    Hit Deepest(const Walker& walker, Admits admits);

    /// Two layers that ignore each other pass through each other without contacts.
    void Ignore(int layer, int otherLayer, bool ignore);
    bool Ignores(int layer, int otherLayer) const { return ignored[layer] >> otherLayer & 1; }

    /// Calls the OnTrigger hooks on both sides of every pair that has begun, continued or ceased to touch since the last step.
    void TellContacts();

private:
    struct Body {
        Collider* collider = nullptr;
        SceneObject* object = nullptr;
        Shape shape;
        std::vector<Shape> faces;  // the triangles of a mesh, used instead of `shape`
        UiRoots::Answer isUi;
        std::uint32_t spell = 0;  // unique number of this time of activity; 0 = unused entry
        std::uint32_t born = 0;   // the contact step in which it was added
        bool isTrigger = false;
        bool fillsBounds = false;  // it is an axis-aligned box, as most are
        bool isWatched = false;    // its contacts are checked, because it has moved or was enabled after its creation
        bool seeks = false;        // its neighbours have to be searched again
    };
    /// Two bodies that may touch soon. At least one of them is watched.
    struct Neighbours {
        int asker, other;
    };
    struct Pair {
        std::uint64_t key;  // the spells of both, the older one first
        int older, newer;   // their indices in `bodies`
    };
    enum class Change { left, entered, stayed };
    struct Contact {
        Change change;
        Pair pair;
    };

    void Settle();  // applies all moves
    void Place(int body);
    void Displace(int body);
    void Watch(int body);
    void Seek(int body);
    bool IsOn(int body, std::uint32_t spell) const;
    static bool IsThere(const Body& body);
    static bool StopsWalkers(const Body& body) { return !body.isTrigger && body.shape.kind != Shape::capsule && IsThere(body); }

    bool MayTouch(const Body& a, const Body& b) const;
    static bool DoTouch(const Body& a, const Body& b);
    void FindNeighbours();
    void FindPairs();
    void CompareWithLastStep();
    void Tell(const Contact& contact);

    template <class F>
    static void EachShape(const Body& body, F each) {
        if (body.faces.empty()) return each(body.shape);
        for (const Shape& face : body.faces) each(face);
    }

    std::vector<Body> bodies;
    std::vector<int> freeBodies, seeking = WithRoom(4096);
    std::vector<Neighbours> neighbours = WithRoom(1 << 14);
    BodyGrid grid;
    BodyGrid reaches;  // enlarged bounds: while a body stays inside them, its neighbours remain the same
    MovedList moved;
    std::uint32_t lastSpell = 0, step = 0;
    std::uint32_t ignored[32] = {};

    std::vector<Pair> pairs = WithRoom(1024), lastPairs = WithRoom(1024);
    std::vector<Contact> contacts = WithRoom(1024);
};
extern CollisionSpace collisionSpace;

template <class Admits>
CollisionSpace::Hit CollisionSpace::CastRay(Vec3 from, Vec3 direction, float length, Admits admits) {
    Settle();
    Hit hit{nullptr, length};
    const auto reach = [&] { return hit.way; };
    grid.Along(from, direction, length, reach, [&](int i) {
        const Body& body = bodies[i];
        if (!IsThere(body) || !admits(*body.collider)) return;
        EachShape(body, [&](const Shape& shape) {
            const auto touch = engine::CastRay(from, direction, hit.way, shape);
            if (touch && (touch->way < hit.way || !hit)) hit = {body.collider, touch->way, touch->normal};
        });
    });
    return hit;
}

template <class Admits>
CollisionSpace::Hit CollisionSpace::Sweep(const Walker& walker, Vec3 move, Admits admits) {
    Settle();
    Hit hit{nullptr, 2};
    Bounds bounds = walker.WorldBounds();
    bounds.Add({bounds.low + move, bounds.high + move});
    grid.Near(bounds, [&](int i) {
        const Body& body = bodies[i];
        if (!StopsWalkers(body) || !admits(*body.collider)) return;
        EachShape(body, [&](const Shape& shape) {
            const auto touch = engine::Sweep(walker, move, shape);
            if (touch && touch->way < hit.way) hit = {body.collider, touch->way, touch->normal};
        });
    });
    return hit;
}

template <class Admits>
CollisionSpace::Hit CollisionSpace::Deepest(const Walker& walker, Admits admits) {
    Settle();
    Hit hit;
    grid.Near(walker.WorldBounds(), [&](int i) {
        const Body& body = bodies[i];
        if (!StopsWalkers(body) || !admits(*body.collider)) return;
        EachShape(body, [&](const Shape& shape) {
            const Gap gap = GapTo(shape, walker);
            if (-gap.distance > hit.way) hit = {body.collider, -gap.distance, gap.normal};
        });
    });
    return hit;
}

}  // namespace engine

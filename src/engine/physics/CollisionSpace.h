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

/// Where all active colliders of the 3D world stand. Those below the UI root, around the same origin, are only areas to touch:
/// nothing here meets them.
class CollisionSpace {
public:
    struct Hit {
        Collider* collider = nullptr;
        float way = 0;  // as in Impact; of Deepest the depth
        Vec3 normal{0};
        explicit operator bool() const { return collider; }
    };

    std::uint32_t Step() const { return step; }  // how often contacts were told
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Changed(Collider& collider);

    /// The first collider on the way that `admits(collider)` lets count. Every question sees all placements as they are at the call.
    template <class Admits>
    Hit CastRay(Vec3 from, Vec3 direction, float length, Admits admits);
    /// The first solid that stops the walker, and the one in which it stands most deeply.
    template <class Admits>
    Hit Sweep(const Walker& walker, Vec3 move, Admits admits);
    template <class Admits>
    Hit Deepest(const Walker& walker, Admits admits);

    /// Layers that pass through each other and tell no contacts.
    void Ignore(int layer, int otherLayer, bool ignore);
    bool Ignores(int layer, int otherLayer) const { return ignored[layer] >> otherLayer & 1; }

    /// Tells both sides of every pair that came, lasted or ended since the last step.
    void TellContacts();

private:
    struct Body {
        Collider* collider = nullptr;
        SceneObject* object = nullptr;
        Shape shape;
        std::vector<Shape> faces;  // of a mesh, instead of the shape
        UiRoots::Answer isUi;
        std::uint32_t spell = 0;  // names this time of activity; 0: the place is free
        std::uint32_t born = 0;   // the step in which it began
        bool isTrigger = false;
        bool fillsBounds = false;  // a box along the world's axes, as most are
        bool isWatched = false;    // for contacts, as whatever has moved or was switched on later
        bool seeks = false;        // its neighbours have to be found anew
    };
    /// Two that may touch soon, one of them at least watched.
    struct Neighbours {
        int asker, other;
    };
    struct Pair {
        std::uint64_t key;  // the spells of both, the older first
        int older, newer;   // their bodies
    };
    enum class Change { left, entered, stayed };
    struct Contact {
        Change change;
        Pair pair;
    };

    void Settle();  // places anew what has moved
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
    BodyGrid reaches;  // of bodies: as long as they stay in there, they keep their neighbours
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

/*
 * Keeps a body for each enabled collider, in two grids: `grid` has its exact bounds, `reaches` has
 * bounds with some room. Moves of objects gather in `moved` until Settle places those bodies
 * again, while changed settings are placed at once. Place lists a body in `seeking` only when its
 * reach changes, so small moves cost little.
 */
#include "engine/physics/CollisionSpace.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace engine {

CollisionSpace collisionSpace;

void CollisionSpace::Add(Collider& collider) {
    int index = int(bodies.size());
    if (freeBodies.empty()) {
        bodies.emplace_back();
        freeBodies.reserve(bodies.capacity());  // so that Remove() never allocates
    } else {
        index = freeBodies.back();
        freeBodies.pop_back();
    }
    Body& body = bodies[index];
    body.collider = &collider;
    body.object = &collider.Owner();
    // A new number for each stay in the space. Indexes are reused, and IsOn tells by it whether an
    // index still means the same collider.
    body.spell = ++lastSpell;
    body.born = step;
    body.faces.clear();
    body.isUi = {};
    collider.follower.Follow(*body.object, moved, index);
    // A collider made in an earlier step and enabled now is watched at once; a new one only when
    // it is placed in a step after this one.
    if (collider.madeIn != step) Watch(index);
}

void CollisionSpace::Remove(Collider& collider) {
    // Not in the space, or already removed.
    if (!collider.follower.Object()) return;
    const int index = int(collider.follower.index);
    collider.follower.Stop();
    Body& body = bodies[index];
    Displace(index);
    body.isWatched = false;
    // `seeks` is not reset here or in Add, because the index may still be in `seeking` and must
    // not be listed twice.
    body.spell = 0;
    freeBodies.push_back(index);
}

void CollisionSpace::Changed(Collider& collider) {
    if (collider.follower.Object()) Place(int(collider.follower.index));
}

void CollisionSpace::Settle() {
    if (moved.IsEmpty()) return;
    moved.Take([this](Follower& follower) { Place(int(follower.index)); });
}

static bool Holds(const Bounds& whole, const Bounds& part) {
    return glm::min(whole.low, part.low) == whole.low && glm::max(whole.high, part.high) == whole.high;
}

/// The new reach of a body that has left its old one. It is larger in the direction of the movement, which will probably continue.
static Bounds WithRoomAhead(const Bounds& bounds, const Bounds& reach) {
    const Bounds room{bounds.low - 0.25f, bounds.high + 0.25f};
    Bounds next;
    for (int axis = 0; axis < 3; ++axis) {
        // A side that was not crossed never moves outwards, only inwards. If a body with reach 0
        // to 1 moves to 0.1 to 1.1, the reach becomes 0 to 1.35, and the next 0.25 of the way
        // needs no new search.
        next.low[axis] = bounds.low[axis] < reach.low[axis] ? room.low[axis] : std::max(room.low[axis], reach.low[axis]);
        next.high[axis] = bounds.high[axis] > reach.high[axis] ? room.high[axis] : std::min(room.high[axis], reach.high[axis]);
    }
    return next;
}

void CollisionSpace::Place(int index) {
    Body& body = bodies[index];
    body.shape = body.collider->MakeShape();
    body.collider->MakeFaces(body.faces);
    body.isTrigger = body.collider->IsTrigger();
    // Colliders in the user interface are in neither grid.
    if (body.isUi.For(*body.object)) return Displace(index);
    const Bounds bounds = body.shape.WorldBounds();
    const Vec3 spare = bounds.Size() - 2.0f * body.shape.half;  // adds up to 0 for an axis-aligned box, also after turns by 90 degrees
    // A unit cube turned by 45 degrees has bounds about 1.41 wide on two axes, so `spare` adds up
    // to 0.83 and it does not count.
    body.fillsBounds = body.shape.kind == Shape::box && body.faces.empty() && spare.x + spare.y + spare.z < 1e-4f;
    grid.Place(index, bounds);
    if (!reaches.Has(index)) {
        // The first reach has no room, so bodies that never move keep it tight.
        reaches.Place(index, bounds);
        Seek(index);
    } else if (!Holds(reaches.BoundsOf(index), bounds)) {
        reaches.Place(index, WithRoomAhead(bounds, reaches.BoundsOf(index)));
        Seek(index);
    }
    if (body.born != step) Watch(index);
}

void CollisionSpace::Displace(int index) {
    grid.Remove(index);
    reaches.Remove(index);
    Seek(index);
}

void CollisionSpace::Watch(int index) {
    if (bodies[index].isWatched) return;
    bodies[index].isWatched = true;
    Seek(index);
}

void CollisionSpace::Seek(int index) {
    if (bodies[index].seeks) return;
    bodies[index].seeks = true;
    seeking.push_back(index);
}

// The spell is compared first: that of a freed body is 0, so a number from an earlier stay fails
// before the old collider pointer is used.
bool CollisionSpace::IsOn(int body, std::uint32_t spell) const { return bodies[body].spell == spell && IsThere(bodies[body]); }

/// Something that was destroyed or hidden a moment ago is still listed until its last hooks have been called.
bool CollisionSpace::IsThere(const Body& body) { return body.collider->IsActive() && !body.collider->IsDestroyed(); }

void CollisionSpace::Ignore(int layer, int otherLayer, bool ignore) {
    // Stored both ways, so that the order of layers does not matter: ignoring 2 and 5 sets bit 5
    // for layer 2 and bit 2 for layer 5. Layers must be below 32 to fit the bits.
    for (auto [one, other] : {std::pair{layer, otherLayer}, {otherLayer, layer}}) {
        const std::uint32_t bit = std::uint32_t{1} << other;
        ignored[one] = ignore ? ignored[one] | bit : ignored[one] & ~bit;
    }
}

}  // namespace engine

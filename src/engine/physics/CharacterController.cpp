#include "engine/physics/CharacterController.h"
#include <algorithm>
#include <cmath>
#include "engine/physics/CollisionSpace.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(CharacterController) { FIELDS(centre, radius, height); }

namespace {

constexpr float skin = 5e-4f;           // distance that is kept from other solids
constexpr float hair = 2e-4f;           // additional distance from walls; without it, the body would be caught at seams between them
constexpr float steepestGround = 0.5f;  // y of the normal, for 60 degrees; with 50, a step of 0.002 on a slope of 45 would stop a car
constexpr float longestPart = 0.1f;     // longer moves are divided, so that the body does not fly off crests

bool IsGround(Vec3 normal) { return normal.y >= steepestGround; }
Vec3 Flat(Vec3 v) { return {v.x, 0, v.z}; }

}  // namespace

/// A move in progress.
class CharacterController::Walk {
public:
    Walk(CharacterController& body, const Shape& shape) : body(body), foot(shape.centre - Vec3(0, shape.half.y, 0)) {
        walker = {foot, 2 * shape.half.y, shape.radius + skin};
    }
    void PushOut();
    void GoAlong(Vec3 way);
    void Rise(float way);
    void Sink(float way, float reach);
    Vec3 Moved() const { return walker.foot - foot; }

    Contacts contacts;

private:
    bool Admits(const Collider& other) const {
        const SceneObject& object = other.Owner();
        return !collisionSpace.Ignores(body.Owner().Layer(), object.Layer()) && !object.IsBelow(body.Owner());
    }
    CollisionSpace::Hit Sweep(Vec3 way) const {
        return collisionSpace.Sweep(walker, way, [this](const Collider& other) { return Admits(other); });
    }
    void StandOn(Collider& floor);

    CharacterController& body;
    const Vec3 foot;  // where the move began
    Walker walker;
};

/// Leaves solids that overlap the body. Ground pushes it straight up, so that a car on a rising slope keeps its place.
void CharacterController::Walk::PushOut() {
    for (int i = 0; i < 6; ++i) {
        const auto hit = collisionSpace.Deepest(walker, [this](const Collider& other) { return Admits(other); });
        if (hit.way < 1e-4f) return;
        const Vec3 aside = Flat(hit.normal);
        const float steepness = glm::length(aside);
        if (IsGround(hit.normal)) {
            walker.foot.y += hit.way / hit.normal.y;
        } else if (steepness < 0.1f) {
            walker.foot.y -= hit.way;  // a ceiling
        } else {
            walker.foot += aside / steepness * (hit.way / steepness + hair);
            contacts.sides |= hit.way > skin + 1e-3f;  // merely touching is no contact
        }
    }
}

/// The horizontal part of a move. Going uphill does not shorten it, because the caller has already slowed down for the slope.
void CharacterController::Walk::GoAlong(Vec3 way) {
    for (int i = 0; i < 5 && glm::dot(way, way) > 1e-12f; ++i) {
        const auto hit = Sweep(way);
        if (!hit) {
            walker.foot += way;
            return;
        }
        walker.foot += way * hit.way;
        const Vec3 rest = Flat(way) * (1 - hit.way);
        if (IsGround(hit.normal)) {
            way = rest - up3 * (glm::dot(rest, hit.normal) / hit.normal.y);
            continue;
        }
        contacts.sides = true;
        Vec3 aside = Flat(hit.normal);
        if (glm::length(aside) < 0.1f) return;  // a ceiling that gets lower over a ramp
        aside = glm::normalize(aside);
        way = rest - aside * std::min(0.0f, glm::dot(rest, aside));
        walker.foot += aside * hair;
    }
}

void CharacterController::Walk::Rise(float way) {
    const auto hit = Sweep({0, way, 0});
    walker.foot.y += hit ? way * hit.way : way;
    contacts.below = false;
}

/// Falls by `way`. Ground that is up to `reach` farther down counts, too, so that a car follows a road that leads down.
void CharacterController::Walk::Sink(float way, float reach) {
    contacts.below = false;
    const auto hit = Sweep({0, -way - reach, 0});
    if (!hit) {
        walker.foot.y -= way;
        return;
    }
    const float free = (way + reach) * hit.way;
    if (IsGround(hit.normal)) {
        walker.foot.y -= free;
        StandOn(*hit.collider);
        return;
    }
    walker.foot.y -= std::min(free, way);
    if (free >= way) return;
    const Vec3 fall{0, free - way, 0};  // held by an edge: slides off it
    const Vec3 slide = fall - hit.normal * glm::dot(fall, hit.normal);
    const auto next = Sweep(slide);
    walker.foot += next ? slide * next.way : slide;
    if (next && IsGround(next.normal)) StandOn(*next.collider);
}

void CharacterController::Walk::StandOn(Collider& floor) {
    contacts.below = true;
    body.floor = &floor;
    body.floorHeight = floor.MakeShape().centre.y;
}

CharacterController::Contacts CharacterController::Move(Vec3 delta) {
    Walk walk(*this, MakeShape());
    walk.PushOut();

    const float distance = glm::length(Flat(delta));
    const int parts = std::clamp(int(std::ceil(std::max(distance, std::abs(delta.y)) / longestPart)), 1, 64);
    const Vec3 way = Flat(delta) / float(parts);
    const float height = delta.y / float(parts);

    walk.contacts.below = isGrounded && delta.y <= 0;
    float sunk = 0;  // how far the floor has gone down since the last move
    if (walk.contacts.below && floor && floor->IsActive()) sunk = std::clamp(floorHeight - floor->MakeShape().centre.y, 0.0f, 0.25f);
    for (int i = 0; i < parts; ++i) {
        walk.GoAlong(way);
        if (height > 0) {
            walk.Rise(height);
        } else {
            walk.Sink(-height, walk.contacts.below ? 1.1f * distance / float(parts) + 0.01f + sunk : 0.002f);
        }
        sunk = 0;
    }
    if (parts > 1) walk.PushOut();

    isGrounded = walk.contacts.below;
    Owner().Move(walk.Moved());
    return walk.contacts;
}

Shape CharacterController::MakeShape() const {
    const Vec3 scale = glm::abs(Owner().WorldScale());
    Shape shape;
    shape.kind = Shape::capsule;
    shape.centre = Owner().Position() + scale * centre;
    shape.radius = radius * std::max(scale.x, scale.z);
    shape.half = {0, std::max(0.0f, height * scale.y / 2 - shape.radius), 0};
    return shape;
}

}  // namespace engine

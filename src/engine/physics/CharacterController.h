#pragma once
#include "engine/physics/Collider.h"

namespace engine {

/// Moves its object through the world. It slides along walls, goes up and down slopes of up to 60 degrees, and stays on floors that rise or
/// sink; floors that move sideways do not take it along. It is also the object's collider: a capsule that stays upright even if the object
/// is tilted. Controllers pass through each other.
class CharacterController : public Collider {
    struct Description;

public:
    /// What the last move has touched. A slope counts as ground, never as a side.
    struct Contacts {
        bool sides = false, below = false;
    };
    /// Moves by `delta` from the object's current position.
    Contacts Move(Vec3 delta);
    bool IsGrounded() const { return isGrounded; }

    Shape MakeShape() const override;

private:
    class Walk;
    Vec3 centre{0, 0.2f, 0};
    float radius = 0.2f, height = 0.4f;  // `height` includes the round ends

    bool isGrounded = false;
    Ref<Collider> floor;    // on which it stands
    float floorHeight = 0;  // height of the floor's centre at the last move, to notice that the floor moves
};

}  // namespace engine

#pragma once
#include "engine/physics/Collider.h"

namespace engine {

/// Moves its object among the solids: slides along walls, climbs and descends slopes of up to 60 degrees, stands on floors that
/// move. It is the object's collider itself: an upright capsule, whatever the object's own tilt. Controllers pass through each other.
class CharacterController : public Collider {
    struct Description;

public:
    /// Where the last move touched something. A slope is ground, never a side.
    struct Contacts {
        bool sides = false, below = false, above = false;
    };
    /// Starts from wherever the object stands now.
    Contacts Move(Vec3 delta);
    bool IsGrounded() const { return isGrounded; }

    Shape MakeShape() const override;

private:
    class Walk;
    Vec3 centre{0, 0.2f, 0};
    float radius = 0.2f, height = 0.4f;  // with the round ends

    bool isGrounded = false;
    Ref<Collider> floor;    // on which it stands
    float floorHeight = 0;  // of the floor's centre, when it last stood there
};

}  // namespace engine

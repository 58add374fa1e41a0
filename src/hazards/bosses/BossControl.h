#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Template;
}

namespace pimlo {

class CarControl;
class Obstacle;

/// The boss at the end of a chapter.
class BossControl : public engine::Component {
    struct Description;

public:
    void InitPool(engine::Template& projectile);
    void LazyStart();  // at the start of the race
    void OnCrash(CarControl& car, int damage);
    engine::Vec3 Top() const;  // where cars come down on it
    int Health() const;        // its obstacle's: missiles lower the same number

    engine::Ref<engine::Template> projectile;
    int projectileLimit = 0;  // in the air at once; below 1: 20

private:
    Obstacle* Body() const;
};

}  // namespace pimlo

#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Template;
}

namespace pimlo {

/// The boss at the end of a chapter.
class BossControl : public engine::Component {
    struct Description;

public:
    void InitPool(engine::Template& projectile);
    void LazyStart();  // at the start of the race

    engine::Ref<engine::Template> projectile;
    int projectileLimit = 0;  // in the air at once; below 1: 20
};

}  // namespace pimlo

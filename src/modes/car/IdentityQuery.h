#pragma once
#include <unordered_map>
#include "core/singletons/SingletonMB.h"

namespace pimlo {

class CarControl;

/// Tells whose a collider is.
class IdentityQuery : public SingletonMB2<IdentityQuery> {
    struct Description;

public:
    CarControl* GetCarControl(const engine::Collider& collider) const;

    std::unordered_map<engine::Id, engine::Ref<CarControl>> cars;  // by their colliders
};

}  // namespace pimlo

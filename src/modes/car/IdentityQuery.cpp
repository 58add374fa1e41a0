#include "modes/car/IdentityQuery.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "modes/car/CarControl.h"

namespace pimlo {

DESCRIBE(IdentityQuery) {}

CarControl* IdentityQuery::GetCarControl(const engine::Collider& collider) const {
    auto found = cars.find(collider.id);
    return found == cars.end() ? nullptr : found->second.Get();
}

}  // namespace pimlo

/*
 * Hashes the name and raw matrix bytes of each component's owner; an object counts once per
 * component, and the order of the components matters.
 */
#include "app/Digest.h"
#include "engine/scene/World.h"
#include "engine/text/Hash.h"

namespace pimlo {

std::string WorldDigest() {
    std::string state;
    for (const engine::Component* component : engine::world.FindComponents<engine::Component>()) {
        const engine::Mat4& place = component->Owner().WorldMatrix();
        state += component->Owner().name;
        state.append(reinterpret_cast<const char*>(&place), sizeof place);
    }
    return engine::Md5(state);
}

}  // namespace pimlo

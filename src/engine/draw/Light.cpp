/*
 * Enabled lights register in a shared list in the order they were enabled; Sun() returns the first
 * directional one in it, or null if there is none.
 */
#include "engine/draw/Light.h"
#include <algorithm>
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(Light) { FIELDS(type, colour, intensity, range); }

static std::vector<Light*> active;

void Light::OnEnable() { active.push_back(this); }
void Light::OnDisable() { std::erase(active, this); }
const std::vector<Light*>& Light::Active() { return active; }

Light* Light::Sun() {
    auto found = std::find_if(active.begin(), active.end(), [](const Light* light) { return light->type == Type::Directional; });
    return found == active.end() ? nullptr : *found;
}

}  // namespace engine

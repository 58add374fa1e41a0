#pragma once
#include <string>
#include "engine/scene/Component.h"

namespace pimlo {

/// Selects the colour palette and sky of the scene when it is enabled. Part of a track's background.
class WorldLook : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;

private:
    std::string world = "farm";  // name of a palette in content/palettes
};

}  // namespace pimlo

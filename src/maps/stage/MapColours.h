#pragma once
#include <string>
#include "engine/scene/SceneObject.h"

namespace pimlo {

/// Part of maps that use the colours of another world than the lobby does.
class MapColours : public engine::Component {
    struct Description;

public:
    /// Renderers with a world of their own keep it.
    void Paint(engine::SceneObject& map) const;

private:
    std::string world;
};

}  // namespace pimlo

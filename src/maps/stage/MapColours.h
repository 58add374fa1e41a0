#pragma once
#include <string>
#include "engine/scene/SceneObject.h"

namespace pimlo {

/// Stands on a map that lies in another world than the lobby: it wears that world's colours.
class MapColours : public engine::Component {
    struct Description;

public:
    void Paint(engine::SceneObject& map) const;

private:
    std::string world;
};

}  // namespace pimlo

#pragma once
#include <string>
#include "engine/scene/Component.h"

namespace pimlo {

/// Brings a world's colours and its sky; part of a track's background.
class WorldLook : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;

private:
    std::string world = "farm";  // of content/palettes
};

}  // namespace pimlo

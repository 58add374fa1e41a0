#pragma once
#include <string>
#include "engine/scene/Component.h"

namespace pimlo {

/// How a block looks, by its sides without a neighbour: one of the family `looks`_0 to `looks`_15 (1 front + 2 right + 4 back
/// + 8 left) becomes its child. Cheaper than a child for each face.
class BlockFaces : public engine::Component {
    struct Description;

public:
    void Open(int sides);

protected:
    void Start() override;  // nobody has told it: alone in the sky

private:
    std::string looks;  // "models/Land"
    engine::Ref<engine::SceneObject> look;
};

}  // namespace pimlo

#pragma once
#include <string>
#include "engine/scene/Component.h"

namespace pimlo {

/// Chooses the model of a block by its open sides, those without a neighbour, and adds it as a child: one of the templates `looks`_0 to
/// `looks`_15. Cheaper than a child for each face.
class BlockFaces : public engine::Component {
    struct Description;

public:
    void Open(int sides);  // bit mask: 1 front, 2 right, 4 back, 8 left

protected:
    void Start() override;  // opens all sides if Open() was not called

private:
    std::string looks;  // path of the templates without the number, for example "models/Land"
    engine::Ref<engine::SceneObject> look;
};

}  // namespace pimlo

#pragma once
#include <memory>
#include "engine/scene/Component.h"

namespace pimlo {

class VisibleCheckControl;

/// Stops the animation of a pickup while it is off screen.
class ItemOptimization : public engine::Component {
    struct Description;

public:
    ItemOptimization();
    ~ItemOptimization() override;

protected:
    void Start() override;

private:
    std::unique_ptr<VisibleCheckControl> visibleCheck;
};

}  // namespace pimlo

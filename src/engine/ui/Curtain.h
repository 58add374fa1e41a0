#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// Beside a widget that lets nothing through: while it fills the screen, the world behind it is not drawn.
class Curtain : public Component {
    struct Description;

protected:
    void LateUpdate() override;

private:
    bool IsDown() const;
};

}  // namespace engine

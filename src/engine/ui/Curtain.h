#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// Beside a widget that lets nothing through: while it fills the screen, the world behind it is not drawn.
class Curtain : public Component {
    struct Description;

public:
    bool IsDown() const;

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace engine

#pragma once
#include "core/scenes/BaseScene.h"

namespace pimlo {

class NumberPlusActor;

/// 3D buttons with their signs in the UI: ./play --show Scenes/ThingSample
class ThingSample : public BaseScene {
    struct Description;

public:
    void InitScene() override;

protected:
    void Start() override { InitScene(); }

private:
    engine::Ref<NumberPlusActor> coins;
};

}  // namespace pimlo

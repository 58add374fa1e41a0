#pragma once
#include <vector>
#include "core/singletons/SingletonMB.h"
#include "engine/draw/BlobShadow.h"

namespace pimlo {

/// Keeps a shadow below its object, and as far below as it was at first.
class ShadowFollower : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::SceneObject> targetTransform;
    float shadowY = 0, targetY = 0;
};

/// Keeps a shadow's projector looking straight down, however its object turns.
class ShadowRotationFix : public engine::Component {
    struct Description;

protected:
    void LateUpdate() override;
};

/// The plain shadow that belongs to a car's or pet's model: for machines too slow for the one that the game steers.
void SetModelShadow(engine::SceneObject& model, bool on);

/// A surface that takes shadows. All of them rest: what cars and pets throw falls on whatever lies below.
class ExtendShadowReceiver : public engine::ShadowReceiver {
    struct Description;

protected:
    void OnInit() override;
};

class ShadowReceiverControl : public SingletonMB2<ShadowReceiverControl> {
    struct Description;

public:
    void AddReceiver(ExtendShadowReceiver& receiver);

private:
    std::vector<engine::Ref<ExtendShadowReceiver>> receiverInfoList;
};

}  // namespace pimlo

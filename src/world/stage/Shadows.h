#pragma once
#include <vector>
#include "core/singletons/SingletonMB.h"
#include "engine/draw/BlobShadow.h"

namespace pimlo {

/// Keeps a shadow under its target, at the initial vertical distance.
class ShadowFollower : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::SceneObject> targetTransform;
    float shadowY = 0, targetY = 0;
};

/// Keeps a shadow projector pointing straight down, however its object rotates.
class ShadowRotationFix : public engine::Component {
    struct Description;

protected:
    void LateUpdate() override;
};

/// Enables the shadow of a car or pet, except at the lowest picture quality. `projector` may be null.
void ChooseShadow(engine::BlobShadow* projector, float gameQuality);

/// Marks a surface that receives shadows. Disabled on registration, because blob shadows fall on whatever is below them.
class ExtendShadowReceiver : public engine::ShadowReceiver {
    struct Description;

protected:
    void OnInit() override;
};

/// List of all ExtendShadowReceivers in the scene.
class ShadowReceiverControl : public SingletonMB2<ShadowReceiverControl> {
    struct Description;

public:
    void AddReceiver(ExtendShadowReceiver& receiver);

private:
    std::vector<engine::Ref<ExtendShadowReceiver>> receiverInfoList;
};

}  // namespace pimlo

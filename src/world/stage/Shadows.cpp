/*
 * Keeps shadow objects in place below their targets, switches blob shadows by picture quality, and
 * collects shadow receivers, which register themselves in OnInit() and are disabled at once.
 */
#include "world/stage/Shadows.h"
#include "core/extensions/MathUtil.h"
#include "data/storage/UserStorage.h"
#include "engine/base/Log.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ShadowFollower) { FIELDS(targetTransform); }

void ShadowFollower::Awake() {
    if (!targetTransform) return;
    shadowY = Owner().Position().y;
    targetY = targetTransform->Position().y;
}

void ShadowFollower::LateUpdate() {
    if (!targetTransform) return;
    const engine::Vec3 target = targetTransform->Position();
    // Height changes by as much as the target's has since Awake(): a shadow at 0.1 whose target
    // rises from 1 to 3 moves to 2.1.
    Owner().SetPosition({target.x, shadowY + (target.y - targetY), target.z});
}

DESCRIBE(ShadowRotationFix) {}

// Set anew each time, so that a turning parent cannot turn the shadow with it.
void ShadowRotationFix::LateUpdate() { Owner().SetRotation(engine::MakeQuat(0.7f, 0, 0, 0.7f)); }

void ChooseShadow(engine::BlobShadow* projector, float gameQuality) {
    if (projector) projector->SetEnabled(!MathUtil::IsSame(gameQuality, UserStorage::QUALITY_VERY_LOW));
}

DESCRIBE(ExtendShadowReceiver) {}
DESCRIBE(ShadowReceiverControl) {}

void ExtendShadowReceiver::OnInit() { ShadowReceiverControl::instance().AddReceiver(*this); }

void ShadowReceiverControl::AddReceiver(ExtendShadowReceiver& receiver) {
    if (!receiver.Owner().Get<engine::MeshRenderer>()) engine::Log::Error("null == renderer");
    receiverInfoList.push_back(&receiver);
    receiver.SetEnabled(false);
}

}  // namespace pimlo

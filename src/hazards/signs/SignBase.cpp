#include "hazards/signs/SignBase.h"
#include <algorithm>
#include <cmath>
#include "core/Game.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignBase) {
    Field("useTouchRange", &SignBase::useTouchRange);
    Field("distGreat", &SignBase::distGreat);
    Field("distGood", &SignBase::distGood);
    Field("useGuideRange", &SignBase::useGuideRange);
    Field("guideRadiusGreat", &SignBase::guideRadiusGreat);
    Field("guideRadiusGood", &SignBase::guideRadiusGood);
    Field("guideRadiusMax", &SignBase::guideRadiusMax);
    Field("usePressState", &SignBase::usePressState);
    Field("useResultState", &SignBase::useResultState);
    Field("stateNormal", &SignBase::stateNormal);
    Field("statePress", &SignBase::statePress);
    Field("stateGreat", &SignBase::stateGreat);
    Field("stateGood", &SignBase::stateGood);
    Field("stateBad", &SignBase::stateBad);
    Field("useTriggerEnter", &SignBase::useTriggerEnter);
    Field("useTriggerExit", &SignBase::useTriggerExit);
    Field("checkDirection", &SignBase::checkDirection);
}

void SignBase::Awake() { UpdateDirection(); }

engine::Vec3 SignBase::Position() const { return Owner().Position(); }

void SignBase::UpdateDirection() { dirIdx = ToDirIndex(Owner().Rotation()); }

float SignBase::GetTouchScore(const engine::SceneObject& target, bool useXAxis) const {
    engine::Vec3 way = target.Position() - Position();
    return std::clamp(2 * std::abs(useXAxis ? way.z : way.x), 0.f, 1.f);
}

void SignBase::ChangeActionState(int) {}

void SignBase::TriggerCancel() {
    triggerEntered = false;
    if (Game::triggeredSign == this) Game::triggeredSign = nullptr;
}

void SignBase::SetParticlesActive(float) {}
void SignBase::InitParticles() {}

}  // namespace pimlo

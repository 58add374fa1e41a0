/*
 * Turns trigger events of the player's car into sign actions. An entry has to pass the identity
 * and heading tests; then the sign either acts at once or becomes Game::triggeredSign and waits
 * for a tap. Stay and exit events count only while triggerEntered is set, so a car refused on
 * entry causes no action later. The class also switches the models for the sign's state, and its
 * particles with the game quality.
 */
#include "hazards/signs/SignBase.h"
#include <algorithm>
#include <cmath>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "core/extensions/MathUtil.h"
#include "core/extensions/VectorExtensions.h"
#include "data/storage/UserStorage.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"
#include "modes/car/IdentityQuery.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"

namespace pimlo {

DESCRIBE(SignBase) {
    FIELDS(useTouchRange, distGreat, distGood, useGuideRange, guideRadiusGreat, guideRadiusGood, guideRadiusMax, usePressState,
           useResultState, stateNormal, statePress, stateGreat, stateGood, stateBad, useTriggerEnter, useTriggerExit, checkDirection);
}

void SignBase::Awake() {
    UpdateDirection();
    // The virtual call lets a derived sign replace the template's value; the base version returns
    // the field unchanged.
    checkDirection = GetCheckDirection();
    InitParticles();
    SetParticlesActive(G::gameQuality);
    if (G::ED) G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY, this, &SignBase::OnChangeGameQuality);
}

// ---- trigger events

void SignBase::OnTriggerEnter(engine::Collider& other) {
    if (!IdentityQuery::instance().IsCarActor(other)) return;
    CarActor& car = *IdentityQuery::instance().GetCarActor();
    if (checkDirection && !IsCorrectDirection(car.ctlParam->move->dirIdx)) return;
    triggerEntered = true;
    // Runs before the action, so that a derived sign can clear what it kept from the last entry,
    // such as an elapsed time.
    Reset(car);
    if (useTriggerEnter) return OnSignAction(car);
    Game::triggeredSign = this;  // the player's next tap acts on this sign
}

void SignBase::OnTriggerStay(engine::Collider& other) {
    if (!triggerEntered || !IdentityQuery::instance().IsCarActor(other)) return;
    CarActor& car = *IdentityQuery::instance().GetCarActor();
    if (!car.CancelUpdate()) OnSignActionStay(car);
}

void SignBase::OnTriggerExit(engine::Collider& other) {
    if (!triggerEntered || !IdentityQuery::instance().IsCarActor(other)) return;
    triggerEntered = false;
    if (useTriggerExit) {
        OnSignActionEnd(*IdentityQuery::instance().GetCarActor());
    } else if (Game::triggeredSign == this) {
        // Another sign may have been entered before this one was left, and its claim on the next
        // tap has to survive.
        Game::triggeredSign = nullptr;
    }
}

engine::Vec3 SignBase::Position() const { return Owner().Position(); }

void SignBase::UpdateDirection() { dirIdx = ToDirIndex(Owner().Rotation()); }

// Doubling maps half a block to 1: a car 0.2 blocks away scores 0.4, and one 0.7 blocks away is
// clamped from 1.4 to 1.
float SignBase::GetTouchScore(const engine::SceneObject& target, bool useXAxis) const {
    engine::Vec3 way = target.Position() - Position();
    return std::clamp(2 * std::abs(useXAxis ? way.z : way.x), 0.f, 1.f);
}

void SignBase::ChangeActionState(int state) {
    // The position in this array is the state number, so the order must not change.
    const engine::Ref<engine::SceneObject>* const looks[]{&statePress, &stateBad, &stateGood, &stateGreat};
    for (const auto* look : looks) {
        if (*look) (*look)->SetActive(false);
    }
    // Signs without a model for the state keep the normal one.
    const auto* wanted = state >= 0 && state < 4 && *looks[state] ? looks[state] : &stateNormal;
    // Hidden before the wanted model is shown, because both may be the same object.
    if (stateNormal) stateNormal->SetActive(false);
    if (*wanted) (*wanted)->SetActive(true);
}

void SignBase::ForgetAction() {
    touchCount = 0;
    ChangeActionState(-1);
}

void SignBase::TriggerCancel() {
    triggerEntered = false;
    if (Game::triggeredSign == this) Game::triggeredSign = nullptr;
}

void SignBase::InitParticles() {
    // Emptied first, so that a repeated call doesn't list the systems twice.
    particles.clear();
    for (engine::ParticleSystem* system : Owner().GetAllBelow<engine::ParticleSystem>(true)) particles.push_back(&system->Owner());
}

void SignBase::SetParticlesActive(float gameQuality) {
    for (auto& object : particles) {
        if (object) object->SetActive(MathUtil::IsSame(gameQuality, UserStorage::QUALITY_HIGH));
    }
}

void SignBase::OnChangeGameQuality(EUIEvent& e) { SetParticlesActive(e.quality); }

}  // namespace pimlo

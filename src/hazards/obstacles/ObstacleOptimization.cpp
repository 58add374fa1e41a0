/*
 * Turns an obstacle's animation listeners and particle objects on and off with its visibility.
 * Start() collects them once from below the owner, then gives the visibility check two callbacks
 * that lead to SetVisible(). The picture quality comes in by event and concerns only the
 * particles, so ShowParticles() combines both states.
 */
#include "hazards/obstacles/ObstacleOptimization.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/extensions/MathUtil.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/BlobShadow.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/template/Describe.h"
#include "hazards/obstacles/ObstacleAniEventListener.h"
#include "world/timing/AnimationCull.h"
#include "world/timing/VisibleCheck.h"

namespace pimlo {

DESCRIBE(ObstacleOptimization) {}

ObstacleOptimization::ObstacleOptimization() = default;
ObstacleOptimization::~ObstacleOptimization() = default;

void ObstacleOptimization::Start() {
    for (auto* listener : Owner().GetAllBelow<ObstacleAniEventListener>(true)) aniEventListeners.push_back(listener);
    // Keeps the objects rather than the systems, because ShowParticles() switches whole objects.
    for (auto* system : Owner().GetAllBelow<engine::ParticleSystem>(true)) {
        if (system->Owner().tag != "except") particles.push_back(&system->Owner());
    }
    // Discs replace the sun shadows at low picture qualities, at which these obstacles have none.
    for (auto* disc : Owner().GetAllBelow<engine::BlobShadow>(true)) disc->SetEnabled(false);
    hideParticle = !MathUtil::IsSame(G::gameQuality, UserStorage::QUALITY_HIGH);
    if (G::ED) G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY, this, &ObstacleOptimization::OnChangeGameQuality);
    visibleCheck = std::make_unique<VisibleCheckControl>(Owner());
    visibleCheck->AddListener([this] { SetVisible(true); }, [this] { SetVisible(false); });
    if (auto* cull = Owner().Get<AnimationCull>()) cull->SetVisibleCallback(*visibleCheck);
    // Goes through both lists and reads hideParticle, so it has to come after they are filled.
    // Everything starts switched off before the first check.
    SetVisible(false);
    visibleCheck->CheckImmediately();
}

void ObstacleOptimization::SetVisible(bool to) {
    visible = to;
    for (auto& listener : aniEventListeners) {
        if (listener) visible ? listener->TurnOn() : listener->TurnOff();
    }
    ShowParticles();
}

void ObstacleOptimization::ShowParticles() {
    for (auto& system : particles) {
        if (system) system->SetActive(visible && !hideParticle);
    }
}

// Off screen this only updates the flag; after a change to high quality the particles appear with
// the next SetVisible(true).
void ObstacleOptimization::OnChangeGameQuality(EUIEvent& e) {
    hideParticle = !MathUtil::IsSame(e.quality, UserStorage::QUALITY_HIGH);
    ShowParticles();
}

}  // namespace pimlo

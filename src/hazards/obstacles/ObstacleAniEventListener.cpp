/*
 * Hands an obstacle's sound list to the shared effect repository on waking, then turns the sound
 * requests of its clips into events or into playback by name. While the listener is turned off,
 * requests are dropped and not kept for later.
 */
#include "hazards/obstacles/ObstacleAniEventListener.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/sound/ObstacleSfxRepository.h"
#include "data/sound/SoundType.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ObstacleAniEventListener) {
    FIELDS(soundTypeList, soundPivot);
    OPERATIONS(PlaySound);
    // Clips can reach the same method under these two names as well.
    Operation("PlayBossSound", &ObstacleAniEventListener::PlaySound);
    Operation("PlayObstacleSound", &ObstacleAniEventListener::PlaySound);
    OPERATIONS(PlaySoundByName);
}

void ObstacleAniEventListener::Awake() {
    AniSoundListenerBase::Awake();
    ObstacleSfxRepository::instance().AddSfx(soundTypeList);
    if (soundPivot) soundPivot->ReserveChildren(4);
}

void ObstacleAniEventListener::PlaySound(SoundType soundType) {
    if (turnOn) G::DispatchEvent(EventCreator::PlayAniSoundObstacle(soundType, soundPivot));
}

void ObstacleAniEventListener::PlaySoundByName(const std::string& name) {
    if (turnOn) PlayNamedSound(name, soundPivot.Get());
}

}  // namespace pimlo

/*
 * Runs the timed opening of a gate's door and gives out the places where its animation puts car
 * and pet. Regist_StartAnim() has to come first, because it looks up that animation and those
 * places. PlayAnimation_Start() then schedules the later steps, and SyncPosition() copies the
 * places to the objects passed in.
 */
#include "hazards/signs/gates/PimloDoor.h"
#include "engine/motion/Animation.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PimloDoor) {
    FIELDS(syncAnimSpeed, showInDelay, syncDelay, animStart, animModel, sfxFallPuff);
    OPERATIONS(PlayAnimation_ShowIn, PlayAnimation_Sync);
}

void PimloDoor::Regist_StartAnim(engine::SceneObject& places) {
    animSync = places.Get<engine::Animation>();
    car = places.Child("P_Car");
    if (!car) car = &places;
    pet = places.Child("P_Pet");
    Owner().SetActive(false);
}

void PimloDoor::PlayAnimation_Start() {
    Owner().SetActive(true);
    if (sfxFallPuff) sfxFallPuff->SetActive(true);
    if (animStart) animStart->Play();
    // Both delays count from this call, so with the default values the sync starts 0.5 seconds
    // after ShowIn.
    CallLater("PlayAnimation_ShowIn", showInDelay);
    CallLater("PlayAnimation_Sync", syncDelay);
}

void PimloDoor::PlayAnimation_Sync() {
    syncStarted = true;
    if (!animSync) return;
    if (engine::AnimationState* state = animSync->Play()) state->speed = syncAnimSpeed;
}

void PimloDoor::Play(std::string_view clip) {
    if (animModel) animModel->Play(clip);
}

void PimloDoor::SyncPosition(engine::SceneObject& toCar, engine::SceneObject* toPet) const {
    if (car) toCar.Place(car->Position(), car->Rotation());
    if (pet && toPet) toPet->Place(pet->Position(), pet->Rotation());
}

}  // namespace pimlo

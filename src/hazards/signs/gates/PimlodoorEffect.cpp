/*
 * Switches a door's visual effects and plays its sounds through two small helpers that skip
 * whatever is not assigned.
 */
#include "hazards/signs/gates/PimlodoorEffect.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PimlodoorEffect) {
    FIELDS(vfxHitImp, vfxPimlostone, sfxPimlodoorFall, sfxPimlodoorOpen, sfxPimlodoorClose, sfxGiggle, sfxAttack, sfxRunaway, sfxPimlostone,
           sfxImp01, sfxImp02, sfxKnock);
    OPERATIONS(Show_vfxHitImp, Show_vfxPimlostone, Hide_vfxPimlostone, Play_sfxPimlodoorFall, Play_sfxPimlodoorOpen, Play_sfxPimlodoorClose,
               Play_sfxGiggle, Play_sfxAttack, Play_sfxRunaway, Play_sfxPimlostone, Stop_sfxPimlostone, Play_sfxImp01, Play_sfxImp02,
               Play_sfxKnock);
}

// Both effects start hidden, so that they appear only when a Show_ function asks for them.
void PimlodoorEffect::Awake() {
    Show(vfxHitImp, false);
    Show(vfxPimlostone, false);
}

void PimlodoorEffect::Show(const Effect& effect, bool on) {
    if (effect) effect->SetActive(on);
}
void PimlodoorEffect::Play(const Sound& sound) {
    if (sound) sound->Play();
}
// Needs its own null check, because Play() covers only the starting of a sound.
void PimlodoorEffect::Stop_sfxPimlostone() {
    if (sfxPimlostone) sfxPimlostone->Stop();
}

}  // namespace pimlo

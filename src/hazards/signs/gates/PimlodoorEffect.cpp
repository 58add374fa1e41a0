#include "hazards/signs/gates/PimlodoorEffect.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PimlodoorEffect) {
    Field("vfxHitImp", &PimlodoorEffect::vfxHitImp);
    Field("vfxPimlostone", &PimlodoorEffect::vfxPimlostone);
    Field("sfxPimlodoorFall", &PimlodoorEffect::sfxPimlodoorFall);
    Field("sfxPimlodoorOpen", &PimlodoorEffect::sfxPimlodoorOpen);
    Field("sfxPimlodoorClose", &PimlodoorEffect::sfxPimlodoorClose);
    Field("sfxGiggle", &PimlodoorEffect::sfxGiggle);
    Field("sfxAttack", &PimlodoorEffect::sfxAttack);
    Field("sfxRunaway", &PimlodoorEffect::sfxRunaway);
    Field("sfxPimlostone", &PimlodoorEffect::sfxPimlostone);
    Field("sfxImp01", &PimlodoorEffect::sfxImp01);
    Field("sfxImp02", &PimlodoorEffect::sfxImp02);
    Field("sfxKnock", &PimlodoorEffect::sfxKnock);
    Operation("Show_vfxHitImp", &PimlodoorEffect::Show_vfxHitImp);
    Operation("Show_vfxPimlostone", &PimlodoorEffect::Show_vfxPimlostone);
    Operation("Hide_vfxPimlostone", &PimlodoorEffect::Hide_vfxPimlostone);
    Operation("Play_sfxPimlodoorFall", &PimlodoorEffect::Play_sfxPimlodoorFall);
    Operation("Play_sfxPimlodoorOpen", &PimlodoorEffect::Play_sfxPimlodoorOpen);
    Operation("Play_sfxPimlodoorClose", &PimlodoorEffect::Play_sfxPimlodoorClose);
    Operation("Play_sfxGiggle", &PimlodoorEffect::Play_sfxGiggle);
    Operation("Play_sfxAttack", &PimlodoorEffect::Play_sfxAttack);
    Operation("Play_sfxRunaway", &PimlodoorEffect::Play_sfxRunaway);
    Operation("Play_sfxPimlostone", &PimlodoorEffect::Play_sfxPimlostone);
    Operation("Stop_sfxPimlostone", &PimlodoorEffect::Stop_sfxPimlostone);
    Operation("Play_sfxImp01", &PimlodoorEffect::Play_sfxImp01);
    Operation("Play_sfxImp02", &PimlodoorEffect::Play_sfxImp02);
    Operation("Play_sfxKnock", &PimlodoorEffect::Play_sfxKnock);
}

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
void PimlodoorEffect::Stop_sfxPimlostone() {
    if (sfxPimlostone) sfxPimlostone->Stop();
}

}  // namespace pimlo

/*
 * Plays and stops one animation clip; Awake() stops it, so that nothing shakes before Play() is
 * called.
 */
#include "modes/camera/CamShaker.h"
#include "engine/motion/Animation.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(CamShaker) { FIELDS(anim); }

constexpr const char* CLIP = "Ani_ShakeCam";

void CamShaker::Awake() { Stop(); }
void CamShaker::Play() { anim->Play(CLIP); }
void CamShaker::Stop() { anim->Stop(); }

}  // namespace pimlo

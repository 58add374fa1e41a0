/*
 * Freezes a tip's scene as soon as it awakes: clips stop at a chosen frame, effects are moved on
 * to a chosen time, and GetTip() looks up the text that goes with the scene.
 */
#include "ui/loading/LoadingTutorial.h"
#include "data/texts/Localization2.h"
#include "engine/motion/Animation.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE_RECORD(LoadingTutorial::AniPause) {
    Field("anim", &AniPause::anim);
    Field("name", &AniPause::name);
    Field("frame", &AniPause::frame);
}
DESCRIBE_RECORD(LoadingTutorial::EffectPause) {
    Field("particle", &EffectPause::particle);
    Field("time", &EffectPause::time);
}
DESCRIBE(LoadingTutorial) { FIELDS(_tipID, aniPauseList, effectPauseList); }

std::string LoadingTutorial::GetTip() const { return Localization2::Get(_tipID); }

void LoadingTutorial::Awake() {
    constexpr float FRAME_RATE = 30;  // of all animation clips
    for (const AniPause& pause : aniPauseList) {
        engine::AnimationState* state = pause.anim->Play(pause.name);
        if (!state) continue;
        // The state takes seconds, so frame 45 becomes 1.5; speed 0 then holds the clip there.
        state->time = float(pause.frame) / FRAME_RATE;
        state->speed = 0;
    }
    for (const EffectPause& pause : effectPauseList) pause.particle->Advance(pause.time);
}

}  // namespace pimlo

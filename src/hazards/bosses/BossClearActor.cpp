/*
 * Plays the end of a boss fight in reaction to two events. The start of the last attack slows the
 * game down until the car has covered most of its way to the boss. The crash then runs the steps
 * in `actScheduler`, where each step passes PlayNextActSchedule() on as the callback of its last
 * effect, and the final step calls End(). Init() must come first, as it registers the handlers and
 * chooses the final step.
 */
#include "hazards/bosses/BossClearActor.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "data/resources/ResourceAssetService.h"
#include "data/sound/SoundManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/Easing.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "hazards/bosses/BossControl.h"
#include "hazards/bosses/PumpkinInBoss.h"
#include "ingame_ui/hud/PanelGameUiBase.h"
#include "modes/camera/GameCamera.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"
#include "ui/colours/ScreenColorChanger.h"

namespace pimlo {

using engine::Ease;
using engine::Frames;
using engine::Seconds;
using engine::Vec3;

DESCRIBE(BossClearActor) { FIELDS(screenColorChanger, sfxShake, sfxExplosion, sfxPimlostone); }

void BossClearActor::Init(BossControl& of, GameCamera& camera, PanelGameUiBase& hud) {
    boss = &of, gameCam = &camera, panelUI = &hud;
    G::ED->AddEventListener(PimloEventType::START_FINISH_ATTACK_TO_BOSS, this, &BossClearActor::OnStartFinishAttackToBoss);
    G::ED->AddEventListener(PimloEventType::CRASH_FINISH_ATTACK_TO_BOSS, this, &BossClearActor::OnCrashFinishAttackToBoss);
    actScheduler = {&BossClearActor::Tremble, &BossClearActor::Wait, &BossClearActor::Flash, &BossClearActor::FadeOut};
    // True while the player has unlocked nothing beyond this stage, so the boss has not been
    // beaten before.
    if (G::ME && G::stageId == G::ME->lastUnlockStageID()) {
        engine::SceneObject* made = ResourceAssetService::CreateGameObject("Game/AdventureBoss/PumpkinInBoss");
        pumpkin = made ? made->Get<PumpkinInBoss>() : nullptr;
    }
    if (pumpkin) {
        pumpkin->Init(boss->GetPosForFinalClearAct());
        // Replaces FadeOut(), which therefore has to stay the last entry. If the object could not
        // be made, FadeOut() remains and the sequence still reaches its end.
        actScheduler.back() = &BossClearActor::ShowStone;
    }
    screenColorChanger->Init();
}

void BossClearActor::OnDestroy() {
    // The time scale is global, so without this the game would stay slow after the actor is gone.
    if (isSlow) Game::timeScale = 1;
}

// ---- slow motion of the last hit

void BossClearActor::OnStartFinishAttackToBoss(EGameEvent& e) {
    isSlow = true;
    SoundManager::instance().FadeOutBgm();
    // The handle is kept so that StopSlowMode() can stop the routine in the middle of its easing.
    slowMode = StartRoutine(PlaySlowMode(0.2f, 1.5f));
    StartRoutine(CheckInDistance(e.trans, 0.3f));
}

engine::Routine BossClearActor::PlaySlowMode(float to, float seconds) {
    for (float time = 0; time < seconds; time += engine::world.deltaTime) {
        // Falls fast at first: with `to` 0.2 and half of the time gone, quintOut is at about 0.97
        // and the scale at about 0.22.
        Game::timeScale = engine::Lerp(1.f, to, engine::Eased(Ease::quintOut, time, seconds));
        co_await Frames{1};
    }
    // The loop ends before the easing reaches its end, so the exact value is set here.
    Game::timeScale = to;
}

/// Ends the slow motion when only this part (0..1) of the car's way to the boss is left.
engine::Routine BossClearActor::CheckInDistance(engine::Ref<engine::SceneObject> car, float part) {
    const auto distance = [&] {
        const Vec3 way = car->Position() - boss->Owner().Position();
        // Height is left out, so a difference in height between car and boss does not delay the
        // end.
        return glm::length(Vec3(way.x, 0, way.z));
    };
    // Measured once, at the start: from 20 blocks away with a part of 0.3, the slow motion ends at
    // 6 blocks.
    const float goal = part * distance();
    while (isSlow && car && distance() > goal) co_await Frames{1};
    // Also reached when the car has disappeared, so the game does not stay slow.
    StopSlowMode();
}

void BossClearActor::StopSlowMode() {
    // Further calls do nothing, so the music is faded in once per slow motion.
    if (!std::exchange(isSlow, false)) return;
    // Stopped before the scale is reset, otherwise the routine would write a slow value again in
    // the next frame.
    StopRoutine(slowMode);
    Game::timeScale = 1;
    SoundManager::instance().FadeInBgm();
}

// ---- steps of the sequence

void BossClearActor::OnCrashFinishAttackToBoss(EGameEvent&) {
    // Stays open during the whole sequence until End() closes it.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    curScheduleIndex = 0;
    PlayNextActSchedule();
}

void BossClearActor::PlayNextActSchedule() {
    // The index is raised before the step runs, so a step that continues at once gets the next
    // one. After the last step this does nothing.
    if (curScheduleIndex < actScheduler.size()) (this->*actScheduler[curScheduleIndex++])();
}

// `then` is taken by value because it has to outlive the caller's expression during the wait.
engine::Routine BossClearActor::Later(float seconds, std::function<void()> then) {
    co_await Seconds{seconds};
    then();
}

void BossClearActor::Tremble() {
    panelUI->Hide();
    gameCam->SetFollowTarget(nullptr);
    boss->SetBrightness(1, 0.1f, 2, Ease::linear, {});
    gameCam->PlayShakingUnaffectedly();
    if (sfxShake) sfxShake->Play();
    // The camera takes 2 seconds, as long as the darkening above, and its callback alone continues
    // the sequence. Shaking and its sound go on through Wait() until Flash() stops them.
    gameCam->FocusTo(boss->GetPosForFinalClearAct(), -0.5f, 2, Ease::sineInOut, [this] { PlayNextActSchedule(); });
}

void BossClearActor::Wait() {
    StartRoutine(Later(0.8f, [this] { PlayNextActSchedule(); }));
}

void BossClearActor::Flash() {
    gameCam->StopShakingUnaffectedly();
    if (sfxShake) sfxShake->Stop();
    boss->SetWhite();
    gameCam->FocusTo(boss->GetPosForFinalClearAct(), 20, 0.25f, Ease::backOut, [] {});
    if (sfxExplosion) sfxExplosion->Play();
    screenColorChanger->SetWhite(0, 1, 0.1f, Ease::cubicOut, [this] {
        // Hidden when the screen has turned white, so that the player does not see him vanish. The
        // white then stays for a second, and the next step starts from full alpha.
        boss->Hide();
        StartRoutine(Later(1, [this] { PlayNextActSchedule(); }));
    });
}

void BossClearActor::FadeOut() {
    screenColorChanger->TweenAlpha(1, 0, 0.15f, Ease::linear, [this] { End(); });
}

/// Flashes once more and shows what the boss has guarded.
void BossClearActor::ShowStone() {
    constexpr float flare = 0.3f;
    // Needs no null check, as Init() schedules this step only if there is a pumpkin.
    pumpkin->Show();
    if (sfxPimlostone) sfxPimlostone->Play();
    // Dips to half and returns in 0.15 seconds each, together as long as the scaling below, whose
    // callback carries on.
    screenColorChanger->TweenAlpha(1, 0.5f, flare / 2, Ease::linear,
                                   [this] { screenColorChanger->TweenAlpha(0.5f, 1, flare / 2, Ease::linear, {}); });
    screenColorChanger->TweenScale(flare, [this] {
        pumpkin->PlayPimloStoneGetAct([this] {
            pumpkin->Hide();
            End();
        });
    });
}

void BossClearActor::End() {
    // Sent while the block popup is still open.
    G::DispatchEvent(EventCreator::EndBossClearAct());
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

}  // namespace pimlo

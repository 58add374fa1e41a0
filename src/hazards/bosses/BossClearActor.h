#pragma once
#include <functional>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

class BossControl;
class GameCamera;
class PanelGameUiBase;
class PumpkinInBoss;
class ScreenColorChanger;
struct EGameEvent;

/// The end of a boss: the last blow comes slowly, then he darkens and trembles, and a flash takes him away. Who has beaten him for the
/// first time sees what he has guarded.
class BossClearActor : public engine::Component {
    struct Description;

public:
    void Init(BossControl& boss, GameCamera& camera, PanelGameUiBase& hud);
    void StopSlowMode();

protected:
    void OnDestroy() override;

private:
    void OnStartFinishAttackToBoss(EGameEvent& e);
    void OnCrashFinishAttackToBoss(EGameEvent&);

    // ---- slow motion
    engine::Routine PlaySlowMode(float to, float seconds);
    engine::Routine CheckInDistance(engine::Ref<engine::SceneObject> car, float part);

    // ---- the acts, one after another; each calls the next
    void PlayNextActSchedule();
    void Tremble();
    void Wait();
    void Flash();
    void FadeOut();
    void ShowStone();
    void End();
    engine::Routine Later(float seconds, std::function<void()> then);

    engine::Ref<ScreenColorChanger> screenColorChanger;
    engine::Ref<engine::AudioSource> sfxShake, sfxExplosion, sfxPimlostone;
    engine::Ref<BossControl> boss;
    engine::Ref<GameCamera> gameCam;
    engine::Ref<PanelGameUiBase> panelUI;
    engine::Ref<PumpkinInBoss> pumpkin;  // for those who see it for the first time
    std::vector<void (BossClearActor::*)()> actScheduler;
    std::size_t curScheduleIndex = 0;  // of the next act
    engine::RoutineHandle slowMode;
    bool isSlow = false;
};

}  // namespace pimlo

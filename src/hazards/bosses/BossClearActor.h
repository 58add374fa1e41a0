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

/// Shows the end of a boss fight: slow motion for the last hit, then the boss darkens, trembles and disappears in a flash. When he is
/// beaten for the first time, a PumpkinInBoss appears in his place.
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

    // ---- steps of the sequence; each one starts the next when it has ended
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
    engine::Ref<PumpkinInBoss> pumpkin;  // null if this boss was beaten before
    std::vector<void (BossClearActor::*)()> actScheduler;
    std::size_t curScheduleIndex = 0;  // of the next step
    engine::RoutineHandle slowMode;
    bool isSlow = false;
};

}  // namespace pimlo

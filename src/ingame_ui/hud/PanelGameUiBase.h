#pragma once
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/math/Math.h"
#include "ui/BasePanel.h"

namespace engine {
class Label;
class TweenScale;
class UiTween;
}  // namespace engine

namespace pimlo {

class BtnJump;
class BtnSkill;
class GameModeBase;
class PanelGamePauseBase;
class ResultStarGauge;
class WidEnergyGauge;
class WidLapTime;
struct EBatteryEvent;
struct EGameEvent;

/// What one sees and touches while driving. The game mode binds it to itself and feeds it.
class PanelGameUiBase : public BasePanel {
    struct Description;
    using Vec3 = engine::Vec3;

public:
    virtual void Init(GameModeBase& game);
    void LazyInit(int energy, int energyLimit);
    virtual void UpdateStatus();  // ten times a second
    void ShowSample() override;

    // ---- what happens on the track; points come up around the place where they were made
    void SpawnNormalScoreMessage(int score, Vec3 pos);
    void SpawnBigScoreMessage(int score, Vec3 pos);
    void SpawnComboScoreMessage(int score, Vec3 pos);
    void SpawnComboMessage(int combo);
    void ShowItemAlert(TYPE_ITEM type, float seconds);
    void HideItemAlert();
    void ToggleEnergyEmptyAlert(bool on);
    void ToggleCarControls(bool on);
    void HoldTime(bool on) { isTimeHeld = on; }  // it goes on, unseen

    // ---- pause
    bool IsOpenedPausePanel() const { return ctlPause.Get() != nullptr; }
    void OnClickPause();    // the back key calls it, too
    bool OpenPausePanel();  // false where the mode has none: then nothing has changed
    void ClosePausePanel();
    void ExitGame();     // asks first
    void OnClickExit();  // does not

    engine::Ref<BtnJump> btnJump;
    engine::Ref<BtnSkill> btnSkill;

protected:
    void NameStage(const std::string& text);  // until the race has begun

    engine::Ref<GameModeBase> ctlGame;
    engine::Ref<WidLapTime> lapTime;

private:
    void OnBatteryCharge(EBatteryEvent& e);
    void OnBatteryDamage(EBatteryEvent& e);
    void OnGameStart(EGameEvent& e);
    void OnPauseClosed();
    Vec3 NextPlace(Vec3 pos);

    std::vector<engine::Ref<engine::Label>> lblStage;
    engine::Ref<engine::UiTween> stageLeaves;
    engine::Ref<WidEnergyGauge> energyGauge;                                                // some do without
    engine::Ref<engine::SceneObject> widAlertBase, widComboMessageBase, widComboScoreBase;  // where each appears
    std::vector<engine::Ref<engine::TweenScale>> leaving;                                   // of the two buttons, when the run is over
    engine::Ref<PanelGamePauseBase> ctlPause;
    bool isTimeHeld = false;
    bool exitGameClicked = false;
    std::size_t spawnOffsetIdx = 0;
};

class PanelGameUiStage : public PanelGameUiBase {
    struct Description;

public:
    void Init(GameModeBase& game) override;

private:
    engine::Ref<ResultStarGauge> starGauge;
};

class PanelGameUiCrazy : public PanelGameUiBase {
    struct Description;

public:
    void Init(GameModeBase& game) override;
};

}  // namespace pimlo

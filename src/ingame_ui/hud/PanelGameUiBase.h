#pragma once
#include <vector>
#include "core/GameTypes.h"
#include "engine/math/Math.h"
#include "ui/BasePanel.h"

namespace engine {
class Label;
}

namespace pimlo {

class BtnJump;
class BtnSkill;
class GameModeBase;
class PanelGamePauseBase;
class ResultStarGauge;
class WidEnergyGauge;
class WidLapTime;
struct EBatteryEvent;

/// HUD of a run: displays and buttons. The game mode passes itself to Init() and supplies the data.
class PanelGameUiBase : public BasePanel {
    struct Description;
    using Vec3 = engine::Vec3;

public:
    virtual void Init(GameModeBase& game);
    void LazyInit(int energy, int energyLimit);
    virtual void UpdateStatus();  // called ten times a second
    void ShowSample() override;

    // ---- messages; scores appear around the place on the track where they were made
    void SpawnNormalScoreMessage(int score, Vec3 pos);
    void SpawnBigScoreMessage(int score, Vec3 pos);
    void SpawnComboScoreMessage(int score, Vec3 pos);
    void SpawnComboMessage(int combo);
    void ShowItemAlert(TYPE_ITEM type, float seconds);
    void HideItemAlert();
    void ToggleEnergyEmptyAlert(bool on);
    void ToggleCarControls(bool on);
    void HoldTime(bool on) { isTimeHeld = on; }  // freezes the displayed time, while the clock itself goes on

    // ---- pause
    bool IsOpenedPausePanel() const { return ctlPause.Get() != nullptr; }
    void OnClickPause();    // also called by the back key
    bool OpenPausePanel();  // does nothing and returns false if the game mode has no pause panel
    void ClosePausePanel();
    void ExitGame();     // leaves the run after a confirmation
    void OnClickExit();  // ends the run without a confirmation; the pause panel has to be open

    engine::Ref<BtnJump> btnJump;
    engine::Ref<BtnSkill> btnSkill;

protected:
    std::vector<engine::Ref<engine::Label>> lblStage;
    engine::Ref<GameModeBase> ctlGame;
    engine::Ref<WidLapTime> lapTime;

private:
    void OnBatteryCharge(EBatteryEvent& e);
    void OnBatteryDamage(EBatteryEvent& e);
    void OnPauseClosed();
    Vec3 NextPlace(Vec3 pos);

    engine::Ref<WidEnergyGauge> energyGauge;                                                // null if the HUD has none
    engine::Ref<engine::SceneObject> widAlertBase, widComboMessageBase, widComboScoreBase;  // parents of the messages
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

#pragma once
#include "ingame_ui/ready/PanelGameReadyBase.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/doors/Race2ReadyDoor.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

struct EUIEvent;

/// Common part of the ready panels for duels and league races.
class PanelGameReadyRace : public PanelGameReadyBase {
protected:
    struct Description;

public:
    void InitPanel() override;

protected:
    void OnShow() override;
    void InitGameMode() override { batteryPopupType = TYPE_POPUP::batteryRace; }
    void HandleRequestGameReady(const JsonValue& reply) override;
    void HandleRequestGameStart(const JsonValue& reply) override;
    void StartGame() override;

private:
    engine::Ref<engine::Label> lblStageGoal;  // the player's points in the league
};

/// Ready panel of a duel, against one recorded run.
class PanelGameReadyPvp2B : public PanelGameReadyRace, public Race2ReadyDoor {
    struct Description;

public:
    void InitPanel() override;
    void Init(TYPE_PVP type, std::string id) override;  // call right after opening the panel

protected:
    bool CheckBattery() const override { return true; }
    void RequestGameReady() override;
    void RequestGameStart() override;

private:
    engine::Ref<engine::TweenScale> tweenVS;
    TYPE_PVP pvpType{};
    std::string rtid;
};

/// Ready panel of a league race with five racers.
class PanelGameReadyPvp5B : public PanelGameReadyRace {
    struct Description;

public:
    void SetLeague(int league);  // from 1

protected:
    void InitGameMode() override;
    TYPE_BATTERY GetBatteryType() const override { return TYPE_BATTERY::race; }
    void RequestGameReady() override;
    void HandleRequestGameReady(const JsonValue& reply) override;
    void RequestGameStart() override;

private:
    engine::Ref<engine::Label> lblTitle;
    engine::Ref<engine::Sprite> imgTrophy;
    engine::Ref<engine::TweenScale> tweenTrophy;
    int leagueId = 1;
};

/// Lets the player choose a league.
class PanelGameReadyPvp5 : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override;
    void ShowSample() override {}
    void OnClick_League1() { OpenLeague(1); }
    void OnClick_League2() { OpenLeague(2); }
    void OnClick_League3() { OpenLeague(3); }
    void OnClick_Close() { Close(); }

private:
    void Listen(bool on);
    void OnClickBronze(EUIEvent&) { OnClick_League1(); }
    static void OpenLeague(int league);

    engine::Ref<engine::Button> btnLeague1, btnLeague2, btnLeague3;
    engine::Ref<engine::SceneObject> widLockSilver, widLockGold;
};

}  // namespace pimlo

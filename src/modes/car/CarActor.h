#pragma once
#include <string>
#include "modes/car/CarActionRecevier.h"

namespace pimlo {

class SignBase;
struct EBatteryEvent;
struct EFeverEvent;
struct EParamEvent;

/// The player's car. Drives by itself, detects its death, and revives as long as hearts, free revives or bought ones are left.
class CarActor : public CarActionRecevier {
    struct Description;

public:
    void Init(GameModeBase& game, SceneObject& start, std::shared_ptr<DUser> info) override;
    void OnParamInit() override;
    void StartRace(std::string_view roadPath, TYPE_GAME_MODE gameMode) override;
    void Destroy();  // also destroys its pet

    bool CanUpdatingMove() const override;
    void UseAbility() override;

    void OnEnterSignStart(SignStart& sign) override;
    void OnEnterSignEnd(SignEnd& sign) override;
    void OnExitSignEnd(SignEnd& sign) override;
    void OnEnterSignCheck(SignCheck& sign) override;

    // ---- shooting. `type` is the number of the projectile. If `fromCar` is false, the pet fires, if there is one
    void FireGun(int type, bool fromCar);
    void FireMissile(int type, bool fromCar);

    // ---- death and revival
    void StartCheckingGameOver() { startCheckingGameOver = true; }
    void ProcDead(TYPE_GAMEOVER type) override;
    void OnGameOver(bool isClear) override;
    void Revive(TYPE_REVIVE reviveType);
    void ProcRollback(TYPE_REVIVE reviveType);  // the player has accepted the offer to revive
    void OnCancelRollbackBuy();                 // the player has declined the offer

    bool blockTouch = false;  // a sign blocks the buttons at the moment

protected:
    void Awake() override;
    void Update() override;

private:
    void CreatePet();
    void CreateBalloon();
    void CreateGhostRecorder();
    void UpdateBeforeStart();
    void UpdateInGame();

    void Fire(const std::string& shot, bool fromCar);
    void EndLap(SignBase& sign);
    void SetRevivePoint(const SceneObject& sign, float ahead);

    engine::Routine CheckGameOver();
    TYPE_GAMEOVER FindCauseOfDeath() const;
    void LeaveAll(TYPE_GAMEOVER type);
    void Die(TYPE_GAMEOVER type);
    bool CheckBatteryRevive(TYPE_GAMEOVER type);
    bool CheckItemRevive();
    bool OfferRollback();

    void OnFeverStart(EFeverEvent& e);
    void OnFeverEnd(EFeverEvent& e);
    void OnBatteryDamage(EBatteryEvent& e);
    void OnParam(EParamEvent& e);

    enum class Step { none, beforeStart, inGame } step = Step::none;
    // offered: the player is asked whether to buy a revival; over: dead for good, or at the finish
    enum class Fate { alive, reviving, offered, over } fate = Fate::alive;
    bool startCheckingGameOver = false;
    TYPE_GAMEOVER gameoverTypeCache = TYPE_GAMEOVER::none;
    engine::Ref<SignEnd> endSign;  // null unless the car is inside its trigger
    std::string raceInitData;      // first entry of the ghost record
};

}  // namespace pimlo

#pragma once
#include <string>
#include "modes/car/CarActionRecevier.h"

namespace pimlo {

class SignBase;
struct EBatteryEvent;
struct EFeverEvent;
struct EParamEvent;

/// The player's car: drives itself, notices when it can go no further, and comes back to life as long as somebody pays for it.
class CarActor : public CarActionRecevier {
    struct Description;

public:
    void Init(GameModeBase& game, SceneObject& start, std::shared_ptr<DUser> info) override;
    void OnParamInit() override;
    void StartRace(std::string_view roadPath, TYPE_GAME_MODE gameMode) override;
    void Destroy();  // with its pet

    bool CanUpdatingMove() const override;
    void UseAbility() override;

    void OnEnterSignStart(SignStart& sign) override;
    void OnEnterSignEnd(SignEnd& sign) override;
    void OnExitSignEnd(SignEnd& sign) override;
    void OnEnterSignCheck(SignCheck& sign) override;

    // ---- what it may fire, by its number: from the car, else from the pet if there is one. It flies for four seconds
    void FireGun(int type, bool fromCar);
    void FireMissile(int type, bool fromCar);

    // ---- death, and the ways back
    void StartCheckingGameOver() { startCheckingGameOver = true; }
    void ProcDead(TYPE_GAMEOVER type) override;
    void OnGameOver(bool isClear) override;
    void Revive(TYPE_REVIVE reviveType);
    void ProcRollback(TYPE_REVIVE reviveType);  // the player has paid
    void OnCancelRollbackBuy();                 // or has not

    bool blockTouch = false;  // a sign keeps touches from the buttons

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
    enum class Fate { alive, reviving, offered, over } fate = Fate::alive;
    bool startCheckingGameOver = false;
    TYPE_GAMEOVER gameoverTypeCache = TYPE_GAMEOVER::none;
    engine::Ref<SignEnd> endSign;  // inside which it is
    std::string raceInitData;      // the head of its record
};

}  // namespace pimlo

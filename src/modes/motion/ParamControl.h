#pragma once
#include <memory>
#include <string>
#include <string_view>
#include "core/GameTypes.h"
#include "engine/math/Math.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

class AlignParam;
class BossControl;
class CarControl;
class ComboParam;
class EffectEnvironment;
class EnergyParam;
class FeverParam;
class JumpParam;
class MoveParam;
class ReviveParam;
class ShieldParam;
class SlopeParam;
class StatusParam;
class TeleportParam;
class TurnParam;
struct CarSetting;
struct FinalGameScore;
struct WorldEnvironment;

/// Motion model of one car. Owns its parameters and all parts of the motion, and computes its velocity and rotation each frame.
/// Other code accesses the parts through it, for example `car.ctlParam->energy->Incr(-1)`.
class ParamControl {
    using SceneObject = engine::SceneObject;
    using Vec3 = engine::Vec3;
    using Quat = engine::Quat;

public:
    explicit ParamControl(CarControl& ctlCar);
    ~ParamControl();
    void InitActor();                         // from Game::carInfo and Game::petInfo, the server's data
    void InitGhost(std::string_view params);  // from the start record of a recorded run; empty = defaults

    CarControl& ctlCar;
    bool isActor = false;  // the player's car
    bool isLoaded = false;
    bool isGiantMode = false;
    bool isHold = false;  // doubles the acceleration

    // Null before InitActor() or InitGhost().
    std::unique_ptr<WorldEnvironment> world;
    std::unique_ptr<CarSetting> setting;
    std::unique_ptr<EnergyParam> energy;
    std::unique_ptr<FeverParam> fever;
    std::unique_ptr<ShieldParam> shield;
    std::unique_ptr<MoveParam> move;
    std::unique_ptr<SlopeParam> slope;
    std::unique_ptr<TurnParam> turn;
    std::unique_ptr<JumpParam> jump;
    std::unique_ptr<TeleportParam> teleport;
    std::unique_ptr<AlignParam> align;
    std::unique_ptr<ComboParam> combo;
    std::unique_ptr<ReviveParam> revive;
    std::unique_ptr<StatusParam> status;
    std::unique_ptr<EffectEnvironment> effect;

    // ---- each frame, in this order
    void UpdateStatus();
    void UpdateSpeed();
    /// Returns the velocity in blocks per second. The parameters are the contacts of the last move.
    Vec3 CalcVelocity(bool forwardHit, bool groundHit);
    void CalcRotation(SceneObject& car, SceneObject& carBody, bool slipped);
    void CalcAlign(SceneObject& car);
    /// Called every 0.1 s to detect landings and slopes.
    void CheckStatus(SceneObject& car, bool isGrounded);

    // ---- actions
    /// `amount`: see SignTurn::turn. `resultIdx`: 0 bad, 1 good, 2 great.
    void ProcTurn(SceneObject& car, SceneObject& sign, int amount, int resultIdx, bool isFirstTouch);
    bool ProcJump(bool isMulti);  // returns false if the car cannot jump now
    void ProcJumpPress();         // bounces off an obstacle that the car has landed on
    void ProcJumpCustom(float downSpeed, float forwardSpeed);
    void ProcPause(bool on);
    void ProcTeleport(SceneObject& car, Vec3 toPos, Vec3 toRot);
    void ProcAttack(SceneObject& car, SceneObject& to, BossControl& target, int damage);
    /// Slides the car to the centre of the sign (`to` = 0) or to one side of the lane (1, -1).
    void ProcAlign(Vec3 car, Vec3 sign, int to, float sizeHalf);
    void ProcAlign(Vec3 car, Vec3 sign, int to, float sizeHalf, float duration);
    void ProcHold(bool on);

    // ---- revives
    void SetReviveData(Vec3 position, Quat rotation, int pathIdx);
    void Revive(SceneObject& car, TYPE_REVIVE reviveType);
    void Revive(SceneObject& car, TYPE_REVIVE reviveType, Vec3 pos, Quat rot, int pathIdx);

    // ---- the end of the run
    int GetRemainHeartNum() const;
    std::shared_ptr<FinalGameScore> CalcFinalScore(int inGameScore, int timeScore, int greatSignCount) const;
    static bool IsFinishAttack(const BossControl& boss, int damage);

    // ---- format of recorded runs
    std::string ToString() const;
    std::string ToSyncParam() const;

private:
    void InitAbilities();
    void CreateParts();
    void HideBalloon();
    void EndJump(SceneObject& car);
};

}  // namespace pimlo

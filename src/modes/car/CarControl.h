#pragma once
#include <memory>
#include <string_view>
#include "core/GameTypes.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "modes/car/CarBounds.h"
#include "modes/car/CarHelper.h"

namespace engine {
class BlobShadow;
class CharacterController;
class Collider;
}  // namespace engine

namespace pimlo {

class AbilityManager;
class AnimationManager;
class CarBodyAnimation;
class CTSAnimation;
class GameModeBase;
class GhostRecorder;
class ItemActionManager;
class ParamControl;
class PetControl;
class PimloSfxRepository;
class RoadPathChecker;
class SignCheck;
class SignEnd;
class SignStart;
struct DUser;
struct EHitObstacleEvent;
struct EUIEvent;

/// Base class of the cars on a track: the player's (CarActor) and the ghosts (CarGhost). Obstacles, signs, items, buttons and game modes
/// use a car through this interface.
class CarControl : public engine::Component {
    struct Description;

protected:
    using SceneObject = engine::SceneObject;

public:
    CarControl();
    ~CarControl() override;

    // ---- from the creation to the start
    virtual void Init(GameModeBase& game, SceneObject& start, std::shared_ptr<DUser> info);
    void CreateRoadPathManager(std::string_view roadPath);
    virtual void OnParamInit() {}  // called when ctlParam is initialised
    virtual void StartRace(std::string_view roadPath, TYPE_GAME_MODE gameMode);
    virtual void Show();
    virtual void Hide();
    void StartCheckStatus() { startStatusChecker = true; }

    // ---- state
    engine::Vec3 Position() const;
    bool IsGrounded() const;
    bool CancelUpdate() const;  // true while the game is paused, and if the car is dead or not ready
    virtual bool CanUpdatingMove() const { return true; }
    bool CanRecordGhost() const;
    bool JumpAvailable() const;
    bool FeverAvailable() const;
    bool OnGrounded() const;       // like IsGrounded(), but tolerates a small gap
    float CalcJumpHeight() const;  // blocks above the floor; 0 if there is none below
    virtual bool HasSkill(int) const { return false; }
    virtual float GetAbilityCooltime(int) const { return 0; }
    engine::Collider* GetCollider() const { return coll.Get(); }

    // ---- actions
    void JumpSingle();
    void JumpMulti();
    void JumpPress();                                      // bounces off an obstacle that it has landed on
    void JumpCustom(float downSpeed, float forwardSpeed);  // thrown up by an obstacle; see JumpParam::InitAction_Custom()
    virtual void UseAbility() {}
    /// Returns the duration of the effect in seconds; 0 if it has no time limit or is instant.
    float UseItem(TYPE_ITEM type, float duration = 0, float param = 0);
    void UseRandomItem();
    void DestroyShield();

    // ---- signs
    virtual void OnEnterSignStart(SignStart&) {}
    virtual void OnExitSignStart(SignStart&) {}
    virtual void OnEnterSignEnd(SignEnd&) {}
    virtual void OnExitSignEnd(SignEnd&) {}
    virtual void OnEnterSignCheck(SignCheck&) {}

    // ---- death and end of the run
    virtual void ProcDead(TYPE_GAMEOVER type);
    void ProcTimedDead(TYPE_GAMEOVER type, float duration);  // after `duration` seconds, unless it dies, revives or finishes before
    virtual void OnGameOver(bool isClear);
    void Explosion() { Hide(); }

    // ---- appearance
    void AddGfxTrail_FeverGhost(float timeLimit);
    void RemoveGfxTrail_FeverGhost();
    void SetShadowSize_Giant();
    void SetShadowSize_Origin();
    void SetShadowActive(bool active);
    void HideBalloon();
    void ShowSmokeTrail();
    void HideSmokeTrail();

    // ---- operations called by animation clips of the model
    void DoAction_Fall();
    void DoAction_Sound() {}
    void DoAction_Center();  // slides to the centre of its lane

    bool isActor = false;      // the player's car
    bool isLoaded = false;     // ready for the start of the race
    bool isReady = false;      // takes part in the running race
    bool controlable = false;  // reacts to the player's taps
    bool isDead = false;
    bool isFinish = false;  // has completed the last lap, or beaten the boss
    float lapTime = 0;      // seconds of the race at its finish
    engine::Ref<GameModeBase> ctlGame;
    std::shared_ptr<DUser> userInfo;  // owner of the car
    std::unique_ptr<ParamControl> ctlParam;
    std::unique_ptr<AbilityManager> mgrAbility;
    std::unique_ptr<ItemActionManager> mgrAction;
    std::unique_ptr<AnimationManager> mgrAnimation;
    std::unique_ptr<RoadPathChecker> roadPathChecker;
    std::unique_ptr<GhostRecorder> ghostRec;  // null except for the player's car in modes that record it
    engine::Ref<PetControl> ctlPet;
    engine::Ref<PimloSfxRepository> sfxRepository;
    engine::Ref<CarBodyAnimation> bodyAnim;
    engine::Ref<SceneObject> modelTransform;  // all visible parts of the car
    engine::Ref<CTSAnimation> modelAnim;      // reactions to obstacles
    CarBounds bodyBounds;
    CarHitStatus hitStatus;

protected:
    void Awake() override;
    void UpdateParams();
    void UpdateMovement();
    void StopTimedDead();
    virtual void OnChangeGameQuality(EUIEvent& e);

    void AddGfxTrail(TYPE_ITEM type, float timeLimit);
    void RemoveGfxTrail(TYPE_ITEM type);  // TYPE_ITEM::none removes any
    void AddGfxTrail_Fever(float timeLimit);
    void AddGfxTrail_Giant(float timeLimit);
    void ShowBalloon();
    void CheckHideBalloon();

    CarHelper helper;
    engine::Ref<SceneObject> startTransform;
    engine::Ref<SceneObject> gfxBalloon;       // shown while the car is stuck
    TYPE_ITEM gfxTrailType = TYPE_ITEM::none;  // item whose trail is shown
    bool startStatusChecker = false;

private:
    void PlayPause();
    void ProcMove();
    engine::Routine CheckStatus();
    engine::Routine DieAfter(TYPE_GAMEOVER type, float duration);
    void CreateShadow();
    void CreateSmoke();
    void OnHitObstacle(EHitObstacleEvent& e);

    float bodyAnimationSpeed = 1;  // speed of the clips at one block per second
    engine::Ref<engine::CharacterController> ctlCharacter;
    engine::Ref<engine::Collider> coll;
    engine::Ref<SceneObject> trailBase, vfxSmoke;
    engine::Ref<engine::BlobShadow> shadow;
    float shadowSizeOrigin = 0;
};

}  // namespace pimlo

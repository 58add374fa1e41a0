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

/// Any car on the track: the player's, or a ghost's. Obstacles, signs, items, buttons and game modes reach a car only through it.
class CarControl : public engine::Component {
    struct Description;

protected:
    using SceneObject = engine::SceneObject;

public:
    CarControl();
    ~CarControl() override;

    // ---- from its creation to the start
    virtual void Init(GameModeBase& game, SceneObject& start, std::shared_ptr<DUser> info);
    void CreateRoadPathManager(std::string_view roadPath);
    virtual void OnParamInit() {}  // the motion model is ready
    virtual void StartRace(std::string_view roadPath, TYPE_GAME_MODE gameMode);
    virtual void Show();
    virtual void Hide();
    void StartCheckStatus() { startStatusChecker = true; }

    // ---- what it may do now
    engine::Vec3 Position() const;
    bool IsGrounded() const;
    bool CancelUpdate() const;  // the game is paused, or the car is not ready or dead
    virtual bool CanUpdatingMove() const { return true; }
    bool CanRecordGhost() const;
    bool JumpAvailable() const;
    bool FeverAvailable() const;
    bool OnGrounded() const;       // or a step above the ground
    float CalcJumpHeight() const;  // above what lies below it; 0 over nothing
    virtual bool HasSkill(int) const { return false; }
    virtual float GetAbilityCooltime(int) const { return 0; }
    engine::Collider* GetCollider() const { return coll.Get(); }

    // ---- what it is told to do
    void JumpSingle();
    void JumpMulti();
    void JumpPress();                                      // off what it has landed on
    void JumpCustom(float downSpeed, float forwardSpeed);  // factors; an obstacle throws it up
    virtual void UseAbility() {}
    /// Gives how long it works; 0 for what works at once.
    float UseItem(TYPE_ITEM type, float duration = 0, float param = 0);
    void UseRandomItem();
    void DestroyShield();

    // ---- signs
    virtual void OnEnterSignStart(SignStart&) {}
    virtual void OnExitSignStart(SignStart&) {}
    virtual void OnEnterSignEnd(SignEnd&) {}
    virtual void OnExitSignEnd(SignEnd&) {}
    virtual void OnEnterSignCheck(SignCheck&) {}

    // ---- its end. A run ends once
    virtual void ProcDead(TYPE_GAMEOVER type);
    void ProcTimedDead(TYPE_GAMEOVER type, float duration);  // unless it dies, revives or arrives before
    virtual void OnGameOver(bool isClear);
    void Explosion() { Hide(); }

    // ---- how it looks
    void AddGfxTrail_FeverGhost(float timeLimit);
    void RemoveGfxTrail_FeverGhost();
    void SetShadowSize_Giant();
    void SetShadowSize_Origin();
    void SetShadowActive(bool active);
    void HideBalloon();
    void ShowSmokeTrail();
    void HideSmokeTrail();

    // ---- what clips of its model may call
    void DoAction_Fall();
    void DoAction_Sound() {}
    void DoAction_Center();  // of its lane

    bool isActor = false;      // the player's
    bool isLoaded = false;     // the race may start
    bool isReady = false;      // the race is running for it
    bool controlable = false;  // the player's taps count
    bool isDead = false;
    bool isFinish = false;  // it has completed its last lap,
    float lapTime = 0;      // in so many seconds
    engine::Ref<GameModeBase> ctlGame;
    std::shared_ptr<DUser> userInfo;  // whose car it is
    std::unique_ptr<ParamControl> ctlParam;
    std::unique_ptr<AbilityManager> mgrAbility;
    std::unique_ptr<ItemActionManager> mgrAction;
    std::unique_ptr<AnimationManager> mgrAnimation;
    std::unique_ptr<RoadPathChecker> roadPathChecker;
    std::unique_ptr<GhostRecorder> ghostRec;  // the player's, in races
    engine::Ref<PetControl> ctlPet;
    engine::Ref<PimloSfxRepository> sfxRepository;
    engine::Ref<CarBodyAnimation> bodyAnim;
    engine::Ref<SceneObject> modelTransform;  // all of it that can be seen
    engine::Ref<CTSAnimation> modelAnim;      // of what obstacles do to it
    CarBounds bodyBounds;
    CarHitStatus hitStatus;

protected:
    void Awake() override;
    void UpdateParams();
    void UpdateMovement();
    void PlayPause();
    void StopTimedDead();
    virtual void OnChangeGameQuality(EUIEvent& e);

    void AddGfxTrail(TYPE_ITEM type, float timeLimit);
    void RemoveGfxTrail(TYPE_ITEM type);  // none: whichever there is
    void AddGfxTrail_Fever(float timeLimit);
    void AddGfxTrail_Giant(float timeLimit);
    void ShowBalloon();
    void CheckHideBalloon();

    CarHelper helper;
    engine::Ref<SceneObject> startTransform;
    engine::Ref<SceneObject> gfxBalloon;       // over a car that is stuck
    TYPE_ITEM gfxTrailType = TYPE_ITEM::none;  // whose trail it draws
    bool startStatusChecker = false;

private:
    void ProcMove();
    engine::Routine CheckStatus();
    engine::Routine DieAfter(TYPE_GAMEOVER type, float duration);
    void CreateShadow();
    void CreateSmoke();
    void OnHitObstacle(EHitObstacleEvent& e);

    float bodyAnimationSpeed = 1;  // of a block per second
    engine::Ref<engine::CharacterController> ctlCharacter;
    engine::Ref<engine::Collider> coll;
    engine::Ref<SceneObject> trailBase, vfxSmoke;
    engine::Ref<engine::BlobShadow> shadow;
    float shadowSizeOrigin = 0;
    float gameQuality = -1;
};

}  // namespace pimlo

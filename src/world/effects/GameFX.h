#pragma once
#include <map>
#include <memory_resource>
#include <vector>
#include "core/GameTypes.h"
#include "engine/base/WithRoom.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Material;
class Template;
}  // namespace engine

namespace pimlo {

class AutoRecycleAfterSecond;
class ItemEffectAlerts;
struct EActionEvent;
struct EFeverEvent;
struct EGameEvent;
struct EHitItemEvent;
struct EHitObstacleEvent;
struct EJumpEvent;
struct EUIEvent;

/// All visual effects of a run: plays particle effects in response to game events, and provides car trails and HUD messages.
/// Effects come from pools and return to them after a time on the game clock.
class GameFX : public engine::Component {
    struct Description;
    using SceneObject = engine::SceneObject;
    using Vec3 = engine::Vec3;

public:
    /// The order must match `slots` in GameFX.cpp.
    enum class FxType {
        None = -1,
        SignBest,
        SignNormal,
        SignBad,
        SignPerfectAction,
        JumpDouble,
        InstantDeath,
        GetCoin,
        Fever,
        FeverHit,
        TrailFever,
        TrailFeverGhost,
        TrailShield,
        TrailScore2x,
        TrailMagnet,
        TrailGiant,
        NpcPress,
        ObstacleHit,
        ObstacleIgnore,
        ObstacleExplosion,
        ObstacleToItem,
        CheckPointApper,
        CheckPoint,
        ItemNormalScore,
        ItemBigScore,
        ItemComboScore,
        ItemComboMessage,
        ItemBatteryLoss,
        ItemAlert,
        StageChange,
        SignResult,
        Count
    };

    /// Called once per game, after the scene's event dispatcher (G::ED) exists.
    void Init();
    /// Creates a copy of each effect but ObstacleToItem. Drawing them once before the game starts avoids a stall at their first use.
    std::vector<SceneObject*> Instantiate() const;

    // ---- trails. `parent` is the car's trail anchor; timeLimit is in seconds, 0 = until removed
    void AddTrail_Fever(SceneObject& parent, float timeLimit);
    void AddTrail_Giant(SceneObject& parent, float timeLimit);
    void AddTrail_FeverGhost(SceneObject& parent, float timeLimit);
    void RemoveTrail_FeverGhost(SceneObject& parent);
    /// Trail for shield, score2x or magnet. A car has at most one of these; a new one replaces it.
    void AddTrail(TYPE_ITEM type, SceneObject& parent, float timeLimit);
    void RemoveTrail(TYPE_ITEM type, SceneObject& parent);  // `none` removes all, including fever and giant

    // ---- HUD messages. `parent` is an anchor of the HUD
    void PlayBatteryLoss(int score, SceneObject& parent);
    void PlayNormalScores(int score, SceneObject& parent, Vec3 pos);
    void PlayBigScores(int score, SceneObject& parent, Vec3 pos);
    void PlayComboScores(int score, SceneObject& parent, Vec3 pos);
    void PlayComboMessage(int combo, SceneObject& parent);
    void ShowItemAlert(TYPE_ITEM type, SceneObject& parent, float effDuration);
    void HideItemAlert();

private:
    struct Slot;
    static const Slot slots[];
    using Trail = engine::Ref<AutoRecycleAfterSecond>;
    struct TrailInfo {
        TYPE_ITEM type = TYPE_ITEM::none;
        Trail trail, fever, giant;
    };

    const engine::Template* PrefabOf(FxType type) const;
    template <class T>
    T* Spawn(FxType type, SceneObject* parent, Vec3 position = Vec3(0), engine::Quat rotation = engine::noRotation) const;
    void PlayNormalFX(FxType type, Vec3 position, float seconds) const;
    Trail SpawnTrail(FxType type, SceneObject& parent, float timeLimit) const;
    static void Remove(Trail& trail, const SceneObject& parent);
    void PlayScores(FxType type, int score, SceneObject& parent, Vec3 pos);
    void Listen();
    bool IsQualityHigh() const;
    bool IsQualityNormal() const;  // or higher

    void OnGameEvent(EGameEvent& e);
    void OnJump(EJumpEvent& e);
    void OnFeverStart(EFeverEvent& e);
    void OnTurn(EActionEvent& e);
    void OnCheckPoint(EActionEvent& e);
    void OnPickUp(EHitItemEvent& e);
    void OnObstacle(EHitObstacleEvent& e);
    void OnHitObstacle(EHitObstacleEvent& e);
    void OnChangeGameQuality(EUIEvent& e);

    // Templates of the effects, in the order of FxType.
    engine::Ref<engine::Template> gfxSignBest, gfxSignNormal, gfxSignBad, gfxPerfectAction, gfxJumpDouble, gfxInstantDeath, gfxGetCoin,
        gfxFever, gfxFeverHit, gfxTrailFever, gfxTrailFeverGhost, gfxTrailShield, gfxTrailScore2x, gfxTrailMagnet, gfxTrailGiant,
        gfxNpcPress, gfxObstacleHit, gfxObstacleIgnore, gfxObstacleExplosion, gfxObstacleToItem, gfxCheckPointApper, gfxCheckPoint,
        gfxItemNormalScore, gfxItemBigScore, gfxItemComboScore, gfxItemComboMessage, gfxItemBatteryLoss, gfxItemAlert, gfxStageChange,
        gfxSignResult;
    engine::Ref<engine::Material> gfxSkyBoxMat;

    float gameQuality = 1;
    std::pmr::unsynchronized_pool_resource memory;
    std::pmr::map<engine::Id, TrailInfo> trailInfos{&memory};  // key: id of the trail anchor
    std::map<engine::Id, Trail> ghostFeverTrailInfos;
    std::vector<engine::Ref<ItemEffectAlerts>> ctlAlerts = engine::WithRoom(8);  // on screen, oldest first
};

}  // namespace pimlo

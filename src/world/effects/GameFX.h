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
class ItemComboScore;
class ItemEffectAlerts;
struct EActionEvent;
struct EFeverEvent;
struct EGameEvent;
struct EHitItemEvent;
struct EHitObstacleEvent;
struct EJumpEvent;
struct EUIEvent;

/// All effects of a run: it answers the game's events with sparks and puffs, and hands out trails and floating numbers.
/// They come from pools, and go back after a time of the game clock.
class GameFX : public engine::Component {
    struct Description;
    using SceneObject = engine::SceneObject;
    using Vec3 = engine::Vec3;

public:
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

    /// How long a fall sounds until its thud, and how many blocks deep one follows it.
    static constexpr float FALL_SECONDS = 1.15f, FALL_DEPTH = 7;

    /// Once in a game, when its events can be heard.
    void Init();
    /// Copies to be seen once before the game begins, so that no effect stalls at its first appearance.
    std::vector<SceneObject*> Instantiate() const;

    // ---- trails, behind a car's anchor; a time limit of 0 leaves them until they are removed
    void AddTrail_Fever(SceneObject& parent, float timeLimit);
    void AddTrail_Giant(SceneObject& parent, float timeLimit);
    void AddTrail_FeverGhost(SceneObject& parent, float timeLimit);
    void RemoveTrail_FeverGhost(SceneObject& parent);
    /// Of a shield, doubled points or a magnet: one for each car.
    void AddTrail(TYPE_ITEM type, SceneObject& parent, float timeLimit);
    void RemoveTrail(TYPE_ITEM type, SceneObject& parent);  // `none`: whichever there are, of fever and giants, too

    // ---- on the HUD, below its anchors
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
    engine::Routine Thud(Vec3 position) const;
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

    // in the order of FxType
    engine::Ref<engine::Template> gfxSignBest, gfxSignNormal, gfxSignBad, gfxPerfectAction, gfxJumpDouble, gfxInstantDeath, gfxGetCoin,
        gfxFever, gfxFeverHit, gfxTrailFever, gfxTrailFeverGhost, gfxTrailShield, gfxTrailScore2x, gfxTrailMagnet, gfxTrailGiant,
        gfxNpcPress, gfxObstacleHit, gfxObstacleIgnore, gfxObstacleExplosion, gfxObstacleToItem, gfxCheckPointApper, gfxCheckPoint,
        gfxItemNormalScore, gfxItemBigScore, gfxItemComboScore, gfxItemComboMessage, gfxItemBatteryLoss, gfxItemAlert, gfxStageChange,
        gfxSignResult;
    engine::Ref<engine::Material> gfxSkyBoxMat;

    float gameQuality = 1;
    std::pmr::unsynchronized_pool_resource memory;
    std::pmr::map<engine::Id, TrailInfo> trailInfos{&memory};  // by the anchor that they follow
    std::map<engine::Id, Trail> ghostFeverTrailInfos;
    std::vector<engine::Ref<ItemEffectAlerts>> ctlAlerts = engine::WithRoom(8);  // on screen, oldest first
    std::vector<engine::Ref<ItemComboScore>> ctlScores = engine::WithRoom(32);   // the same
};

}  // namespace pimlo

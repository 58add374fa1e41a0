#pragma once
#include <map>
#include <set>
#include <tuple>
#include <unordered_map>
#include <vector>
#include "core/GameTypes.h"
#include "engine/base/Object.h"
#include "engine/math/Math.h"

namespace engine {
class SceneObject;
class Template;
}  // namespace engine

namespace pimlo {

class BossControl;
class FieldItemBase;
class GameModeBase;
class IReviveTarget;
class ItemBase;
class MovingBlock;
class Obstacle;
class ObstacleControl;
class ParticleTimer;
class PimloDoor;
class SignBase;
class SignCheck;
class SignEnd;
class SignStart;
class SignTurn;
class SignTutorial2;
class StageSetting;

/// Knows a built track: its gates, signs, pickups and obstacles, where cars fall and what carries them.
class TrackManager {
    using SceneObject = engine::SceneObject;
    template <class T>
    using Refs = std::vector<engine::Ref<T>>;

public:
    explicit TrackManager(GameModeBase& ctlGame);
    void Init(SceneObject& track);  // once it is built
    void StartRace();               // what moves begins to move, but for what a sign starts

    // ---- the way
    SceneObject* StartSignTransform() const;
    SceneObject* EndSignTransform() const;
    SceneObject* FinishSignTransform() const;  // where the race ends: without an end sign where it began
    PimloDoor* StartDoor() const;
    PimloDoor* EndDoor() const;
    engine::Vec3 GetStartPosition(int racer, bool isReplay) const;
    void ReplaceStartSignToEndSign();
    int LapCount() const;
    float YMin() const { return deadPos; }
    bool IsFalling(const SceneObject& car) const;
    /// False when it stands on ground, and no sign is about to take it away.
    bool IsLocatedOnRoad(const SceneObject& car, bool isGrounded) const;
    /// What carries a car that has something under one of its two sides.
    MovingBlock* GetMovingFloor(bool isGrounded, const engine::Vec3 (&sidePos)[2]) const;

    // ---- the stage
    TYPE_WEATHER Weather() const;
    void UpdateWeather();
    SceneObject* BaseTransform() const { return track.Get(); }
    SceneObject* SlotCamPos() const;  // from where the camera watches the end; none without an end sign
    void ShowTrack();
    void HideTrack();
    void DestroyTrack();
    BossControl* Boss() const;  // none but on boss stages

    // ---- signs
    void TouchCheckPoint(SignCheck* sign);  // lights it and no other; none: all go out. Cars come back to what the track is now
    void BringBack();                       // what cars have changed since then
    void AddGreatSign(SignTurn& sign);
    const Refs<SignTurn>& GreatSigns() const { return signTurnList; }
    void ResetSignActionState();
    void SetDeactiveTutorialSign(int group);
    void SetActiveTutorialSign();  // all groups that were hidden

    // ---- pickups, and obstacles that become some
    void SetItemColliderScale(float scale);
    void AddObsTarget(Obstacle& obstacle);
    void RemoveObsTarget(Obstacle& obstacle);
    Obstacle* FindClosestObstacle(engine::Vec3 position, float distance) const;  // that bullets can hit
    void ReplaceObs2Item(TYPE_ITEM item);                                        // those that came during the game
    void ReplaceObs2Item(engine::Vec3 position, float distance, TYPE_ITEM item);
    void ConvertObstacleToItem(Obstacle& obstacle, TYPE_ITEM item);
    void CreateItem(TYPE_ITEM type, engine::Vec3 position, SceneObject* parent);

private:
    void FindGround();
    void CreateSigns();
    void FindPickups();
    std::set<engine::Id> FindTriggerTargets() const;
    void FindMovingBlocks(const std::set<engine::Id>& triggered);
    void FindObstacles(const std::set<engine::Id>& triggered);
    void InitProjectilePools();
    void InitCoinPool();
    void InitShadowPool();
    void CreateItemShadow(SceneObject& item, TYPE_ITEM type);
    void CheckRemoved();

    GameModeBase& ctlGame;
    engine::Ref<SceneObject> track;
    engine::Ref<StageSetting> setting;
    float deadPos = 0;                             // below it cars have fallen
    std::set<std::tuple<int, int, int>> mapTiles;  // where ground blocks stand
    engine::Ref<SignStart> startSign;
    engine::Ref<SignEnd> endSign;
    Refs<SignCheck> signCheckList;
    Refs<IReviveTarget> reviveList;
    Refs<SignBase> signList;
    Refs<SignTurn> signTurnList;  // passed with a great turn
    Refs<SignTutorial2> signTutorialList;
    std::vector<int> signTutorialGroups;                                        // hidden ones
    Refs<MovingBlock> movingList;                                               // those that start by themselves
    std::unordered_map<engine::Id, engine::Ref<MovingBlock>> movingBlockInfos;  // by the blocks that they carry
    Refs<ItemBase> coinList, scoreList, batteryList, itemList;
    float itemColliderScale = 1;
    Refs<BossControl> bossControlList;
    Refs<ObstacleControl> obsControlList;          // shooters that start by themselves
    Refs<Obstacle> obsMovingList;                  // the same for those that move
    Refs<Obstacle> obsTargetList, obsSpawnedList;  // what bullets can hit: placed on the track, and come since
    bool isIndexed = false;
    Refs<ParticleTimer> particleList;
    const engine::Template* coin = nullptr;
    const engine::Template* bigCoin = nullptr;
    std::map<int, const engine::Template*> itemShadows, bigItemShadows;  // by how high the item hangs, 1 to 4
};

}  // namespace pimlo

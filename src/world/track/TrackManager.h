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

/// Gives access to a built track: its gates, signs, pickups and obstacles, and the ground below the cars.
class TrackManager {
    using SceneObject = engine::SceneObject;
    template <class T>
    using Refs = std::vector<engine::Ref<T>>;

public:
    explicit TrackManager(GameModeBase& ctlGame);
    void Init(SceneObject& track);  // called once after the build
    void StartRace();               // starts everything that moves, except what a sign starts

    // ---- gates and road
    SceneObject* StartSignTransform() const;
    SceneObject* EndSignTransform() const;
    SceneObject* FinishSignTransform() const;  // the end sign, or the start sign if there is none
    PimloDoor* StartDoor() const;
    PimloDoor* EndDoor() const;
    engine::Vec3 GetStartPosition(int racer, bool isReplay) const;
    void ReplaceStartSignToEndSign();
    int LapCount() const;
    float YMin() const { return deadPos; }
    bool IsFalling(const SceneObject& car) const;
    /// False if the car stands on a ground block beside the road and is not inside a sign's trigger.
    bool IsLocatedOnRoad(const SceneObject& car, bool isGrounded) const;
    /// Returns the moving block below one of the two points at the car's sides, or null.
    MovingBlock* GetMovingFloor(bool isGrounded, const engine::Vec3 (&sidePos)[2]) const;

    // ---- the stage
    TYPE_WEATHER Weather() const;
    void UpdateWeather();
    SceneObject* BaseTransform() const { return track.Get(); }
    SceneObject* SlotCamPos() const;  // camera position at the finish; null without an end sign
    void ShowTrack();
    void HideTrack();
    void DestroyTrack();
    BossControl* Boss() const;  // null except on boss stages

    // ---- signs
    /// Lights up this check point only (null: none), and makes the track remember its state for BringBack().
    void TouchCheckPoint(SignCheck* sign);
    void BringBack();  // called when the car revives: undoes what it has changed since the check point
    void AddGreatSign(SignTurn& sign);
    const Refs<SignTurn>& GreatSigns() const { return signTurnList; }
    void ResetSignActionState();
    void SetDeactiveTutorialSign(int group);
    void SetActiveTutorialSign();  // shows all hidden groups again

    // ---- pickups, and obstacles that turn into pickups
    void SetItemColliderScale(float scale);
    void AddObsTarget(Obstacle& obstacle);
    void RemoveObsTarget(Obstacle& obstacle);
    Obstacle* FindClosestObstacle(engine::Vec3 position, float distance) const;  // among those that bullets can hit
    void ReplaceObs2Item(TYPE_ITEM item);                                        // all obstacles that were spawned during the game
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
    float deadPos = 0;                             // cars below this y have fallen off the track
    std::set<std::tuple<int, int, int>> mapTiles;  // positions of the ground blocks
    engine::Ref<SignStart> startSign;
    engine::Ref<SignEnd> endSign;
    Refs<SignCheck> signCheckList;
    Refs<IReviveTarget> reviveList;
    Refs<SignBase> signList;
    Refs<SignTurn> signTurnList;  // passed with a great turn, each once
    Refs<SignTutorial2> signTutorialList;
    std::vector<int> signTutorialGroups;                                        // groups that are hidden
    Refs<MovingBlock> movingList;                                               // those that start with the race
    std::unordered_map<engine::Id, engine::Ref<MovingBlock>> movingBlockInfos;  // key: id of a block that it carries
    Refs<ItemBase> coinList, scoreList, batteryList, itemList;
    float itemColliderScale = 1;
    Refs<BossControl> bossControlList;
    Refs<ObstacleControl> obsControlList;          // shooters that start with the race
    Refs<Obstacle> obsMovingList;                  // moving obstacles that start with the race
    Refs<Obstacle> obsTargetList, obsSpawnedList;  // targets for bullets: placed by the map, and spawned since
    bool isIndexed = false;
    Refs<ParticleTimer> particleList;
    const engine::Template* coin = nullptr;
    const engine::Template* bigCoin = nullptr;
    std::map<int, const engine::Template*> itemShadows, bigItemShadows;  // key: height of the item above the floor, in steps from 1 to 4
};

}  // namespace pimlo

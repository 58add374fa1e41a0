// BuilderUtil: all objects of a track except its signs.
#include <fmt/format.h>
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/text/Split.h"
#include "hazards/items/FieldItems.h"
#include "hazards/moving/MovingBlock.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/obstacles/ObstacleRoutes.h"
#include "world/maps/ItemStageMapBlock.h"
#include "world/maps/MapFaults.h"
#include "world/maps/MapObjects.h"
#include "world/maps/RecordReader.h"
#include "world/stage/StageSetting.h"
#include "world/track/builders/BlockFaces.h"
#include "world/track/builders/BuilderUtil.h"
#include "world/track/builders/UidMap.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;

namespace {

/// Limit for objects that carry each other. The scene tree is walked recursively, so a damaged map must not nest without end.
constexpr int deepest = 16;

// Counts the object itself and its ancestors, so the group and the track root use up part of the
// limit. The walk stops as soon as the count reaches 17, so its cost stays bounded however long
// the chain is.
bool IsTooDeep(const SceneObject* object) {
    int depth = 0;
    while (object && depth <= deepest) object = object->Parent(), depth++;
    return depth > deepest;
}

// The layer is looked up by name on the first call and kept for the rest of the run. Ground
// templates and the plain colliders share it.
int FloorLayer() {
    static const int layer = engine::Layers::Find("RoadAndCollider");
    return layer;
}

// A template without a collider is left as it is, so the flag of the record has no effect there.
void EnableCollider(SceneObject& block, bool on) {
    if (auto* collider = block.Get<engine::Collider>()) collider->SetEnabled(on);
}

// Each character stands for one side in the order front-to-top of `names`, and only '1' counts as
// set. Blocks with a BlockFaces component get a bit mask of the first four, so they need at least
// four characters. Other blocks have one child per face, so there may be no more characters than
// names.
void SetFaces(SceneObject& block, std::string_view faces) {
    static constexpr std::string_view names[] = {"F", "R", "B", "L", "T"};
    auto* look = block.Get<BlockFaces>();
    // Only a list of exactly five zeros matches. CreateRoad() passes at most four characters, so a
    // road never takes this branch.
    if (faces == "00000") {  // invisible ground to stand on
        // The block itself stays, together with its collider, whose state was set before this
        // call. Only the looks and the children go.
        if (look) engine::world.Destroy(*look);
        for (SceneObject& child : block.Children()) engine::world.Destroy(child);
        return;
    }
    if (look) {
        int sides = 0;
        // Character 0 becomes bit 0. For example, "1010" sets bits 0 and 2, which gives 1 + 4 = 5.
        for (int side = 0; side < 4; side++) sides |= (faces[std::size_t(side)] == '1') << side;
        return look->Open(sides);
    }
    // Each face whose character is not '1' has its child destroyed. With four characters the child
    // "T" is not touched.
    for (std::size_t face = 0; face < faces.size(); face++) BuilderUtil::SetBlockFaceActive(block, names[face], faces[face] == '1');
}

/// TrackManager finds the objects on moving holders by this tag.
void TagIfCarried(SceneObject* block) {
    // Accepts null because callers pass on the result of Place() unchecked. A placed block has a
    // parent, either its group or the object that carries it. Only the direct parent counts: a
    // block on top of a carried block is not tagged here.
    if (block && block->Parent()->tag == "moving_holder") block->tag = "moving";
}

// The member pointer selects which flag of the rule is asked. Without a game rule nothing is left
// out.
bool IsLeftOut(bool GameRuleItemInfo::*rule) { return Game::gameRule && Game::gameRule->*rule; }

}  // namespace

// The whole name is used for the search, but a new object gets only the part after the last slash
// and no parent. Without a slash, rfind() returns npos, and npos + 1 wraps to 0, so the name is
// taken whole.
SceneObject& BuilderUtil::GetBaseTransform(Text name) {
    SceneObject* found = engine::world.Find(name);
    return found ? *found : engine::world.Create(std::string(name.substr(name.rfind('/') + 1)));
}

// Looks only below the given parent. Groups such as "_Road" therefore come into being with their
// first object, and later records share them.
SceneObject& BuilderUtil::GetBaseTransform(Text name, SceneObject& parent) {
    SceneObject* found = parent.Child(name);
    return found ? *found : engine::world.Create(std::string(name), &parent);
}

void BuilderUtil::RenameTransform(Text name, Text to) {
    if (SceneObject* found = engine::world.Find(name)) found->name = to;
}

// Instantiates a template from its asset bundle directly below `base`. Unlike Place(), it neither
// registers a uid nor logs a missing template, so the caller has to deal with null.
SceneObject* BuilderUtil::CreateBlock(Text name, SceneObject& base, const std::string& res, Vec3 pos, Vec3 rot) {
    const auto* original = ResourceAssetService::Load<engine::Template>(res, AssetBundleSettings::GetBundleName(res));
    if (!original) return nullptr;
    SceneObject& block = original->Instantiate(pos, engine::FromEuler(rot), &base);
    // CreateBg() passes an empty name, and the copy then keeps the name it got when it was
    // instantiated.
    if (!name.empty()) block.name = name;
    return &block;
}

// Makes a bare object without any template. Moving holders and colliders use it, since their
// components are added in code.
SceneObject& BuilderUtil::CreateBlock(Text name, SceneObject& base, Vec3 pos, Vec3 rot) {
    SceneObject& block = engine::world.Create(std::string(name), &base);
    block.Place(pos, engine::FromEuler(rot));
    return block;
}

// Only switching off changes anything, by destroying the child. A face removed this way cannot be
// brought back with `enabled`, which merely looks the child up. Null means that the block has no
// such face.
SceneObject* BuilderUtil::SetBlockFaceActive(SceneObject& block, Text face, bool enabled) {
    SceneObject* child = block.Child(face);
    if (child && !enabled) engine::world.Destroy(*child);
    return child;
}

/// Creates the object of a record from its template and puts it below its parent or else its group. Returns null and logs the reason if the
/// template or the parent is missing. `configure` is called before the object's Awake().
SceneObject* BuilderUtil::Place(Text record, const MapObj& object, Text group, SceneObject& track, UidMap* uids,
                                const Configure& configure) {
    // A name gets into this set when its template fails to load below. Further records with that
    // name end here, so the load is not tried again and the log gets one line per name instead of
    // one per record.
    if (MapFaults::missing.contains(object.name)) return nullptr;
    SceneObject* parent = nullptr;
    // Parents are resolved through the map, so the carrying object must have been created and
    // registered earlier in the build. Without a uid map or a parent uid the object simply stays
    // in its group.
    if (uids && !object.parentUid.empty()) {
        parent = uids->Find(object.parentUid);
        if (!parent || IsTooDeep(parent)) {
            MapFaults::Tell(record, parent ? "too many objects carry each other" : "its parent is not there");
            return nullptr;
        }
    }
    SceneObject* base = &GetBaseTransform(group, track);
    // The object is built below an inactive group, which holds back its Awake() until `configure`
    // has added components and filled their fields. Instantiating it in the active group would
    // wake it with the values of the template.
    if (configure) {
        base = &GetBaseTransform("_Workshop", track);
        base->SetActive(false);
    }
    SceneObject* block = CreateBlock(object.name, *base, PrefabUtil::GetStagePrefabPath(std::string(object.name)), object.pos, object.rot);
    if (!block) {
        MapFaults::missing.emplace(object.name);
        MapFaults::Tell(record, "there is no such template");
        return nullptr;
    }
    // Registered before `configure` runs, so a lookup made in there can already find this object.
    if (uids) uids->Add(object.uid, block);
    if (configure) {
        configure(*block);
        // Leaving the inactive group is what lets the object wake up, so this must come after
        // `configure`.
        block->SetParent(&GetBaseTransform(group, track));
    }
    // The carrier replaces the group as parent. Everything that depends on the parent, such as
    // TagIfCarried(), has to wait until Place() has returned.
    if (parent) block->SetParent(parent);
    return block;
}

// Reuses an object called "_Track" if there is one. Faults in the header are collected by the
// reader and logged once after the last field; the track is returned even then, because all other
// objects need it as their root.
SceneObject& BuilderUtil::CreateTrack(Text record) {
    SceneObject& track = GetBaseTransform("_Track");
    auto& setting = track.Add<StageSetting>();
    RecordReader in(record);
    setting.weather = in.Member<TYPE_WEATHER>(in.Text(2));
    setting.lapCount = in.IntAt(3);
    setting.bgmName = in.Text(4);
    setting.ambientSoundType = AMBIENT_SOUND_TYPE(in.IntAt(6));
    if (!in.Fault().empty()) MapFaults::Tell(record, in.Fault());
    return track;
}

// The background is optional: a record with fewer than two fields yields null without a log entry.
// The position in the third field may be missing too, and then the origin is used.
SceneObject* BuilderUtil::CreateBg(Text record, SceneObject& track) {
    RecordReader in(record);
    if (in.Count() < 2) return nullptr;
    const Vec3 position = in.Count() > 2 ? in.Position(2) : Vec3(0);
    if (!in.Fault().empty()) MapFaults::Tell(record, in.Fault());
    return CreateBlock("", track, PrefabUtil::GetGameBg(std::string(in.Text(1))), position, engine::zero3);
}

// Holders do not go through Place(): they have no template, and a parent is not looked up for
// them. They must be created before the objects they carry, which find them by uid.
void BuilderUtil::CreateMovingHolder(Text record, SceneObject& track, UidMap* uids, bool isGame) {
    auto object = MapObjBlockMovingHolder::Decode(record, isGame);
    if (!object) return;
    SceneObject& holder = CreateBlock(object->name, GetBaseTransform("_Moving", track), object->pos, object->rot);
    // TagIfCarried() and IsOnMovingHolder() recognise a holder by exactly this tag.
    holder.tag = "moving_holder";
    if (uids) uids->Add(object->uid, &holder);
    // Outside the game the holder still exists and is registered, so that its objects find their
    // parent, but it gets no component that moves it.
    if (!isGame) return;
    auto& block = holder.Add<MovingBlock>();
    block.isPlatform = object->isPlatform;
    block.yoyoInverse = object->yoyoInverse;
    block.playOnce = object->playOnce;
    // The routes are moved out of the decoded record, so nothing may read them from `object` after
    // this line.
    block.routes = std::move(object->routes);
}

void BuilderUtil::CreateRoad(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjBlockRoad::Decode(record);
    SceneObject* block = object ? Place(record, *object, "_Road", track, uids) : nullptr;
    if (!block) return;
    EnableCollider(*block, object->useCollider);
    // Roads use only the four sides. Cutting the list also keeps the top face and the special case
    // of five zeros out of play. An empty list leaves the template as it is.
    if (!object->faces.empty()) SetFaces(*block, object->faces.substr(0, 4));
    TagIfCarried(block);
}

void BuilderUtil::CreateSlope(Text record, SceneObject& track, UidMap* uids) {
    if (auto object = MapObjBlockSlope::Decode(record)) TagIfCarried(Place(record, *object, "_Road", track, uids));
}

// In contrast to roads, the full face list is passed on, so "00000" turns the block into invisible
// ground. Its collider is still switched by the flag of the record.
void BuilderUtil::CreateMap(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjBlockGround::Decode(record);
    SceneObject* block = object ? Place(record, *object, "_Map", track, uids) : nullptr;
    if (!block) return;
    EnableCollider(*block, object->useCollider);
    SetFaces(*block, object->faces);
}

void BuilderUtil::CreateMoving(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjBlockMoving::Decode(record);
    SceneObject* block = object ? Place(record, *object, "_Moving", track, uids) : nullptr;
    if (!block) return;
    // Ground that moves has to be on the same layer as the plain floor colliders. Other moving
    // blocks keep the layer of their template.
    if (PrefabUtil::IsGroundPrefab(block->name)) block->SetLayer(FloorLayer());
    TagIfCarried(block);
}

SceneObject* BuilderUtil::CreateDeco(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjDeco::Decode(record);
    return object ? Place(record, *object, "_Deco", track, uids) : nullptr;
}

// All containers share the one group "_EC". A second record would move the group to its own
// position and register it under a second uid as well.
void BuilderUtil::CreateContainer(Text record, SceneObject& track, UidMap* uids) {
    const auto object = MapObjLobbyContainer::Decode(record);
    if (!object) return;
    SceneObject& group = GetBaseTransform("_EC", track);
    group.Place(object->pos, engine::FromEuler(object->rot));
    if (uids) uids->Add(object->uid, &group);
}

void BuilderUtil::CreateMapLoc(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjLobbyLocation::Decode(record);
    SceneObject* place = object ? Place(record, *object, "_Sign", track, uids) : nullptr;
    // A template without this component stays in the scene, just without the values below.
    auto* block = place ? place->Get<ItemStageMapBlock>() : nullptr;
    if (!block) return;
    RecordReader in(record);
    block->reward = in.Flag(object->info[0]);
    // The second and third value are optional. If they are missing, the component keeps what the
    // template has set.
    if (object->info.size() > 1) block->stageNum = in.Int(object->info[1]);
    if (object->info.size() > 2) block->pathOrder = in.Int(object->info[2]);
    if (!in.Fault().empty()) MapFaults::Tell(record, in.Fault());
}

// Null can mean that nothing was placed, but also that the template has no ItemBase. In the second
// case the object remains in the scene.
ItemBase* BuilderUtil::PlaceItem(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObj::Decode(record);
    SceneObject* item = object ? Place(record, *object, "_Item", track, uids) : nullptr;
    return item ? item->Get<ItemBase>() : nullptr;
}

// A coin left out by the rule is not registered either. Its shadow then finds no parent, and
// CreateShadow() drops it quietly.
ItemBase* BuilderUtil::CreateCoin(Text record, SceneObject& track, UidMap* uids) {
    return IsLeftOut(&GameRuleItemInfo::passCoinItem) ? nullptr : PlaceItem(record, track, uids);
}

ItemBase* BuilderUtil::CreateScore(Text record, SceneObject& track, UidMap* uids) {
    return IsLeftOut(&GameRuleItemInfo::passScoreItem) ? nullptr : PlaceItem(record, track, uids);
}

ItemBase* BuilderUtil::CreateBattery(Text record, SceneObject& track, UidMap* uids) {
    return IsLeftOut(&GameRuleItemInfo::passHeartItem) ? nullptr : PlaceItem(record, track, uids);
}

ItemBase* BuilderUtil::CreateFieldItem(Text record, SceneObject& track, UidMap* uids) {
    if (IsLeftOut(&GameRuleItemInfo::passActionItem)) return nullptr;
    ItemBase* item = PlaceItem(record, track, uids);
    RecordReader in(record);
    auto* box = item ? item->Owner().Get<FieldItemRandomBox>() : nullptr;
    // The type is set only if the template is a random box and the fifth field has text. Otherwise
    // the box keeps the type of its template.
    if (box && in.Count() > 4 && !in.Text(4).empty()) box->randomType = in.Member<TYPE_RANDOM_ITEM>(in.Text(4));
    if (!in.Fault().empty()) MapFaults::Tell(record, in.Fault());
    return item;
}

void BuilderUtil::CreateGimmick(Text record, SceneObject& track, UidMap* uids) {
    if (auto object = MapObjGimmick::Decode(record)) Place(record, *object, "_Gimmick", track, uids);
}

/// Applies the movement parameters of the map: six values describe a path along points, eleven a pursuit of the car. Lists of any other
/// length are ignored.
static void SetMovement(RecordReader& in, const MapObjObstacle& object, SceneObject& mover) {
    const std::vector<std::string_view>& list = object.wpParam;
    // The length of the list alone decides which kind of movement it is. GetOrAdd() reuses a
    // component that the template already has, so its values are overwritten instead of a second
    // mover being added.
    if (list.size() == 6) {
        auto& path = mover.GetOrAdd<WaypointPath>();
        path.isRelative = in.Flag(list[0]);
        path.isClosed = in.Flag(list[1]);
        path.pathType = in.Member<TYPE_PATH>(list[2]);
        path.loopCount = in.Int(list[3]);
        path.loopType = in.Member<TYPE_LOOP>(list[4]);
        // Negative durations become 0: -2 gives 0, while 1.5 stays 1.5.
        path.duration = std::max(in.Float(list[5]), 0.f);
        path.points = object.wpPoints;
    } else if (list.size() == 11) {
        auto& follow = mover.GetOrAdd<ObstacleMovingFollow>();
        // Values 0 to 4 belong to the berserk phase and 5 to 10 to the lazy one. The order is
        // fixed by position, so a new value cannot be inserted without changing the map format.
        follow.useBerserk = in.Flag(list[0]);
        follow.actionFailCount = in.Int(list[1]);
        follow.berserkProb = in.Float(list[2]);
        follow.berserkTimeScale = in.Float(list[3]);
        follow.berserkDuration = in.Float(list[4]);
        follow.useLazy = in.Flag(list[5]);
        follow.lazyDistance = in.Float(list[6]);
        follow.lazyProb = in.Float(list[7]);
        follow.lazyTimeScale = in.Float(list[8]);
        follow.lazyDuration = in.Float(list[9]);
        follow.lazyDelay = in.Float(list[10]);
    }
}

void BuilderUtil::CreateObstacle(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjObstacle::Decode(record);
    if (!object) return;
    // The callback runs inside Place(), so capturing the local variables by reference is fine.
    // Place() must not keep it for later.
    Place(record, *object, "_Obstacle", track, uids, [&](SceneObject& block) {
        // The obstacle may sit below the root of its template. The movement goes to the object
        // that owns it, not to the root.
        auto* obstacle = block.GetBelow<Obstacle>(true);
        if (!obstacle) return;
        RecordReader in(record);
        SetMovement(in, *object, obstacle->Owner());
        if (!in.Fault().empty()) MapFaults::Tell(record, in.Fault());
    });
}

// Every element of the list is the uid of a target. The targets are looked up while the boss is
// being built, so they must exist by then; those that do not are logged and skipped.
void BuilderUtil::CreateBoss(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjObstacleBoss::Decode(record);
    if (!object) return;
    Place(record, *object, "_Obstacle", track, uids,
          [&](SceneObject& boss) { boss.GetOrAdd<ObstacleSpawnTargets>().targets = FindAll(record, object->info, 0, uids); });
}

void BuilderUtil::CreateShadow(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjShadow::Decode(record);
    if (!object) return;
    // Checked here so that Place() does not log a missing parent for a shadow that is meant to be
    // absent. Items therefore have to be built before shadows.
    if (uids && !uids->Find(object->parentUid)) return;  // the item was left out by the game rules
    Place(record, *object, "_Item", track, uids);
}

// The box has no template and no uid, so other records cannot refer to it.
void BuilderUtil::CreateCollider(Text record, SceneObject& track) {
    auto object = MapObjCollider::Decode(record);
    if (!object) return;
    SceneObject& block = CreateBlock(object->name, GetBaseTransform("_Colliders", track), object->pos, object->rot);
    block.SetLayer(FloorLayer());
    auto& box = block.Add<engine::BoxCollider>();
    box.SetCentre(object->center);
    box.SetSize(object->size);
}

/// Returns the objects of a list of uids, from element `first` on. Logs uids without an object.
std::vector<engine::Ref<SceneObject>> BuilderUtil::FindAll(Text record, const std::vector<Text>& list, std::size_t first,
                                                           const UidMap* uids) {
    std::vector<engine::Ref<SceneObject>> found;
    // The result keeps the order of the list but has no gaps, so its indexes may differ from those
    // of the list. If "b" is unknown, {"a", "b", "c"} gives the objects of "a" and "c", with "c"
    // at index 1.
    for (std::size_t i = first; i < list.size(); i++) {
        if (SceneObject* object = uids ? uids->Find(list[i]) : nullptr) {
            found.push_back(object);
        } else if (!list[i].empty()) {
            MapFaults::Tell(record, fmt::format("it leads to '{}', which is not there", list[i]));
        }
    }
    return found;
}

}  // namespace pimlo

/*
 * Finishes a lobby map once its objects exist: paints it, adds the stage blocks and decides which
 * colliders stay in use. Build leaves the callback on the builder; Finish does the work and hands
 * over the map with its stages. Models stand on the flat box of a stage or, on a slope, on a copy
 * of the slope's surface.
 */
#include "maps/stage/StageMapBuilder.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "engine/base/Log.h"
#include "engine/physics/Collider.h"
#include "engine/template/Describe.h"
#include "maps/holders/LobbyStageMapBlock.h"
#include "maps/holders/MapPlaces.h"
#include "maps/holders/StageMapHolderManager.h"
#include "maps/stage/MapColours.h"
#include "net/records/people/DUserMe.h"
#include "world/maps/ItemStageMapBlock.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;
using engine::world;

DESCRIBE(StageMapBuilder) {}

/// The number of a stage hangs in front of its plate. A tap on it counts for the stage.
static void AddTapArea(SceneObject& place) {
    auto& area = world.Create("TapArea", &place).Add<engine::BoxCollider>();
    // In the place's own coordinates the area spans -0.65 to -0.05 in height and -0.75 to -0.55 in
    // z.
    area.SetCentre({0, -0.35f, -0.65f});
    area.SetSize({1, 0.6f, 0.2f});
}

// Tags of the objects on a map.
static constexpr const char *PLACE = "stagemap_loc", *SLOPE = "slope", *DECO = "deco";

void StageMapBuilder::Build(SceneObject& parent, const DMap& map, OnComplete onComplete) {
    // The callback is stored after Begin has returned, so Finish has to run later than that to
    // find it.
    Begin(parent, map).onComplete = std::move(onComplete);
}

void StageMapBuilder::Finish(SceneObject& map) {
    map.name = "StageMap";
    if (const auto* colours = map.GetBelow<MapColours>()) colours->Paint(map);
    const MapHolders::Blocks stages = AddStageBlocks(map, G::ME ? G::ME->lastUnlockStageID() : 1);
    // This pass switches off colliders on objects that are neither stage nor deco. The slope
    // grounds and tap areas are therefore added after it.
    DisableColliderExceptStageAndDeco(map);
    ApplyMeshColliderToSlopePath(map);
    for (const auto& stage : stages) AddTapArea(*stage->Owner().Parent());
    StageMapHolderManager::Init(map, stages);
    if (const OnComplete then = std::exchange(onComplete, {})) then(map, stages);
}

void StageMapBuilder::DisableColliderExceptStageAndDeco(SceneObject& map) {
    for (auto* collider : map.GetAllBelow<engine::Collider>()) {
        const SceneObject& object = collider->Owner();
        const auto* place = object.tag == PLACE ? collider->Owner().Get<ItemStageMapBlock>() : nullptr;
        // A place with stage number 0 is no stage, and its collider goes off.
        const bool isStage = place && place->stageNum != 0;
        collider->SetEnabled(isStage || object.tag == DECO);
        auto* box = isStage ? dynamic_cast<engine::BoxCollider*>(collider) : nullptr;
        if (!box) continue;
        // With a height of 0.2 and its centre 0.1 below the origin, the box has its top at height
        // 0.
        box->SetCentre({0, -0.1f, 0});
        box->SetSize({1.5f, 0.2f, 1.5f});
    }
}

static void CopySurface(const engine::Collider& surface, SceneObject& to) {
    if (const auto* mesh = dynamic_cast<const engine::MeshCollider*>(&surface))
        return to.Add<engine::MeshCollider>().SetMesh(mesh->GetMesh());
    const auto* ramp = dynamic_cast<const engine::RampCollider*>(&surface);
    if (!ramp) return;
    auto& copy = to.Add<engine::RampCollider>();
    copy.SetCentre(ramp->Centre());
    copy.SetSize(ramp->Size());
    copy.SetDrop(ramp->Drop());
}

static bool IsOver(const SceneObject& place, const SceneObject& slope) {
    // A place at (3, 1.5, 4) lies over a slope at (3, 0, 4); one that is 0.5 to the side, or 2 or
    // more higher, does not.
    const Vec3 apart = glm::abs(place.Position() - slope.Position());
    return std::max(apart.x, apart.z) < 0.01f && apart.y < 2;
}

/// Gives places on a slope the slope's surface as their collider, for models to stand on.
void StageMapBuilder::ApplyMeshColliderToSlopePath(SceneObject& map) {
    SceneObject *roads = map.Child("_Road"), *signs = map.Child("_Sign");
    if (!roads || !signs) return;
    for (SceneObject& slope : roads->Children()) {
        if (slope.tag != SLOPE) continue;
        SceneObject* sign = nullptr;
        for (SceneObject& place : signs->Children()) {
            if (!sign && place.tag == PLACE && IsOver(place, slope)) sign = &place;
        }
        const auto* surface = slope.GetBelow<engine::Collider>(true);
        if (!sign || !surface) {
            engine::Log::Error("There is no path which is same with slope");
            continue;
        }
        // The flat box has to go, or it would stay as a second ground across the slope.
        if (auto* box = sign->Get<engine::BoxCollider>()) world.DestroyNow(*box);
        SceneObject& ground = world.Create("MeshCollider", sign);
        // The copy lies 0.001 above the slope and takes its rotation from the object that holds
        // the collider, which may be a child of the slope.
        ground.Place(slope.Position() + Vec3(0, 0.001f, 0), surface->Owner().Rotation());
        CopySurface(*surface, ground);
    }
}

}  // namespace pimlo

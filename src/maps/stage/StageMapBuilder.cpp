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
#include "net/records/people/DUserMe.h"
#include "world/maps/ItemStageMapBlock.h"
#include "world/track/BuilderChapterMap.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;
using engine::world;

DESCRIBE(StageMapBuilder) {}

static constexpr const char *PLACE = "stagemap_loc", *SLOPE = "slope", *DECO = "deco";

void StageMapBuilder::Build(SceneObject& parent, const DMap& map, OnComplete onComplete) {
    if (!instance) instance = &world.Create("StageMapBuilder").Add<StageMapBuilder>();
    instance->parent = &parent;
    instance->onComplete = std::move(onComplete);
    instance->Owner().GetOrAdd<BuilderChapterMap>().Init(map, [self = instance](SceneObject& built) {
        if (self) self->OnComplete_BuildStageMap(built);
    });
}

void StageMapBuilder::OnComplete_BuildStageMap(SceneObject& map) {
    if (!parent) return;
    map.name = "StageMap";
    map.SetParent(parent.Get(), engine::Placing::Reset);
    const MapHolders::Blocks stages = InitStageMapBlock(map);
    DisableColliderExceptStageAndDeco(map);
    ApplyMeshColliderToSlopePath(map);
    StageMapHolderManager::Init(map, stages);
    if (const OnComplete then = std::exchange(onComplete, {})) then(map, stages);
}

MapHolders::Blocks StageMapBuilder::InitStageMapBlock(SceneObject& map) {
    MapHolders::Blocks stages;
    const int lastUnlocked = G::ME ? G::ME->lastUnlockStageID() : 1;
    for (ItemStageMapBlock* place : PlacesByStage(map)) {
        auto& block = world.Create("LobbyStageMapBlock", &place->Owner()).Add<LobbyStageMapBlock>();
        block.Init(place->stageNum, place->pathOrder, place->stageNum <= lastUnlocked, place->reward);
        if (place->stageNum > 0) stages.push_back(&block);
    }
    return stages;
}

void StageMapBuilder::DisableColliderExceptStageAndDeco(SceneObject& map) {
    for (auto* collider : map.GetAllBelow<engine::Collider>()) {
        const SceneObject& object = collider->Owner();
        const auto* place = object.tag == PLACE ? collider->Owner().Get<ItemStageMapBlock>() : nullptr;
        const bool isStage = place && place->stageNum != 0;
        collider->SetEnabled(isStage || object.tag == DECO);
        auto* box = isStage ? dynamic_cast<engine::BoxCollider*>(collider) : nullptr;
        if (!box) continue;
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
    const Vec3 apart = glm::abs(place.Position() - slope.Position());
    return std::max(apart.x, apart.z) < 0.01f && apart.y < 2;
}

/// Whoever stands or walks on a slope stands on its surface.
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
        if (auto* box = sign->Get<engine::BoxCollider>()) world.DestroyNow(*box);
        SceneObject& ground = world.Create("MeshCollider", sign);
        ground.Place(slope.Position() + Vec3(0, 0.001f, 0), surface->Owner().Rotation());
        CopySurface(*surface, ground);
    }
}

}  // namespace pimlo

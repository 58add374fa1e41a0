// Cost of the player's car in each frame of a run.
#include <benchmark/benchmark.h>
#include "Content.h"
#include "Counts.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "core/events/EventDispatcher.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/signs/gates/SignGates.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "net/records/people/DUserMe.h"
#include "world/effects/GameFX.h"
#include "world/stage/StageSetting.h"
#include "world/track/TrackManager.h"

using namespace pimlo;
using engine::world;

namespace {

/// A car on a straight road. Near its end it is moved back to the start.
struct Run {
    // The order matters: the track manager gets the finished track, the car's Init() takes the
    // start sign from that manager, and the race starts once the car and the game are ready.
    Run() {
        OpenContent();
        G::ED = std::make_unique<EventDispatcher>();
        G::ME = std::make_shared<DUserMe>();
        G::ME->pet = std::make_shared<DPet>();
        G::ME->pet->mid = 1;
        // Points into this Run, so the destructor has to reset it.
        Game::gameRule = &rule;
        Game::heart = 6;
        engine::SceneObject& track = world.Create("_Track");
        track.Add<StageSetting>();
        for (int i = 0; i < length; ++i) {
            engine::SceneObject& block = world.Create("P_Road_01", &track);
            block.tag = "road";
            block.SetLayer(engine::Layers::Find("RoadAndCollider"));
            // The road runs towards negative z, one block per unit, from 0 to -299.
            block.SetPosition({0, -0.5f, -i});
            block.Add<engine::BoxCollider>();
        }
        world.Create("start", &track).Add<SignStart>();
        auto& game = world.Create("_GamePlayCore").Add<GameModeBase>();
        game.ctlFx = engine::Resources::Load<engine::Template>("Game/_GamePlayFX")->Instantiate().Get<GameFX>();
        game.mgrTrack = std::make_unique<TrackManager>(game);
        game.mgrTrack->Init(track);
        car = ResourceAssetService::CreateGameObject("carkit/car1/PU_GA_Car001")->Get<CarActor>();
        car->Init(game, *game.mgrTrack->StartSignTransform(), G::ME);
        game.isStageLoaded = Game::isReady = true;
        car->StartRace("", TYPE_GAME_MODE::adventure);
    }
    ~Run() {
        // Comes first, so that objects which use the dispatcher, the player or the rule while they
        // are removed still find them.
        world.Clear();
        G::ED = nullptr;
        G::ME = nullptr;
        Game::gameRule = nullptr;
    }
    void Frame() {
        if (world.frame % 80 == 0) car->JumpSingle();
        // Past z -295 the car is moved by 290, for example from -295.1 to -5.1. That is a whole
        // number of blocks, so it stands at the same spot of a block as before.
        if (car->Position().z < 5 - length) car->Owner().Move({0, 0, length - 10});
        world.Frame(1 / 60.f);
    }

    static constexpr int length = 300;
    GameRuleItemInfo rule{.hasActor = true, .usePet = true};
    CarActor* car;
};

/// Limit: 0.01 ms with driver, pet and dust, and no allocations.
void DriveTheCar(benchmark::State& state) {
    Run run;
    for (int i = 0; i < 300; ++i) run.Frame();
    // Built after the 300 frames of warming up, so that loading isn't counted. As the last local
    // variable it is also destroyed before `run`, which keeps the clearing of the world out of the
    // results.
    const Counts counts(state);
    for (auto _ : state) run.Frame();
}
BENCHMARK(DriveTheCar)->Unit(benchmark::kMicrosecond);

/// The same with a thousand obstacles beside the road.
void DriveAmong(benchmark::State& state, const char* obstacle) {
    Run run;
    for (int i = 0; i < 1000; ++i) {
        engine::SceneObject& object = *ResourceAssetService::CreateGameObject(obstacle);
        // Ten columns from x 3 to 21 and a hundred rows from z 0 to -297, along the whole road.
        // Number 57 stands at x 17 and z -15.
        object.SetPosition({3 + i % 10 * 2, 0, -i / 10 * 3});
        object.Get<Obstacle>()->LazyStart();
    }
    for (int i = 0; i < 300; ++i) run.Frame();
    const Counts counts(state);
    for (auto _ : state) run.Frame();
}
BENCHMARK_CAPTURE(DriveAmong, thorns, "GameKit/Obstacle/PO_T1_006_Spike")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(DriveAmong, wolves, "gamekit/game1/PO_T6_Wolf_C01")->Unit(benchmark::kMicrosecond);

}  // namespace

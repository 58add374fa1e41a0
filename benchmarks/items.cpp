// Cost per frame of 500 pickups and signs that nothing touches. Limit: 12 µs. Large stages have about half as many.
#include <benchmark/benchmark.h>
#include "Content.h"
#include "Counts.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"

using namespace pimlo;
using engine::world;

namespace {

void RestingPickupsAndSigns(benchmark::State& state) {
    OpenContent();
    G::ED = std::make_unique<EventDispatcher>();
    Game::isReady = true;
    const int count = int(state.range(0));
    for (int i = 0; i < count; ++i) {
        const char* name = i % 5 ? "GameKit/Items/PI_Coin" : "GameKit/Signs/P_Sign_02_TurnCW";
        ResourceAssetService::CreateGameObject(name)->SetPosition({i % 20, 0, i / 20});
    }
    for (int i = 0; i < 3; ++i) world.Frame(1 / 60.f);
    const Counts counts(state);
    for (auto _ : state) world.Frame(1 / 60.f);
    world.Clear();
    G::ED = nullptr;
    Game::isReady = false;
}
BENCHMARK(RestingPickupsAndSigns)->Arg(0)->Arg(500)->Unit(benchmark::kMicrosecond);

}  // namespace

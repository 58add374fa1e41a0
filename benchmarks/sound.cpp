// Cost of starting a sound.
#include <benchmark/benchmark.h>
#include "Content.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/sound/SoundManager.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"

namespace pimlo {
namespace {

/// Collects five coins in each frame: from the event to a playing sound source, and back to the pool when it ends.
void ACoinIsHeard(benchmark::State& state) {
    OpenContent();
    engine::Preferences::Open();
    G::ED = std::make_unique<EventDispatcher>();
    SoundManager::instance().Init(TYPE_SCENE::GameAdventure);
    G::DispatchEvent(EventCreator::CarInitEvent(nullptr));
    for (auto _ : state) {
        for (int i = 0; i < 5; ++i) G::DispatchEvent(EventCreator::HitCoinEvent({1, 2, 3}, TYPE_ITEM::coin));
        engine::world.Frame(1.f);
    }
    state.SetItemsProcessed(state.iterations() * 5);
    engine::world.Clear();
    G::ED.reset();
}
BENCHMARK(ACoinIsHeard);

}  // namespace
}  // namespace pimlo

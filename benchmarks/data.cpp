// Cost of object pools and of the table database.
#include <benchmark/benchmark.h>
#include <filesystem>
#include "Content.h"
#include "data/files/StreamingAssetService.h"
#include "data/pools/ObjectPool.h"
#include "data/tables/SQLiteManager.h"
#include "data/tables/TableCar.h"
#include "engine/files/Preferences.h"
#include "engine/ui/TextTable.h"

namespace pimlo {

namespace {

/// Opens the content, and forgets what earlier runs have written.
void OpenFiles() {
    // Has to come before OpenContent(), which opens this same folder for writing. A folder that
    // doesn't exist is no error.
    std::filesystem::remove_all(std::filesystem::temp_directory_path() / "pimlo-benchmark");
    OpenContent();
    engine::Preferences::Open();
    // The loader ignores the name it is asked for and returns the same table.
    engine::TextTable::SetLoader([](std::string_view) { return ReadRequiredAsset("l10n"); });
}

/// Limit: 5 µs.
void PooledCopyOutAndBack(benchmark::State& state) {
    OpenFiles();
    engine::Problems problems;
    // The template is written here, so the benchmark doesn't depend on a shipped one. Its path
    // "Test/Coin" comes from the folder line and the name below it.
    engine::Template::AddText("folder Test\nCoin\n    Model\n    Shadow\n", problems);
    const auto* const coin = engine::Resources::Load<engine::Template>("Test/Coin");
    ObjectPool::CreatePool(coin, 30);
    engine::SceneObject& track = engine::world.Create("Track");
    // The copy goes back before the next one is taken, so one copy at a time is out, however many
    // iterations run.
    for (auto _ : state) ObjectPool::Recycle(ObjectPool::Spawn(*coin, &track, {1, 2, 3}));
    engine::world.Clear();
}
BENCHMARK(PooledCopyOutAndBack);

/// Limit: 10 ms.
void OpenTheTablesAndReadAllCharacters(benchmark::State& state) {
    OpenFiles();
    SQLiteManager& manager = SQLiteManager::instance();
    for (auto _ : state) {
        // Connecting and disposing belong to the measured time. The manager is shared, so each
        // round closes what it has opened before the next one connects.
        manager.Connect("kiva7");
        engine::Rows& rows = manager.Read("Cars");
        while (rows.Read()) {
            RowCar car;
            car.Read(rows);
            benchmark::DoNotOptimize(car);
        }
        manager.Dispose();
    }
    engine::world.Clear();
}
BENCHMARK(OpenTheTablesAndReadAllCharacters)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace pimlo

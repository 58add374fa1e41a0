// Tracks: what a map costs to build.
#include "engine/scene/World.h"
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <filesystem>
#include "Counts.h"
#include "engine/files/Files.h"
#include "engine/template/Template.h"
#include "world/track/BuilderNormalTrack.h"
#include "world/track/BuilderUtil.h"

using namespace pimlo;
using engine::world;

namespace {

constexpr std::string_view templates = R"(
folder worldkit/world1
P_Road_01_C01 tag=road layer=RoadAndCollider
    + BoxCollider
    + BlockFaces looks=models/Road
folder WorldKit/BlockA
P_BlockA01 tag=map layer=RoadAndCollider
    + BoxCollider
    + BlockFaces looks=models/Land
folder GameKit/Items
PI_Coin tag=coin
    + SphereCollider trigger=1
    + ItemCoin
folder AreaKit/Trees
PF_NTree001
    + MeshRenderer
)";

/// A large stage: 5,000 records, as its plan would mix them.
std::string LargeMap() {
    std::string map = "0|Stage|0|1|||-1@1";
    for (int i = 0; i < 5000; i++) {
        const int x = i % 20, z = i / 20, kind = i * 7 % 20;
        if (kind < 12) {
            map += fmt::format("@a:{}|ah|{},0,{}|0|1|{}", i, x, z, "1359hp"[i % 6]);
        } else if (kind < 14) {
            map += fmt::format("@b:{}|lZ|{},0,{}|0|0|b", i, x, z);
        } else if (kind < 19) {
            map += fmt::format("@e:{}|7g|{}.25,0,{}.5|0,{},0", i, x, z, i % 360);
        } else {
            map += fmt::format("@f:{}|9g|{},0.4,{}|0", i, x, z);
        }
    }
    return map;
}

void BuildFiveThousandRecords(benchmark::State& state) {
    engine::Files::Open(std::filesystem::temp_directory_path() / "pimlo-benchmark",
                        std::filesystem::canonical("/proc/self/exe").parent_path() / "content");
    engine::Problems problems;
    engine::Template::AddText(templates, problems);
    const std::string map = LargeMap();
    const Counts counts(state);
    for (auto _ : state) {
        auto& builder = world.Create("builder").Add<BuilderNormalTrack>();
        builder.Build(BuilderUtil::ParseMapData(map), map, [](std::string) {});
        state.PauseTiming();
        world.Clear();
        state.ResumeTiming();
    }
}
BENCHMARK(BuildFiveThousandRecords)->Unit(benchmark::kMillisecond);

void ParseFiveThousandRecords(benchmark::State& state) {
    const std::string map = LargeMap();
    for (auto _ : state) benchmark::DoNotOptimize(BuilderUtil::ParseMapData(map));
}
BENCHMARK(ParseFiveThousandRecords)->Unit(benchmark::kMillisecond);

}  // namespace

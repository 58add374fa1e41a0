// Cost of building a track, and of finding what the camera sees of it in each frame.
#include "engine/scene/World.h"
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include "Content.h"
#include "Counts.h"
#include "engine/draw/Camera.h"
#include "engine/draw/frame/DrawList.h"
#include "engine/draw/frame/Visuals.h"
#include "engine/files/Files.h"
#include "world/track/builders/BuilderNormalTrack.h"
#include "world/track/builders/BuilderUtil.h"

using namespace pimlo;
using engine::Files;
using engine::world;

namespace {

/// The map text of a large stage: 5,000 records in the usual mixture.
std::string LargeMap() {
    std::string map = "0|Stage|0|1|||-1@1";
    for (int i = 0; i < 5000; i++) {
        // Fills rows of 20, up to z = 249. As 7 and 20 share no factor, each row has every kind
        // once: 12 records of a, two of b, five of e and one of f.
        const int x = i % 20, z = i / 20, kind = i * 7 % 20;
        if (kind < 12) {
            // The last field goes through six letters in turn: i = 3 gives "@a:3|ah|3,0,0|0|1|9".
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

// The builder is itself an object in the world, so world.Clear() removes it along with the track.
void Build(const std::string& map) {
    world.Create("builder").Add<BuilderNormalTrack>().Build(BuilderUtil::ParseMapData(map), map, [](const std::string&) {});
}

/// Limit: 30 ms.
void BuildFiveThousandRecords(benchmark::State& state) {
    OpenContent();
    // Made once, outside the loop; parsing it is part of Build() and is measured.
    const std::string map = LargeMap();
    const Counts counts(state);
    for (auto _ : state) {
        Build(map);
        // Clearing is not timed, but is needed so that each build starts in an empty world.
        state.PauseTiming();
        world.Clear();
        state.ResumeTiming();
    }
}
BENCHMARK(BuildFiveThousandRecords)->Unit(benchmark::kMillisecond);

/// The largest stage of the game, seen from its middle. Limit: 0.3 ms.
void CullAndListAStage(benchmark::State& state) {
    OpenContent();
    Build(Files::ReadShipped("stage/9").value());
    auto& camera = world.Create("camera").Add<engine::Camera>();
    camera.fieldOfView = 30;
    camera.Owner().SetEuler({42, 30, 0});
    // Steps back 21 from the point to look at, against the view direction. The angles have to be
    // set first, because Forward() depends on them.
    camera.Owner().SetPosition(engine::Vec3(20, 0, 31) - camera.Owner().Forward() * 21.f);
    for (int i = 0; i < 3; i++) world.Frame(0.02f);
    engine::DrawList list;
    std::vector<std::uint32_t> found;
    for (auto _ : state) {
        engine::visuals.Update();
        // Drops the results of the last round but keeps the memory, so later rounds need not
        // allocate it again.
        found.clear();
        engine::visuals.Find(engine::Frustum(camera.Projection() * camera.View()), false, found);
        // Marking and listing both work on what Find() has just put into found.
        engine::visuals.MarkSeen(found);
        list.Build(found, camera.Owner().Position(), camera.Owner().Forward());
        engine::visuals.TellChanges();
    }
    state.counters["seen"] = double(found.size());
    state.counters["runs"] = double(list.solid.size());
    world.Clear();
}
BENCHMARK(CullAndListAStage)->Unit(benchmark::kMicrosecond);

}  // namespace

/*
 * Measures the mean time that the logic of one frame takes in a race. Each iteration puts a lobby
 * with recorded runs into the shared state of G, then loads the race scene and lets an AutoPlayer
 * drive until the mode has ended or 10,000 frames were timed. Frames before the start are run but
 * not timed, and the world is cleared before the next race.
 */
#include <benchmark/benchmark.h>
#include <chrono>
#include "Content.h"
#include "app/House.h"
#include "app/autoplay/AutoPlayer.h"
#include "core/G.h"
#include "core/Game.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "modes/GameModeBase.h"
#include "net/records/runs/DRaceLobby.h"

using namespace pimlo;
using engine::world;

/// Sets up a race against recorded runs.
static void Invite(int opponents) {
    constexpr int track = 50001;
    G::stageId = track;
    G::LOBBY_RAC = std::make_shared<DRaceLobby>();
    G::LOBBY_RAC->stage = std::make_shared<DRaceStage>();
    G::LOBBY_RAC->stage->id = track;
    G::LOBBY_RAC->stage->type = TYPE_PVP::vs5;
    for (int i = 0; i < opponents; i++) {
        auto user = std::make_shared<DUserGhost>("");
        // With four opponents this reads ghosts/50001-0 to ghosts/50001-3. A missing run throws
        // here, so a race with fewer opponents is never measured.
        const std::string run = engine::Files::ReadShipped(engine::Format("ghosts/{0}-{1}", track, i)).value();
        user->UpdateByJson(engine::JsonValue::Object{{"uid", i}, {"name", "-"}, {"file", "-"}, {"time", 0}, {"ghost", "run@" + run}});
        G::LOBBY_RAC->stage->ghostUsers.push_back(user);
    }
}

/// Logic of a frame in a race; the argument is the number of opponents. Limit: with four, twice as much as alone.
static void RaceLogic(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    OpenContent();
    Upstairs::impl = std::make_unique<House>();
    for (auto _ : state) {
        Invite(int(state.range(0)));
        world.LoadScene("GameRace");
        AutoPlayer player;
        int frames = 0;
        Clock::duration spent{};
        for (const GameModeBase* race = nullptr; !(race && race->HasEnded()) && frames < 10'000;
             race = world.FindComponent<GameModeBase>()) {
            player.Play();
            const auto before = Clock::now();
            world.Frame(1 / 60.f);
            // Read after the frame, so the one in which the race starts already counts.
            if (!race || !race->isStarted) continue;
            spent += Clock::now() - before;
            frames++;
        }
        // An iteration is a whole race, but the reported time is that of one frame: 0.5 s over
        // 5,000 frames gives 100 µs.
        state.SetIterationTime(std::chrono::duration<double>(spent).count() / std::max(frames, 1));
        world.Clear();
    }
}
BENCHMARK(RaceLogic)->Arg(0)->Arg(4)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(15);

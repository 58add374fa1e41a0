/*
 * Simulates races on one track without drawing and stores the recorded runs as text files. Record
 * opens the game once, turns drawing off, and calls Drive for three habits with four car speeds.
 * Drive hands its inputs over in global state (Game::carInfo, G::stageId, the scripted clock), set
 * before the race scene loads, and takes the outcome from Game::result.
 */
#include "app/autoplay/GhostRuns.h"
#include <algorithm>
#include <filesystem>
#include <vector>
#include "app/House.h"
#include "app/autoplay/AutoPlayer.h"
#include "core/G.h"
#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Files.h"
#include "engine/platform/Clock.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "engine/text/Numbers.h"
#include "engine/text/Random.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "net/records/runs/DGameResult.h"

namespace pimlo {

using engine::world;

static constexpr std::int64_t SOME_DAY = 1'700'000'000;

struct Run {
    float time;
    std::string text;
};

/// Runs without a window, as fast as possible. Careful players take no short cuts.
static Run Drive(int track, int speed, AutoPlayer::Habit habit) {
    constexpr int longest = 240 * 60;  // frames
    AutoPlayer player;
    player.habit = habit;
    player.takesShortCuts = habit != AutoPlayer::Habit::careful;
    Game::carInfo = std::make_shared<engine::JsonValue>(engine::JsonValue::Object{{"spd", speed}});
    engine::Clock::Script(SOME_DAY + track, 0);  // races seed their random numbers by the clock
    engine::Random::Seed(std::uint64_t(track));
    G::stageId = track;
    G::LOBBY_RAC = nullptr;  // no opponents
    world.LoadScene("GameRace");
    const GameModeBase* race = nullptr;
    // The race is looked up again after each frame, so `race` is null in the first pass and needs
    // its check before HasEnded.
    for (int frame = 0; frame < longest && !(race && race->HasEnded()); frame++) {
        player.Play();
        world.Frame(1 / 60.f);
        race = world.FindComponent<GameModeBase>();
    }
    if (race && !race->isClear && race->ctlCar) {
        const engine::Vec3 at = race->ctlCar->Position();
        engine::Log::Info("Track {} at {}: no arrival, but {} {} {}", track, speed, at.x, at.y, at.z);
    }
    // Copied before the world is cleared. Without a result the text stays empty, and Record leaves
    // such a run out.
    Run run{Game::result ? Game::result->time : 0, Game::result ? Game::result->ghost : ""};
    world.Clear();
    return run;
}

bool GhostRuns::Record(const std::string& folderAndTrack) {
    const std::filesystem::path path = folderAndTrack;
    const int track = engine::ParseInt(path.filename().string()).value_or(0);
    std::filesystem::create_directories(path.parent_path());
    House::Open();
    engine::Renderer::isDrawing = false;
    bool isDriven = false;
    for (const auto habit : {AutoPlayer::Habit::careful, AutoPlayer::Habit::middling, AutoPlayer::Habit::reckless}) {
        std::vector<Run> runs;
        for (int speed = 58; speed <= 73; speed += 5) {  // new players' cars have 69
            Run run = Drive(track, speed, habit);
            if (!run.text.empty()) runs.push_back(std::move(run));
        }
        // Sorted by time, so that the index in the file name is the rank: the second fastest
        // middling run gets 10 * 1 + 1 = 11. Four speeds give ranks 0 to 3 at most, so the numbers
        // of two habits cannot collide.
        std::ranges::sort(runs, {}, &Run::time);
        isDriven = isDriven || !runs.empty();
        for (std::size_t i = 0; i < runs.size(); i++) {
            if (!engine::WriteFile(engine::Format("{0}-{1}", folderAndTrack, 10 * int(habit) + int(i)), runs[i].text)) return false;
        }
    }
    if (!isDriven) engine::Log::Error("The automatic player never finishes track {}", track);
    return isDriven;
}

}  // namespace pimlo

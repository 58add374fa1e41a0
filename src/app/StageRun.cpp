/*
 * Has the AutoPlayer play one stage in a scripted run and prints how it ended. Play() extends a
 * copy of the options, makes the startup lead to the stage and passes RunScript() a callback that
 * taps, waits for IsOver() and then quits. Its result says whether the stage came to an end; a
 * failed stage counts too.
 */
#include "app/StageRun.h"
#include <cstdio>
#include <filesystem>
#include "app/AutoPlayer.h"
#include "app/GameLoop.h"
#include "app/Options.h"
#include "core/Game.h"
#include "core/config/CDSettings.h"
#include "engine/draw/Picture.h"
#include "engine/platform/Application.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"
#include "modes/GameModeBase.h"
#include "net/records/runs/DGameResult.h"
#include "results/PanelResultBase.h"
#include "startup/scenes/ShortRoad.h"

namespace pimlo {

using engine::world;

static constexpr int LONGEST = 300;  // seconds

/// The panel of the result has opened: all has been reported.
static bool IsOver() {
    // A missing game, a game still going on, a missing panel and one still opening all mean "not
    // yet".
    auto* game = world.FindComponent<GameModeBase>();
    auto* panel = game && game->HasEnded() ? world.FindComponent<PanelResultBase>() : nullptr;
    return panel && panel->IsTweenCompleted();
}

static void Tell(int stage, bool isClear) {
    const DGameResult& result = *Game::result;
    std::puts(engine::Format("stage {0}: {1}, {2:0.0} s, {3} {4}, {5} {6}", stage, isClear ? "cleared" : "failed", result.time, result.coin,
                             result.coin == 1 ? "coin" : "coins", result.star, result.star == 1 ? "star" : "stars")
                  .c_str());
}

bool StageRun::Play(const Options& options) {
    Options script = options;
    script.end = options.end > 0 ? options.end : LONGEST;
    if (!options.stagePictures.empty()) {
        std::filesystem::create_directories(options.stagePictures);
        // Added behind the pictures that were asked for; second 7 becomes "007.png".
        for (int second = 1; second <= LONGEST; ++second) {
            script.pictures.push_back({double(second), engine::Format("{0}/{1:000}.png", options.stagePictures, second)});
        }
    }
    ShortRoad::wantedStage = options.stage;
    // Whatever leads to the title or to the lobby meanwhile leads back to the stage.
    SceneInfo& scenes = CDSettings::config().scenes;
    // `scenes` refers to the shared settings, so this change outlasts the run.
    scenes.title = scenes.lobby = "Scenes/ShortRoad";
    world.LoadScene("ShortRoad");
    AutoPlayer player;
    // 0 also means that no end has been seen, so the callback sets it only once. An end at 80 s
    // quits after 82.5 s.
    double end = 0;  // of the run; soon after, everything about it has been seen
    const auto pictures = GameLoop::RunScript(script, [&] {
        if (!options.noTaps) player.Play();
        if (!end && IsOver()) end = world.time;
        if (end && world.time > end + 2.5) engine::Application::Quit();
    });
    if (end) Tell(options.stage, world.FindComponent<GameModeBase>()->isClear);
    for (std::size_t i = 0; i < pictures.size(); i++) {
        // A run usually ends before the last planned second. Pictures without a width are skipped,
        // and the index still finds the right file name.
        if (pictures[i].width > 0) pictures[i].Save(script.pictures[i].file);
    }
    if (!end) std::puts(engine::Format("stage {0}: no end after {1} s", options.stage, script.end).c_str());
    return end > 0;
}

}  // namespace pimlo

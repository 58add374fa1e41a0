/*
 * Starts a stage, a crazy chapter or a race from the given options, lets the automatic player
 * drive it, and prints the outcome. Play gives ShortRoad a start function and loads its scene; the
 * server's reply then goes to EnterCrazy or EnterRace, and a failure to GiveUp, which sets the
 * shared isRefused flag. GameLoop::RunScript is given Script::BeforeFrame, which watches for the
 * end, prints a line, and then quits or asks for the replay. Afterwards Play derives its return
 * value from isRefused and Script::end.
 */
#include "app/autoplay/StageRun.h"
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <utility>
#include "app/GameLoop.h"
#include "app/Options.h"
#include "app/autoplay/AutoPlayer.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/config/CDSettings.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/platform/Application.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"
#include "modes/GameModeBase.h"
#include "modes/start/RunStart.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"
#include "results/PanelResultBase.h"
#include "startup/scenes/ShortRoad.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Format;
using engine::JsonValue;
using engine::world;

namespace {

constexpr int LONGEST = 300;  // seconds
constexpr const char* NO_BOOSTERS = "000";

bool isRefused = false;

// Error callback for the requests below and for ShortRoad. The flag lets Play tell a refusal from
// a run that merely took too long.
void GiveUp(TYPE_ERROR_MSG) {
    isRefused = true;
    engine::Application::Quit();
}

// ---- starting a run

void StartCrazy(int chapter) {
    DRequestParam rp;
    rp.Add("crazy", chapter);
    rp.Add("boost", NO_BOOSTERS);
    GSApi::impl->StartCrazyMode(rp, &EnterCrazy, &GiveUp);
}

void StartLeague() {
    DRequestParam rp;
    rp.Add("league", 1);
    rp.Add("boost", NO_BOOSTERS);
    GSApi::impl->StartRace5Mode(rp, &EnterRace, &GiveUp);
}

/// Accepts the first challenge in the list.
void StartDuel() {
    // Takes two requests: the id of the first message in the first reply becomes the `rtid` of the
    // second. Its parameters are built inside the callback because the id is known only then.
    GSApi::impl->PrepareRace2Mode(
        [](const JsonValue& reply) {
            DRequestParam rp;
            rp.Add("raceType", int(TYPE_PVP::revenge));
            rp.Add("rtid", reply["messages"][0]["id"].Text());
            rp.Add("boost", NO_BOOSTERS);
            GSApi::impl->StartRace2Mode(rp, &EnterRace, &GiveUp);
        },
        &GiveUp);
}

/// Replays the race that has just ended.
void StartReplay() {
    // Entry 0 of the records is taken, so this relies on the server listing the newest race first.
    GSApi::impl->GetRaceRecords(
        [](const JsonValue& reply) {
            DRequestParam rp;
            rp.Add("replayType", int(TYPE_PVP_REPLAY::vs5));
            rp.Add("rtid", reply["records"][0]["recorded"].Text());
            GSApi::impl->GetRaceReplay(rp, &EnterRaceReplay, &GiveUp);
        },
        &GiveUp);
}

// ---- result

/// Whether the result panel is open: by then everything has been reported to the server.
bool IsOver() {
    auto* game = world.FindComponent<GameModeBase>();
    // A missing game, a run still going on, a missing panel and a panel still moving all count as
    // not over, so BeforeFrame can ask at any time.
    auto* panel = game && game->HasEnded() ? world.FindComponent<PanelResultBase>() : nullptr;
    return panel && panel->IsTweenCompleted();
}

std::string Count(int number, const char* one, const char* many) { return Format("{0} {1}", number, number == 1 ? one : many); }

std::string NameOf(const Options& options) {
    return options.stage ? Format("stage {0}", options.stage) : options.crazy ? Format("crazy {0}", options.crazy) : options.race + " race";
}

std::string DescribeRun(const Options& options) {
    const DGameResult& result = *Game::result;
    const bool isClear = world.FindComponent<GameModeBase>()->isClear;
    const std::string coins = Count(result.coin, "coin", "coins");
    if (!options.race.empty()) {
        const int places = G::LOBBY_RAC->stage->ghostMax + 1;
        return Format("place {0} of {1}, {2:0.000} s, {3}", result.rank, places, result.time, isClear ? coins : "given up");
    }
    const std::string text = Format("{0}, {1:0.0} s, {2}", isClear ? "cleared" : "failed", result.time, coins);
    return options.stage ? text + Format(", {0} points, ", result.score()) + Count(result.star, "star", "stars") : text;
}

std::string DescribeReplay() {
    // A copy, so that sorting leaves the order in the lobby as it is. The index of the player in
    // it plus one is the place.
    auto racers = G::LOBBY_RAC->stage->ghostUsers;
    DRaceStage::SortByOutcome(racers);
    const auto mine = std::ranges::find(racers, G::ME->uid, [](const auto& racer) { return racer->uid; });
    if (mine == racers.end()) return "not among them";
    return Format("place {0} of {1}, {2:0.000} s", mine - racers.begin() + 1, racers.size(), (*mine)->time);
}

/// Plays a run and prints its result, then the same for its replay if that is wanted, and quits.
class Script {
public:
    explicit Script(const Options& options) : options(options) { player.habit = options.habit; }

    void BeforeFrame() {
        PopupControl::PassErrorPopups();
        if (!options.noTaps) player.Play();
        // The exchange reads the replay's flag and clears it in one go. Once `end` is set neither
        // source is asked again, so the result is printed once.
        if (!end && (isReplay ? std::exchange(G::openRaceReplay, false) : IsOver())) {
            end = world.time;
            std::puts(
                Format("{0}: {1}", isReplay ? "replay" : NameOf(options), isReplay ? DescribeReplay() : DescribeRun(options)).c_str());
        }
        const double afterwards = isReplay ? 0 : 2.5;  // seconds that the result stays; --end can make it longer
        // A run that ends at 40 s stays until 42.5 s, or until 60 s if the `end` option is 60.
        if (!end || world.time < std::max(end + afterwards, options.end)) return;
        if (isReplay || !options.replay || options.race.empty()) return engine::Application::Quit();
        isReplay = true;
        // Back to "has not ended", so that the replay gets an end of its own. If that does not
        // come, Play returns false although the run itself was printed.
        end = 0;
        StartReplay();
    }

    double end = 0;  // engine time at which the run has ended, 0 = it has not

private:
    const Options& options;
    AutoPlayer player;
    bool isReplay = false;
};

}  // namespace

bool StageRun::Play(const Options& options) {
    Options script = options;
    script.end = options.end > 0 ? options.end : LONGEST;
    if (!options.stagePictures.empty()) {
        std::filesystem::create_directories(options.stagePictures);
        for (int second = 1; second <= LONGEST; ++second) {
            script.pictures.push_back({double(second), Format("{0}/{1:000}.png", options.stagePictures, second)});
        }
    }
    ShortRoad::wantedStage = options.stage;
    ShortRoad::onRefused = &GiveUp;
    if (options.crazy) ShortRoad::start = [chapter = options.crazy] { StartCrazy(chapter); };
    // Comes after the check for crazy, so a race wins if both are given. A race name other than
    // "duel" starts the league.
    if (!options.race.empty()) ShortRoad::start = options.race == "duel" ? &StartDuel : &StartLeague;
    // Scene changes to the title or the lobby, for example after an error, lead back to the stage.
    SceneInfo& scenes = CDSettings::config().scenes;
    scenes.title = scenes.lobby = "Scenes/ShortRoad";
    world.LoadScene("ShortRoad");
    // Gets the original options, not `script`: there `end` is 300 by default, and BeforeFrame
    // would keep a finished run open until then.
    Script run(options);
    const auto pictures = GameLoop::RunScript(script, [&] { run.BeforeFrame(); });
    // Picture i belongs to request i, so both lists must keep the same order. Entries without a
    // width hold no image and are skipped.
    for (std::size_t i = 0; i < pictures.size(); i++) {
        if (pictures[i].width > 0) pictures[i].Save(script.pictures[i].file);
    }
    if (isRefused)
        std::puts(Format("{0}: the server refused to start it. This player may not have unlocked it yet.", NameOf(options)).c_str());
    else if (!run.end)
        std::puts(Format("{0}: not finished after {1} s", NameOf(options), script.end).c_str());
    return run.end > 0 && !isRefused;
}

}  // namespace pimlo

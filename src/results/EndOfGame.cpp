/*
 * Turns the outcome of a finished run into a request to the server, for adventure, crazy and race
 * games. Begin() shows the loading popup and adds the common values from Game::result and G::ME,
 * then the mode adds its own, and End() adds the action log. An adventure or crazy clear keeps the
 * reply in a static `response`, while lost stages and races hand it to callbacks. Game::result and
 * the lobby record of the mode must be set before a request is made.
 */
#include "results/EndOfGame.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "engine/text/Format.h"
#include "engine/text/Random.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/records/ReplyReader.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::JsonValue;

// ---- common parts of the reports

/// Opens the loading popup and returns the parameters that all reports begin with.
static DRequestParam Begin(int stageId) {
    PopupControl::ToggleMiniLoadingPopup(true);
    const DGameResult& result = *Game::result;
    DRequestParam rp;
    rp.Add("tx", Game::txData);
    rp.Add("pm", int(Game::gameMode));
    rp.Add("stage", stageId);
    // A missing car or pet is reported as 0, so the server gets the same set of parameters in
    // either case.
    rp.Add("car", G::ME->car ? G::ME->car->pid : 0);
    rp.Add("pet", G::ME->pet ? G::ME->pet->pid : 0);
    rp.Add("boost", Game::usedBoost);
    rp.Add("score", result.score());
    // Three decimals are always written, so 41.3 seconds is sent as "41.300".
    rp.Add("time", engine::Format("{0:0.000}", result.time));
    rp.Add("coin", result.coin);
    return rp;
}

static void AddRevives(DRequestParam& rp) {
    rp.Add("rvw", Game::result->reviveWatch);
    rp.Add("rvm", Game::result->reviveMoney);
}

static void End(DRequestParam& rp) {
    rp.Add("lc", Game::result->logCount);
    rp.form.Add("al", Game::result->actionLog);
}

// Makes the error handler for requests that have no other way to go on: whatever the error is, the
// popup closes and the given part of the lobby opens.
static auto BackTo(LobbySceneType part) {
    return [part](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        SceneChanger::ChangeIntoLobby(part);
    };
}

// ---- adventure

bool RequestAdventureClear::IsFinalStage() {
    // The last stage is found by multiplication, as stage ids run on through the chapters. With 3
    // chapters of 20 stages, it would be stage 60.
    return G::LOBBY_ADV->stage->id == G::LOBBY_ADV->chapterLimit * DAdventureLobby::STAGE_PER_CHAPTER;
}
// Compares with the last unlocked stage, so the answer changes as soon as the player's data moves
// on to the next one. A replay of an earlier stage gives false.
static bool IsClearedFirst() { return G::ME->lastUnlockStageID() == G::LOBBY_ADV->stage->id; }

bool RequestAdventureClear::IsNewStageOpen() { return !IsFinalStage() && IsClearedFirst(); }
bool RequestAdventureClear::IsNewAdvChapterOpen() {
    // A chapter opens only if the cleared stage is the last one of the chapter in
    // chapterIdBeforAdv. With 20 stages per chapter and a value of 2, that would be stage 40 and
    // no other.
    return IsNewStageOpen() && G::LOBBY_ADV->stage->id == G::ME->chapterIdBeforAdv * DAdventureLobby::STAGE_PER_CHAPTER;
}
bool RequestAdventureClear::IsFinalStageCleardFirst() { return IsFinalStage() && IsClearedFirst(); }

/// Reports the result, and tells the lobby what it has unlocked. That has to be computed before the report, but is valid only if the server
/// accepts it.
void RequestAdventureClear::Request() {
    const bool opensStage = IsNewStageOpen(), opensChapter = IsNewAdvChapterOpen(), endsGame = IsFinalStageCleardFirst();
    // Drops the reply of the previous run, so that a panel can't take it for the result of this
    // one.
    response = nullptr;
    DRequestParam rp = Begin(G::stageId);
    rp.Add("star", Game::result->star);
    rp.Add("mission", Game::result->mission);
    AddRevives(rp);
    End(rp);
    GSApi::impl->ReportAdventureModeResult(
        true, rp,
        [=](const JsonValue& reply) {
            PopupControl::ToggleMiniLoadingPopup(false);
            G::isNewAdvStageOpen = opensStage;
            G::isNewAdvChapterOpen = opensChapter;
            G::isFinalStageCleardFirst = endsGame;
            response = std::make_shared<JsonValue>(reply);
        },
        BackTo(LobbySceneType::Stage));
}

// The callback is kept in a static member, as the handlers below capture nothing. A second request
// before the reply would replace the callback of the first.
void RequestAdventureFail::RequestInfo(OnEnd end) {
    onEnd = std::move(end);
    DRequestParam rp = Begin(G::LOBBY_ADV->stage->id);
    AddRevives(rp);
    End(rp);
    GSApi::impl->ReportAdventureModeResult(
        false, rp,
        [](const JsonValue& reply) {
            ReplyReader in(reply);
            bool retry = false;
            int coin = 0;
            in.Need("stage");
            G::LOBBY_ADV->stage->UpdateByJson(reply["stage"]);
            in.Read("retry", retry);
            in.Read("coin", coin);
            // The check follows all reads, so one test covers them. After a failure, neither the
            // popup is closed here nor onEnd called.
            if (ReplyReader::HasFailed()) return;
            PopupControl::ToggleMiniLoadingPopup(false);
            if (onEnd) onEnd(true, retry, coin, &reply);
        },
        [](TYPE_ERROR_MSG) {
            PopupControl::ToggleMiniLoadingPopup(false);
            if (onEnd) onEnd(false, false, 0, nullptr);
        });
}

// ---- crazy

static DRequestParam DescribeCrazy() {
    // Begin() opens the popup, so building this description already has a visible effect. Call it
    // only when the report is sent right after.
    DRequestParam rp = Begin(G::LOBBY_CRA->stage->id);
    rp.Add("crazy", G::LOBBY_CRA->id);
    AddRevives(rp);
    End(rp);
    return rp;
}

void RequestCrazyClear::RequestInfo() {
    response = nullptr;
    GSApi::impl->ReportCrazyModeResult(
        true, DescribeCrazy(),
        [](const JsonValue& reply) {
            ReplyReader(reply).Need("stage");
            G::LOBBY_CRA->UpdateByJson(reply["stage"]);
            // `response` stays null if the reply could not be read, and the popup is left open.
            if (ReplyReader::HasFailed()) return;
            PopupControl::ToggleMiniLoadingPopup(false);
            response = std::make_shared<JsonValue>(reply);
        },
        BackTo(LobbySceneType::Crazy));
}

void CrazyFailInfoRequest::Request(std::function<void(const JsonValue&)> onSuccess) {
    GSApi::impl->ReportCrazyModeResult(false, DescribeCrazy(), std::move(onSuccess), BackTo(LobbySceneType::Crazy));
}

// ---- races

/// Returns the racers by place, separated by "|", each as "uid,finished,seconds,recorded run". The player is inserted at their own place.
static std::string WriteRanks(const std::vector<std::shared_ptr<DUserGhost>>& opponents) {
    std::string ranks;
    std::size_t next = 0;
    // Runs over places, not opponents, and takes the next opponent wherever the player isn't. With
    // four opponents and rank 2, the order is opponent 0, the player, then opponents 1 to 3. The
    // opponents must therefore be in the order of their places already, and the rank must lie
    // within the range of the loop for the player to be listed.
    for (int place = 1; place <= std::min(6, G::LOBBY_RAC->stage->ghostMax + 1); place++) {
        std::string entry;
        if (place == Game::result->rank) {
            entry = engine::Format("{0},{1},{2:0.000},{3}", G::ME->uid, 1, Game::result->time, "-");
        } else if (next < opponents.size()) {
            const DUserGhost& other = *opponents[next++];
            entry = engine::Format("{0},{1},{2:0.000},{3}", other.uid, other.finished ? 1 : 0, other.time, other.filename);
        }
        // Places without a racer add nothing, not even a separator. With ghostMax 5 but only four
        // opponents, the sixth place is skipped.
        if (!entry.empty()) ranks += (ranks.empty() ? "" : "|") + entry;
    }
    return ranks;
}

static void EndRace(DRequestParam& rp, const std::string& ranks) {
    rp.Add("rank", Game::result->rank);
    rp.Add("ranks", ranks);
    if (!Game::result->ghost.empty()) {
        std::string name;
        // The string has 26 letters and 10 digits, so the valid indices are 0 to 35.
        for (int i = 0; i < 6; i++) name += "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789"[engine::Random::Range(0, 36)];
        rp.form.AddFile("ghost", Game::result->ghost, name + ".txt", "text/plain");
    }
    End(rp);
}

std::string RequestRace2Clear::GetRankResult() {
    // This is a copy, so sorting leaves the order in the stage's own list alone.
    auto opponents = G::LOBBY_RAC->stage->ghostUsers;
    DRaceStage::SortByOutcome(opponents);
    return WriteRanks(opponents);
}
// Takes the list as it is, without sorting, and so relies on ghostUsers being ordered by place.
std::string RequestRace5Clear::GetRankResult_race5() { return WriteRanks(G::LOBBY_RAC->stage->ghostUsers); }

void RequestRace2Clear::Request(std::function<void(const JsonValue&)> onSuccess, std::function<void(TYPE_ERROR_MSG)> onError) {
    DRequestParam rp = Begin(G::LOBBY_RAC->stage->id);
    rp.Add("raceType", int(G::LOBBY_RAC->stage->type));
    if (!G::LOBBY_RAC->stage->rtid.empty()) rp.Add("rtid", G::LOBBY_RAC->stage->rtid);
    // The ranks are written from the stage's list of opponents, so this has to happen before that
    // list is changed by a reply.
    EndRace(rp, GetRankResult());
    GSApi::impl->ReportRace2ModeResult(rp, std::move(onSuccess), std::move(onError));
}

void RequestRace5Clear::Request(std::function<void(const JsonValue&)> onSuccess, std::function<void(TYPE_ERROR_MSG)> onError) {
    DRequestParam rp = Begin(G::LOBBY_RAC->stage->id);
    rp.Add("league", G::LOBBY_RAC->stage->leagueId);
    EndRace(rp, GetRankResult_race5());
    GSApi::impl->ReportRace5ModeResult(rp, std::move(onSuccess), std::move(onError));
}

}  // namespace pimlo

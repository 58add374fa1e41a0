/*
 * Turns server replies into games. Each Enter function lets a lobby record parse its part of the
 * reply, takes map and heart from the stage found there, passes them with the whole reply to
 * Game::InitData() and changes the scene through GoTo(). A failure that ReplyReader has recorded
 * stops this before the scene changes. Races and their replays share TakeRace().
 */
#include "modes/start/RunStart.h"
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "data/storage/UserStorage.h"
#include "net/records/ReplyReader.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/Ask.h"
#include "ui/BasePanel.h"

namespace pimlo {

using engine::JsonValue;

static void GoTo(TYPE_GAME_MODE mode) {
    Upstairs::impl->ToggleMiniLoading(false);
    // Set before the scene change, because SceneGameLoading chooses the game scene by it.
    Game::gameMode = mode;
    SceneChanger::ChangeToGameLoading();
}

void EnterCrazy(const JsonValue& reply) {
    if (!G::LOBBY_CRA) G::LOBBY_CRA = std::make_shared<DCrazyLobby>();
    ReplyReader(reply).Need("stage");
    G::LOBBY_CRA->UpdateByJson(reply["stage"]);
    const DCrazyStage* stage = G::LOBBY_CRA->stage.get();
    if (!stage || !stage->map) return ReplyReader::Fail("map");
    Game::InitData(stage->map, stage->heart, reply);
    if (!ReplyReader::HasFailed()) GoTo(TYPE_GAME_MODE::crazy);
}

/// Reads the race from a reply. Returns false if it cannot be started.
static bool TakeRace(const JsonValue& reply) {
    if (!G::LOBBY_RAC) G::LOBBY_RAC = std::make_shared<DRaceLobby>();
    ReplyReader(reply).Need("rac");
    G::LOBBY_RAC->UpdateByJson(reply["rac"]);
    const DRaceStage* race = G::LOBBY_RAC->stage.get();
    if (!race || !race->map) return ReplyReader::Fail("map"), false;
    Game::InitData(race->map, race->heart, reply);
    return !ReplyReader::HasFailed();
}

void EnterRace(const JsonValue& reply) {
    if (!TakeRace(reply)) return;
    // ApplyLeague() in ChapterInfoRequest.cpp announces new leagues and rewards only if this is
    // set.
    UserStorage::Game::leaguePlay = true;
    G::ME->rankPointBeforeRace = G::ME->racScore;
    GoTo(TYPE_GAME_MODE::race);
}

void WatchRace(BasePanel& panel, TYPE_PVP_REPLAY type, const std::string& id) {
    DRequestParam rp;
    rp.Add("replayType", int(type));
    rp.Add("rtid", id);
    auto [onEnd, onError] = AnswersTo(&panel, nullptr, &BasePanel::Close);
    // If the panel no longer exists when the reply arrives, self is empty and no replay starts.
    const auto onReply = [self = engine::Ref(&panel), onEnd = std::move(onEnd)](const JsonValue& reply) {
        onEnd(reply);
        if (self) EnterRaceReplay(reply);
    };
    GSApi::impl->GetRaceReplay(rp, onReply, std::move(onError));
}

void EnterRaceReplay(const JsonValue& reply) {
    if (!TakeRace(reply)) return;
    G::ctsParticleType = CTSType::Simulation;  // particles have to follow the playback speed, which the viewer can change
    GoTo(TYPE_GAME_MODE::raceReplay);
}

}  // namespace pimlo

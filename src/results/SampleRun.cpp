/*
 * Builds records and replies by hand, so that result panels can be shown without a game or a
 * server. Each function first calls Finish() for the player and the result, then creates the lobby
 * of its mode, and returns what the server would have sent. The records are global, so a later
 * sample replaces the result and the lobby of its mode, but keeps the player.
 */
#include "results/SampleRun.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/services/AdService.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"

namespace pimlo {

using engine::JsonValue;

static JsonValue Reward(TYPE_REWARD type, int amount) { return JsonValue::Object{{"rt", int(type)}, {"rp", 0}, {"ra", amount}}; }

/// Creates the player's data, which is missing when a panel is shown on its own.
static void SignIn() {
    // Fills only what is missing, so a player that is already there keeps their name, car and pet.
    if (!G::ME) G::ME = std::make_shared<DUserMe>();
    if (G::ME->name.empty()) G::ME->name = "Momo";
    if (!G::ME->car) G::ME->SetCar(std::make_shared<DCar>(1, true));
    if (!G::ME->pet) G::ME->SetPet(std::make_shared<DPet>(1, true));
    G::ME->carMid = G::ME->car->mid;
    G::ME->petMid = G::ME->pet->mid;
}

static void Finish(int score, int coin) {
    SignIn();
    AdService::impl->StartPrecaching();
    Game::result = std::make_shared<DGameResult>();
    // The total is the given score plus 420 and 300. For the adventure sample, that is 2340 + 420
    // + 300 = 3060, just above the highest value in its starMission.
    Game::result->Init(std::make_shared<FinalGameScore>(FinalGameScore{score, 420, 300}), 41.3f, coin, 3);
}

JsonValue SampleRun::Adventure() {
    Finish(2340, 63);
    G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->openedChapterId = 1;
    G::LOBBY_ADV->InitStage(3);
    G::LOBBY_ADV->stage->starMission = {1000, 2000, 3000};
    Game::isFirstPlay = true;
    return JsonValue::Object{
        {"rewardGame", JsonValue::List{Reward(TYPE_REWARD::coin, 90)}},
        {"rewardMission", JsonValue::List{Reward(TYPE_REWARD::cube, 5)}},
        {"lucky", JsonValue::List{Reward(TYPE_REWARD::coin, 90)}},
    };
}

JsonValue SampleRun::AdventureFail() {
    // Called for the records it sets; its reply is dropped, as a lost stage has a different one.
    Adventure();
    return JsonValue::Object{{"lucky", JsonValue::List{Reward(TYPE_REWARD::coin, 50), Reward(TYPE_REWARD::booster1, 1)}}};
}

JsonValue SampleRun::Crazy() {
    Finish(0, 34);
    G::LOBBY_CRA = std::make_shared<DCrazyLobby>();
    G::LOBBY_CRA->stage = std::make_shared<DCrazyStage>(4);
    G::LOBBY_CRA->stageLimit = 10;
    G::LOBBY_CRA->stageToClear = 3;
    return JsonValue::Object{{"coin", 34}, {"rewardGame", JsonValue::List{Reward(TYPE_REWARD::coin, 100)}}};
}

JsonValue SampleRun::CrazyFail() {
    // Reuses the lobby and the result of the won game, so only the reply differs.
    Crazy();
    return JsonValue::Object{{"coin", 12}, {"rewardGame", JsonValue::List{Reward(TYPE_REWARD::coin, 50)}}};
}

JsonValue SampleRun::Race(TYPE_PVP type, int rank) {
    static constexpr const char* names[]{"Lili", "Bruno", "Yuna", "Pip"};
    const bool isDuel = type != TYPE_PVP::vs5;
    // Must come first, as the rank and the times of the opponents below are based on the new
    // Game::result.
    Finish(0, 28);
    Game::result->rank = rank;
    G::ME->rankPointBeforeRace = 120;
    G::ME->racScore = 155;
    G::LOBBY_RAC = std::make_shared<DRaceLobby>();
    G::LOBBY_RAC->stage = std::make_shared<DRaceStage>();
    G::LOBBY_RAC->stage->type = type;
    for (int i = 0; i < (isDuel ? 1 : 4); i++) {
        const auto ghost = std::make_shared<DUserGhost>(std::to_string(100 + i));
        ghost->name = names[i];
        ghost->carMid = ghost->petMid = i + 2;
        // Places the opponents around the player's 41.3 seconds so that the rank comes out right.
        // For rank 3 of five, they finish at 38.7, 40.4, 42.1 and 43.8, two before the player and
        // two after. The times rise with `i`, so the list is in order of place.
        ghost->SetFinish(Game::result->time + 0.8f + float(i + 1 - rank) * 1.7f);
        G::LOBBY_RAC->stage->ghostUsers.push_back(ghost);
    }
    const JsonValue gift = Reward(TYPE_REWARD::booster2, 1), coins = Reward(TYPE_REWARD::coin, 50);
    return JsonValue::Object{
        {"coin", 88}, {"rankO", 24}, {"rankN", 19}, {"rewardGame", JsonValue::List{gift}}, {"lucky", JsonValue::List{coins, gift}}};
}

}  // namespace pimlo

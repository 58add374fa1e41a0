#include "results/SampleRun.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/services/AdService.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DGameResult.h"

namespace pimlo {

using engine::JsonValue;

static JsonValue Reward(TYPE_REWARD type, int amount) { return JsonValue::Object{{"rt", int(type)}, {"rp", 0}, {"ra", amount}}; }

static void Finish(int score, int coin) {
    AdService::impl->StartPrecaching();
    if (!G::ME) {
        G::ME = std::make_shared<DUserMe>();
        G::ME->name = "Momo";
        G::ME->SetCar(std::make_shared<DCar>(1, true));
        G::ME->SetPet(std::make_shared<DPet>(1, true));
    }
    Game::result = std::make_shared<DGameResult>();
    Game::result->Init(std::make_shared<FinalGameScore>(FinalGameScore{score, 420, 300}), 41.3f, coin, 3);
}

JsonValue SampleRun::Adventure() {
    Finish(2340, 63);
    G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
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
    Adventure();
    return JsonValue::Object{{"lucky", JsonValue::List{Reward(TYPE_REWARD::coin, 50), Reward(TYPE_REWARD::booster1, 1)}}};
}

}  // namespace pimlo

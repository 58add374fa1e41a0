#include "core/Game.h"
#include "engine/text/Json.h"
#include "engine/text/Random.h"
#include "net/records/DFieldItem.h"
#include "net/records/DGameResult.h"
#include "net/records/DScore.h"
#include "net/records/ReplyReader.h"

// The part of the current-game record that knows what its records hold.
namespace pimlo {

using engine::JsonValue;

/// None, and a line in the log, when a number is missing or none.
static std::shared_ptr<DScore> ReadScore(const JsonValue& row) {
    ReplyReader in(row);
    DScore score;
    in.Need("id", score.type);
    in.Need("sa", score.score);
    return ReplyReader::HasFailed() ? nullptr : std::make_shared<DScore>(score);
}

static std::shared_ptr<DFieldItem> ReadFieldItem(const JsonValue& row) {
    ReplyReader in(row);
    DFieldItem item;
    in.Need("id", item.type);
    in.Need("r", item.ratio);
    in.Need("d", item.duration);
    return ReplyReader::HasFailed() ? nullptr : std::make_shared<DFieldItem>(item);
}

static void ReadFieldItems(const JsonValue& list) {
    Game::fieldItems.clear();
    Game::fieldItemRatios.clear();
    Game::fieldItemRatioMax = 0;
    for (const JsonValue& row : list.Items()) {
        std::shared_ptr<DFieldItem> item = ReadFieldItem(row);
        if (!item) continue;
        Game::fieldItemRatios.push_back(item->ratio);
        Game::fieldItemRatioMax += item->ratio;
        Game::fieldItems.push_back(std::move(item));
    }
    if (!Game::fieldItemRatios.empty()) Game::fieldItemRatios.pop_back();
}

void Game::InitData(std::shared_ptr<DMap> newMap, int newHeart, const JsonValue& reply) {
    map = std::move(newMap);
    heart = newHeart;
    if (reply["car"].IsObject()) {
        carInfo = std::make_shared<JsonValue>(reply["car"]);
        useBooster1 = reply["car"]["ub1"].Text() == "1";
        useBooster2 = reply["car"]["ub2"].Text() == "1";
        useBooster3 = reply["car"]["ub3"].Text() == "1";
    }
    if (reply["pet"].IsObject()) petInfo = std::make_shared<JsonValue>(reply["pet"]);
    if (reply.Has("boost")) usedBoost = reply["boost"].Text();
    if (reply["ss"].IsList()) {
        scores.clear();
        for (const JsonValue& row : reply["ss"].Items()) {
            if (std::shared_ptr<DScore> score = ReadScore(row)) scores[score->type] = score;
        }
    }
    if (reply["fs"].IsList()) ReadFieldItems(reply["fs"]);
    if (reply.Has("tx")) txData = reply["tx"].Text();
    result = std::make_shared<DGameResult>();
}

TYPE_ITEM Game::GetRandomFieldItem() {
    if (fieldItems.empty()) return TYPE_ITEM::none;
    int draw = engine::Random::Between(0, fieldItemRatioMax);
    for (std::size_t i = 0; i < fieldItemRatios.size(); ++i) {
        if (draw < fieldItemRatios[i]) return fieldItems[i]->type;
        draw -= fieldItemRatios[i];
    }
    return fieldItems.back()->type;
}

}  // namespace pimlo

/*
 * Fills the current-game record from the server's reply at the start of a game, and draws random
 * field items by weight. ReadFieldItems and GetRandomFieldItem share the ratio list, in which the
 * last item has no entry.
 */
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

static void ReadFieldItems(const JsonValue::List& rows) {
    Game::fieldItems.clear();
    Game::fieldItemRatios.clear();
    Game::fieldItemRatioMax = 0;
    for (const JsonValue& row : rows) {
        Game::fieldItems.push_back(std::make_shared<DFieldItem>(DFieldItem::Read(row)));
        Game::fieldItemRatios.push_back(Game::fieldItems.back()->ratio);
        Game::fieldItemRatioMax += Game::fieldItems.back()->ratio;
    }
    // The last item needs no ratio: the draw falls through to it. Its share is still part of
    // fieldItemRatioMax.
    if (!Game::fieldItemRatios.empty()) Game::fieldItemRatios.pop_back();
}

void Game::InitData(std::shared_ptr<DMap> newMap, int newHeart, const JsonValue& reply) {
    ReplyReader in(reply);
    map = std::move(newMap);
    heart = newHeart;
    // Without a car in the reply, the car and its booster flags keep their earlier values.
    if (reply["car"].IsObject()) {
        carInfo = std::make_shared<JsonValue>(reply["car"]);
        useBooster1 = reply["car"]["ub1"].Text() == "1";
        useBooster2 = reply["car"]["ub2"].Text() == "1";
        useBooster3 = reply["car"]["ub3"].Text() == "1";
    }
    if (reply["pet"].IsObject()) petInfo = std::make_shared<JsonValue>(reply["pet"]);
    in.Read("boost", usedBoost);
    if (in.Has("ss")) {
        scores.clear();
        for (const JsonValue& row : in.Items("ss")) {
            const DScore score = DScore::Read(row);
            // A later row of the same type replaces the earlier one.
            scores[score.type] = std::make_shared<DScore>(score);
        }
    }
    if (in.Has("fs")) ReadFieldItems(in.Items("fs"));
    in.Read("tx", txData);
    result = std::make_shared<DGameResult>();
}

TYPE_ITEM Game::GetRandomFieldItem() {
    if (fieldItems.empty()) return TYPE_ITEM::none;
    int draw = engine::Random::Between(0, fieldItemRatioMax);
    for (std::size_t i = 0; i < fieldItemRatios.size(); ++i) {
        if (draw < fieldItemRatios[i]) return fieldItems[i]->type;
        // With ratios 50, 30 and 20, a draw of 60 becomes 10 and hits the second item. A draw of
        // 85 becomes 35, then 5, and ends at the last.
        draw -= fieldItemRatios[i];
    }
    return fieldItems.back()->type;
}

}  // namespace pimlo

/*
 * Fills the static state of Game from a server reply and draws random field items from it.
 * InitData() hands the score and item tables to ReadScores() and ReadFieldItems(), which turn rows
 * of text numbers into records through ReadRow(). GetRandomFieldItem() depends on the weights and
 * the sum that ReadFieldItems() leaves behind.
 */
#include <algorithm>
#include <array>
#include <limits>
#include <optional>
#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/text/Json.h"
#include "engine/text/Numbers.h"
#include "engine/text/Random.h"
#include "net/records/ReplyReader.h"
#include "net/records/runs/DFieldItem.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DScore.h"

// The functions of class Game that need record types of net/records, which core must not include.
namespace pimlo {

using engine::JsonValue;

/// Returns nothing and logs an error if one of the numbers is missing. The game is playable without the row.
template <std::size_t N>
static std::optional<std::array<int, N>> ReadRow(const JsonValue& row, const char* const (&keys)[N]) {
    std::array<int, N> numbers;
    for (std::size_t i = 0; i < N; ++i) {
        const std::optional<int> number = engine::ParseInt(row[keys[i]].Text());
        if (!number) {
            engine::Log::Error("Left out for its \"{}\": {}", keys[i], row.Write());
            return std::nullopt;
        }
        numbers[i] = *number;
    }
    return numbers;
}

static void ReadScores(const JsonValue& rows) {
    Game::scores.clear();
    for (const JsonValue& row : rows.Items()) {
        if (const auto read = ReadRow(row, {"id", "sa"})) {
            const auto [id, points] = *read;
            // A later row with the same id replaces the earlier one.
            Game::scores[TYPE_SCORE(id)] = std::make_shared<DScore>(DScore{TYPE_SCORE(id), points});
        }
    }
}

static void ReadFieldItems(const JsonValue& rows) {
    Game::fieldItems.clear();
    Game::fieldItemRatios.clear();
    Game::fieldItemRatioMax = 0;
    for (const JsonValue& row : rows.Items()) {
        if (const auto read = ReadRow(row, {"id", "r", "d"})) {
            const auto [id, weight, seconds] = *read;
            // If 2147483000 is already summed, 647 is left, and a weight of 1000 is cut to 647. A
            // negative weight counts as 0.
            const int room = std::numeric_limits<int>::max() - Game::fieldItemRatioMax;  // keeps the sum from overflowing
            Game::fieldItems.push_back(std::make_shared<DFieldItem>(DFieldItem{TYPE_ITEM(id), std::clamp(weight, 0, room), seconds}));
            Game::fieldItemRatios.push_back(Game::fieldItems.back()->ratio);
            Game::fieldItemRatioMax += Game::fieldItems.back()->ratio;
        }
    }
    // The last weight is not needed, because a draw that passes all others ends at the last item.
    // The sum still includes it.
    if (!Game::fieldItemRatios.empty()) Game::fieldItemRatios.pop_back();
}

void Game::InitData(std::shared_ptr<DMap> newMap, int newHeart, const JsonValue& reply) {
    ReplyReader in(reply);
    map = std::move(newMap);
    heart = newHeart;
    if (reply["car"].IsObject()) {
        carInfo = std::make_shared<JsonValue>(reply["car"]);
        useBooster1 = reply["car"]["ub1"].Text() == "1";
        useBooster2 = reply["car"]["ub2"].Text() == "1";
        useBooster3 = reply["car"]["ub3"].Text() == "1";
    }
    if (reply["pet"].IsObject()) petInfo = std::make_shared<JsonValue>(reply["pet"]);
    in.Read("boost", usedBoost);
    if (in.Has("ss")) ReadScores(reply["ss"]);
    if (in.Has("fs")) ReadFieldItems(reply["fs"]);
    in.Read("tx", txData);
    result = std::make_shared<DGameResult>();
}

TYPE_ITEM Game::GetRandomFieldItem() {
    if (fieldItems.empty()) return TYPE_ITEM::none;
    // Weights of 50, 30 and 20 are kept as 50 and 30 with a sum of 100. A draw of 65 is not below
    // 50 and becomes 15, which is below 30: second item. A draw of 85 becomes 35, then 5, and ends
    // at the last item.
    int draw = engine::Random::Between(0, fieldItemRatioMax);
    for (std::size_t i = 0; i < fieldItemRatios.size(); ++i) {
        if (draw < fieldItemRatios[i]) return fieldItems[i]->type;
        draw -= fieldItemRatios[i];
    }
    return fieldItems.back()->type;
}

}  // namespace pimlo

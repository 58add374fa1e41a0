/*
 * Loads the game's tables from a database file into maps and vectors, all within the Tables
 * constructor. Read runs one query and passes each row to a callback that fills a container;
 * ReadUnits does this for cars and pets alike, whose table names differ only in their prefix. A
 * query that fails is logged and adds nothing, and the queries after it still run.
 */
#include "localserver/rules/Tables.h"
#include <algorithm>
#include "engine/base/Log.h"
#include "engine/files/Database.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo::server {

namespace {

template <class Take>
void Read(engine::Database& database, const std::string& query, Take take) {
    auto rows = database.Query(query);
    if (!rows) engine::Log::Error("The local server cannot read the game's tables: {}", database.Error());
    while (rows && rows->Read()) take(*rows);
}

/// The last number of a text with arguments: "@QUEST_1|5,000", "@RACE_TOP_10|4~10".
int LastNumber(const std::string& text) {
    // Takes what follows the last "|", then what follows the last "~" in that, so "4~10" gives
    // "10". The commas must go before parsing, as in "5,000"; what cannot be parsed gives 0.
    std::string digits(engine::Split(engine::Split(text, "|").back(), "~").back());
    std::erase(digits, ',');
    return engine::ParseInt(digits).value_or(0);
}

// Needs type, param and amount in adjacent columns. The amount is passed before the param, hence
// the swapped offsets.
Gift ReadGift(const engine::Rows& row, int column) {
    return {TYPE_REWARD(row.GetInt32(column)), row.GetInt32(column + 2), row.GetInt32(column + 1)};
}

Tables::Units ReadUnits(engine::Database& database, const std::string& kind) {
    Tables::Units units;
    const std::string drawn = "SELECT pid FROM " + kind + "Cards JOIN " + kind + "s USING (pid) WHERE is_reward = 0 ORDER BY pid";
    Read(database, drawn, [&](auto& row) { units.drawn.push_back(row.GetInt32(0)); });
    Read(database, "SELECT group_id, cond FROM " + kind + "Collections",
         [&](auto& row) { units.collections[row.GetInt32(0)].needed = row.GetInt32(1); });
    Read(database, "SELECT group_id, pid, is_reward, desc_short FROM " + kind + "s ORDER BY pid", [&](auto& row) {
        // Creates the collection if the query above had no row for it; `needed` then stays 0.
        Tables::Units::Collection& collection = units.collections[row.GetInt32(0)];
        if (row.GetInt32(2))
            collection.prize = row.GetInt32(1);
        else
            collection.members.push_back(row.GetInt32(1));
        units.units[row.GetInt32(1)] = {row.GetInt32(0), row.GetString(3)};
    });
    Read(database, "SELECT group_id, level, desc1, show1, desc2, show2 FROM " + kind + "CollectionSkills", [&](auto& row) {
        // Each text is followed by its show flag: desc1 in column 2 is kept only if column 3 is
        // not 0.
        for (int column : {2, 4}) {
            if (row.GetInt32(column + 1)) units.teams[{row.GetInt32(0), row.GetInt32(1)}].push_back(row.GetString(column));
        }
    });
    return units;
}

}  // namespace

Tables::Tables(const std::string& contentFolder) {
    engine::Database database;
    if (!database.Open(contentFolder + "/kiva7")) {
        engine::Log::Error("The local server finds no tables in {}", contentFolder);
        return;
    }
    Read(database, "SELECT id, clear_rt, chapter_no, stage_no FROM Stages", [&](auto& row) {
        if (row.GetInt32(1)) stageGifts[row.GetInt32(0)] = TYPE_REWARD(row.GetInt32(1));
        chapters = std::max(chapters, row.GetInt32(2));
        // LastStage() multiplies both maxima, so 20 chapters of at most 15 stages give 300, even
        // if one is shorter.
        stagesPerChapter = std::max(stagesPerChapter, row.GetInt32(3));
    });
    cars = ReadUnits(database, "Car");
    pets = ReadUnits(database, "Pet");
    Read(database, "SELECT id, up FROM CrazyChapters", [&](auto& row) { crazyStars[row.GetInt32(0)] = row.GetInt32(1); });
    Read(database, "SELECT id, quest_type, name, reward_type, reward_param, reward_amount FROM Quests ORDER BY id", [&](auto& row) {
        quests.push_back({row.GetInt32(0), row.GetInt32(1), LastNumber(row.GetString(2)), ReadGift(row, 3)});
    });
    Read(database, "SELECT id, name, reward_type, reward_param, reward_amount FROM RaceRewards ORDER BY id", [&](auto& row) {
        const std::string name = row.GetString(1);
        // Two parts, as in "@RACE_TOP_10|4~10", mean ranks; a further "|" marks a percentage.
        racePrizes.push_back({row.GetInt32(0), LastNumber(name), engine::Split(name, "|").size() > 2, ReadGift(row, 2)});
    });
}

}  // namespace pimlo::server

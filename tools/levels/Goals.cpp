/*
 * Builds a JSON object from the rows of the Stages table, keyed by the stage's id as written
 * there. The mission comes from the row's own text, while star scores and the thing to take home
 * come from the plan with the same id. A stage without a plan still gets its hearts and mission.
 * Bad missions and surplus finds are reported, and the remaining stages are still built.
 */
#include "levels/Goals.h"
#include <algorithm>
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "shared/Problems.h"
#include "tables/RowFile.h"

namespace levels {

using engine::JsonValue;

namespace {

/// Reads a mission such as "@MISSION_COIN|40": the key of its text, and the limit.
JsonValue Mission(const ::Row& row, std::string_view text, Problems& problems) {
    static const std::map<std::string_view, int> kinds{// types of missions; a negative one has an upper limit
                                                       {"@MISSION_TIME", -1},
                                                       {"@MISSION_COIN", 2},
                                                       {"@MISSION_HEART", 3},
                                                       {"@MISSION_FEVER", 4},
                                                       {"@MISSION_COMBO", 5}};
    // Without a '|', the first and the last part are the same text, so either the name or the
    // number fails and the mission is reported.
    std::vector<std::string_view> parts = engine::Split(text, "|");
    auto kind = kinds.find(parts[0]);
    std::optional<int> limit = engine::ParseInt(parts.back());
    if (kind == kinds.end() || !limit)
        problems.Add(row.file, row.line, "'{}' is not a mission with its limit, such as @MISSION_COIN|40", text);
    const int coins = 5;
    // "@MISSION_COIN|40" gives type 2 and limit 40. A part that could not be read becomes 0, so
    // the entry keeps its shape.
    return JsonValue::Object{{"type", kind == kinds.end() ? 0 : kind->second},
                             {"limit", limit.value_or(0)},
                             {"clear", "0"},
                             {"rt", 2},
                             {"rp", 0},
                             {"ra", coins}};
}

/// Returns what lies on a track to be taken home, as a reward, or null.
JsonValue Find(const Plan& plan, Problems& problems) {
    static const std::map<char, int> types{{'J', 2}, {'K', 4}, {'T', 64}};  // by letter: a cube, a key, a ticket for a pet
    JsonValue find;
    for (const Strip& strip : plan.strips) {
        for (const Column& column : strip.columns) {
            const auto type = types.find(column[coin]);
            if (type == types.end()) continue;
            if (!find.IsNull())
                problems.Add(plan.file, column.Line(coin), "one J, K or T is enough: the server is not told which was found");
            // When a plan has several, the last one replaces those before it.
            find = JsonValue::Object{{"rt", type->second}, {"rp", 0}, {"ra", 1}};
        }
    }
    return find;
}

}  // namespace

JsonValue Goals(const std::string& stageTable, const std::map<int, Plan>& plans, Problems& problems) {
    JsonValue all = JsonValue::Object{};
    for (const auto& row : ReadRows(stageTable, problems)) {
        if (row.table != "Stages") continue;
        auto cell = [&](std::string_view column) -> const std::string& {
            // Values stand in the order of the columns, so a name's index is also that of its
            // value. The table has to have every column asked for below.
            return row.values[std::size_t(std::ranges::find(row.columns, column) - row.columns.begin())];
        };
        JsonValue goals = JsonValue::Object{{"heart", 6}};
        // An id that is not a number is looked up as plan 0.
        if (auto found = plans.find(engine::ParseInt(cell("id")).value_or(0)); found != plans.end()) {
            const Plan& plan = found->second;
            if (!plan.stars.empty()) goals.Set("starMission", JsonValue::List(plan.stars.begin(), plan.stars.end()));
            if (JsonValue find = Find(plan, problems); !find.IsNull()) goals.Set("find", std::move(find));
        }
        goals.Set("mission", Mission(row, cell("desc_mission"), problems));
        all.Set(cell("id"), std::move(goals));
    }
    return all;
}

}  // namespace levels

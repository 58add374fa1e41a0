/*
 * Turns the ability text of a player's selected car or pet, and the team texts of its collection,
 * into records of numbers inside a JSON object. AddSkills() finds the texts and names the records,
 * while Record() looks up the part before "|" in the table of skills and scales its amount by the
 * number behind it. A text that is not in the table adds no key to the object.
 */
#include "localserver/Skills.h"
#include <algorithm>
#include <string_view>
#include "core/GameTypes.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

/// As the client's cars count them.
enum Use { atStart, byItself };
// Record() derives this from the use: byItself gives counted, atStart gives never.
enum Recharge { never, counted };
enum Action { change = 1, item };
enum Setting {
    magnet = 1,
    obstacleIgnore = 4,
    score = 8,
    fallSpeed = 14,
    startEnergy = 16,
    coins = 21,
    forgiven = 22,
    fever = 25,
    itemTime = 28
};

/// What a text promises, in numbers. In those of collections {0} says how much: hundredths, or pieces.
struct Skill {
    std::string_view text;
    // A Setting if the action is change, but a TYPE_ITEM if it is item. The numbers of both
    // overlap, so the two must be set together.
    int target;
    // For one unit of the number behind "|". It may be negative, as for the fall speed.
    double amount;
    Use use = atStart;
    Action action = change;
    double seconds = 0;
};
constexpr Skill skills[]{
    {"@ABILITY_MAGNET", itemTime, 0.3},
    {"@ABILITY_SCORE", score, 0.05},
    {"@ABILITY_SHIELD", int(TYPE_ITEM::shield), 1, byItself, item},
    {"@ABILITY_START", int(TYPE_ITEM::fever), 3, byItself, item, 1.5},
    {"@ABILITY_FEVER", fever, 0.25},
    {"@ABILITY_JUMP", fallSpeed, -0.08},
    {"@ABILITY_GHOST", obstacleIgnore, 0.15},
    {"@ABILITY_COIN", coins, 0.1},
    {"@ABILITY_HEART", startEnergy, 2},
    {"@ABILITY_COMBO", forgiven, 1},
    {"@ABILITY_GIANT", itemTime, 0.3},
    {"@TEAM_SCORE", score, 0.01},
    {"@TEAM_COIN", coins, 0.01},
    {"@TEAM_FEVER", fever, 0.01},
    {"@TEAM_MAGNET", magnet, 0.01},
    {"@TEAM_COMBO", forgiven, 1},
};

/// "@TEAM_SCORE|4". Null for a text that promises nothing we know.
JsonValue Record(const std::string& text) {
    const auto parts = engine::Split(text, "|");
    const Skill* skill = std::ranges::find(skills, parts[0], &Skill::text);
    if (skill == std::end(skills)) return {};
    // "@TEAM_SCORE|4" gives 0.01 * 4 = 0.04. A missing or unreadable number counts as 1, so
    // "@ABILITY_MAGNET" gives 0.3.
    const double times = parts.size() > 1 ? engine::ParseInt(parts[1]).value_or(1) : 1;
    return JsonValue::Object{
        {"ut", int(skill->use)},
        {"rt", int(skill->use == byItself ? counted : never)},
        {"rp", 1},
        {"t1", int(skill->action)},
        {"t2", skill->target},
        {"p1", skill->amount * times},
        {"p2", skill->seconds},
    };
}

}  // namespace

void AddSkills(JsonValue& to, const Player& player, TYPE_REWARD carOrPet, const Tables::Units& units) {
    const auto unit = units.units.find(player.Int(carOrPet == TYPE_REWARD::car ? "car" : "pet"));
    if (unit == units.units.end()) return;
    const int collection = unit->second.collection;
    if (JsonValue own = Record(unit->second.ability); !own.IsNull()) to.Set("ab1", std::move(own));

    const auto owned = std::ranges::count_if(
        units.units, [&](const auto& other) { return other.second.collection == collection && player.Owns(carOrPet, other.first); });
    // The number owned has to match exactly: an entry for two units does nothing for a player who
    // owns three.
    const auto team = units.teams.find({collection, int(owned)});
    if (team == units.teams.end()) return;
    for (std::size_t i = 0; i < team->second.size(); i++) {
        // The key follows the position in the list. If the second of three texts is unknown,
        // "sab1" and "sab3" are set and "sab2" is absent.
        if (JsonValue shared = Record(team->second[i]); !shared.IsNull()) to.Set("sab" + std::to_string(i + 1), std::move(shared));
    }
}

}  // namespace pimlo::server

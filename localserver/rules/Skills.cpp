#include "localserver/rules/Skills.h"
#include <algorithm>
#include <string_view>
#include "core/GameTypes.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

/// The client's numbers for these.
enum Use { atStart, byItself, withRocket };
enum Recharge { never, counted, seconds, bends, bendsInARow, hearts, paidEnergy, lostCombo };
enum Action { change = 1, item, toItems, unharmed, greatBends, rocket };  // rocket: what charges the rocket's button, instead of time
enum Setting {
    reach = 1,
    jumps = 3,
    ignoring = 4,
    luckyBends = 7,
    score = 8,
    heartScore = 9,
    revivals = 11,
    startEnergy = 16,
    coins = 21,
    forgiven = 22,
    fever = 25,
    pushing = 27,
    itemTime = 28,
    feverSpeed = 29,
    gravity = 30
};

/// What the description of an ability means; an ability with several effects has a line for each. Descriptions for collections have an
/// argument, by which the amount is multiplied.
struct Skill {
    std::string_view text;
    int target;     // an item or a setting
    double amount;  // of a change; for other actions mostly a probability
    Action action = change;
    double lasts = 0;  // seconds; for `pushing` the group of obstacles
    Recharge recharge = never;
    int every = 1;  // how much of it recharges the ability
    Use use = byItself;
};
constexpr int Item(TYPE_ITEM type) { return int(type); }
constexpr int thingsOnTheRoad = 1;  // a group of obstacles: cones, boxes and so on
constexpr Skill skills[]{
    // ---- characters
    {"@ABILITY_MAGNET", Item(TYPE_ITEM::magnet), 1, item, 4, seconds, 15},
    {"@ABILITY_DOUBLE", Item(TYPE_ITEM::score2x), 1, item, 4, bendsInARow, 5},
    {"@ABILITY_PUSH_ASIDE", pushing, 0.34, change, thingsOnTheRoad},
    {"@ABILITY_ROCKETS", 0, 0, rocket, 0, counted, 5},
    {"@ABILITY_FEVER", fever, 0.5},
    {"@ABILITY_NEW_SHIELD", Item(TYPE_ITEM::shield), 1, item, 0, bends, 5},
    {"@ABILITY_THIRD_JUMP", jumps, 1},
    {"@ABILITY_GHOST", 0, 1, unharmed, 2, seconds, 12},
    {"@ABILITY_CLEARING", Item(TYPE_ITEM::coin), 8, toItems, 0, seconds, 15},
    {"@ABILITY_COLLECT", reach, 1.5},
    {"@ABILITY_COLLECT", 0, 0, rocket, 0, bends, 2},
    {"@ABILITY_COMES_UP", Item(TYPE_ITEM::battery), 0.5, item, 2, hearts, 2},  // with 1 the car could never be lost
    {"@ABILITY_GREAT_START", 0, 1, greatBends, 12, counted},
    {"@ABILITY_KNIT", forgiven, 2},
    {"@ABILITY_KNIT", 0, 0, rocket, 0, bendsInARow, 2},
    {"@ABILITY_FLOAT", gravity, -0.15},
    {"@ABILITY_STOVE", startEnergy, 4},
    {"@ABILITY_STOVE", 0, 0, rocket, 0, paidEnergy, 1},
    {"@ABILITY_LIGHTS", 0, 1, greatBends, 5, lostCombo, 3},
    {"@ABILITY_BIG_COIN", Item(TYPE_ITEM::coinBig), 1, item, 0, bends, 6},
    {"@ABILITY_GIANT", Item(TYPE_ITEM::giant), 1, item, 4, seconds, 20},
    {"@ABILITY_SURPRISE", Item(TYPE_ITEM::randomBooster), 1, item, 0, bends, 5},
    {"@ABILITY_CAKE", Item(TYPE_ITEM::battery), 1, item, 2, bends, 6},
    // ---- pets
    {"@ABILITY_FETCH", Item(TYPE_ITEM::coinBig), 1, item, 0, seconds, 20},
    {"@ABILITY_SCORE", score, 0.05},
    {"@ABILITY_HOP", gravity, -0.08},
    {"@ABILITY_ITEM_TIME", itemTime, 0.4},
    {"@ABILITY_SHIELD", Item(TYPE_ITEM::shield), 1, item, 0, counted},
    {"@ABILITY_COIN", coins, 0.2},
    {"@ABILITY_ONE_SLIP", forgiven, 1},
    {"@ABILITY_DIG", Item(TYPE_ITEM::scoreBig), 1, item, 0, seconds, 12},
    {"@ABILITY_STICKY", reach, 0.7},
    {"@ABILITY_PUSH", Item(TYPE_ITEM::fever), 3, item, 1.2, counted},
    {"@ABILITY_HUG", revivals, 1},
    {"@ABILITY_EMBERS", Item(TYPE_ITEM::coin), 6, toItems, 0, counted, 1, withRocket},
    // ---- collections
    {"@TEAM_SCORE", score, 0.01},
    {"@TEAM_COIN", coins, 0.01},
    {"@TEAM_FEVER", fever, 0.01},
    {"@TEAM_MAGNET", reach, 0.01},
    {"@TEAM_COMBO", forgiven, 1},
    {"@TEAM_GHOST", ignoring, 0.01},
    {"@TEAM_HEARTS", heartScore, 0.01},
    {"@TEAM_ROCKET", feverSpeed, 0.01},
    {"@TEAM_BENDS", luckyBends, 0.01},
};

/// Adds what `text` describes, such as "@TEAM_SCORE|4". The client reads records with the keys "ab1" to "ab5" and "sab1" to "sab5".
void Add(JsonValue& to, const std::string& prefix, const std::string& text) {
    const auto parts = engine::Split(text, "|");
    const double times = parts.size() > 1 ? engine::ParseInt(parts[1]).value_or(1) : 1;
    for (const Skill& skill : skills) {
        if (skill.text != parts[0]) continue;
        double charge = skill.every;
        if (skill.recharge == seconds) charge -= skill.lasts;                       // the client begins to charge when the effect has ended
        if (skill.recharge == bends || skill.recharge == bendsInARow) charge -= 1;  // counted as combos, which begin with the second bend
        if (skill.action == rocket) {
            to.Set("feverRT", int(skill.recharge));
            to.Set("feverRP", charge);
            continue;
        }
        int number = 1;
        while (to.Has(prefix + std::to_string(number))) number++;
        to.Set(prefix + std::to_string(number), JsonValue::Object{
                                                    {"ut", int(skill.recharge == never ? atStart : skill.use)},
                                                    {"rt", int(skill.recharge)},
                                                    {"rp", charge},
                                                    {"t1", int(skill.action)},
                                                    {"t2", skill.target},
                                                    {"p1", skill.amount * times},
                                                    {"p2", skill.lasts},
                                                });
    }
}

}  // namespace

void AddSkills(JsonValue& to, const Player& player, TYPE_REWARD carOrPet, const Tables::Units& units) {
    const auto unit = units.units.find(player.Int(carOrPet == TYPE_REWARD::car ? "car" : "pet"));
    if (unit == units.units.end()) return;
    const int collection = unit->second.collection;
    Add(to, "ab", unit->second.ability);

    const auto owned = std::ranges::count_if(
        units.units, [&](const auto& other) { return other.second.collection == collection && player.Owns(carOrPet, other.first); });
    const auto team = units.teams.find({collection, int(owned)});
    if (team == units.teams.end()) return;
    for (const std::string& shared : team->second) Add(to, "sab", shared);
}

}  // namespace pimlo::server

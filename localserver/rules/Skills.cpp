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
enum Use { atStart, byItself };
enum Recharge { never, counted, seconds, bends, bendsInARow, hearts, lostCombo = 7 };
enum Action { change = 1, item, toItems, unharmed, greatBends };
enum Setting { reach = 1, jumps = 3, score = 8, startEnergy = 16, coins = 21, forgiven = 22, fever = 25, itemTime = 28, gravity = 30 };

/// What the description of an ability means. Descriptions for collections have an argument, by which the amount is multiplied.
struct Skill {
    std::string_view text;
    int target;     // an item or a setting
    double amount;  // of a change; for other actions mostly a probability
    Action action = change;
    double lasts = 0;  // seconds
    Recharge recharge = never;
    int every = 1;  // how much of it recharges the ability
};
constexpr int Item(TYPE_ITEM type) { return int(type); }
constexpr Skill skills[]{
    // ---- characters
    {"@ABILITY_MAGNET", Item(TYPE_ITEM::magnet), 1, item, 4, seconds, 15},
    {"@ABILITY_DOUBLE", Item(TYPE_ITEM::score2x), 1, item, 4, bendsInARow, 5},
    {"@ABILITY_SHIELD", Item(TYPE_ITEM::shield), 1, item, 0, counted},
    {"@ABILITY_START", Item(TYPE_ITEM::fever), 3, item, 2.5, counted},
    {"@ABILITY_FEVER", fever, 0.5},
    {"@ABILITY_NEW_SHIELD", Item(TYPE_ITEM::shield), 1, item, 0, bends, 5},
    {"@ABILITY_THIRD_JUMP", jumps, 1},
    {"@ABILITY_GHOST", 0, 1, unharmed, 2, seconds, 12},
    {"@ABILITY_CLEARING", Item(TYPE_ITEM::coin), 8, toItems, 0, seconds, 15},
    {"@ABILITY_REACH", reach, 1.5},
    {"@ABILITY_COMES_UP", Item(TYPE_ITEM::battery), 0.5, item, 2, hearts, 2},  // with 1 the car could never be lost
    {"@ABILITY_GREAT_START", 0, 1, greatBends, 12, counted},
    {"@ABILITY_COMBO", forgiven, 2},
    {"@ABILITY_FLOAT", gravity, -0.15},
    {"@ABILITY_HEART", startEnergy, 2},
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
    {"@ABILITY_COIN", coins, 0.2},
    {"@ABILITY_ONE_SLIP", forgiven, 1},
    {"@ABILITY_DIG", Item(TYPE_ITEM::scoreBig), 1, item, 0, seconds, 12},
    {"@ABILITY_STICKY", reach, 0.7},
    {"@ABILITY_PUSH", Item(TYPE_ITEM::fever), 3, item, 1.2, counted},
    {"@ABILITY_EMBERS", Item(TYPE_ITEM::coin), 6, toItems, 0, seconds, 15},
    // ---- collections
    {"@TEAM_SCORE", score, 0.01},
    {"@TEAM_COIN", coins, 0.01},
    {"@TEAM_FEVER", fever, 0.01},
    {"@TEAM_MAGNET", reach, 0.01},
    {"@TEAM_COMBO", forgiven, 1},
};

/// `text` is a description, such as "@TEAM_SCORE|4". Returns null if it is not in `skills`.
JsonValue Record(const std::string& text) {
    const auto parts = engine::Split(text, "|");
    const Skill* skill = std::ranges::find(skills, parts[0], &Skill::text);
    if (skill == std::end(skills)) return {};
    double charge = skill->every;
    if (skill->recharge == seconds) charge -= skill->lasts;                       // the client begins to charge when the effect has ended
    if (skill->recharge == bends || skill->recharge == bendsInARow) charge -= 1;  // counted as combos, which begin with the second bend
    const double times = parts.size() > 1 ? engine::ParseInt(parts[1]).value_or(1) : 1;
    return JsonValue::Object{
        {"ut", int(skill->recharge == never ? atStart : byItself)},
        {"rt", int(skill->recharge)},
        {"rp", charge},
        {"t1", int(skill->action)},
        {"t2", skill->target},
        {"p1", skill->amount * times},
        {"p2", skill->lasts},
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
    const auto team = units.teams.find({collection, int(owned)});
    if (team == units.teams.end()) return;
    for (std::size_t i = 0; i < team->second.size(); i++) {
        if (JsonValue shared = Record(team->second[i]); !shared.IsNull()) to.Set("sab" + std::to_string(i + 1), std::move(shared));
    }
}

}  // namespace pimlo::server

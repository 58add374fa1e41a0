/*
 * Builds ready-made players for trying things out. KnownPlayer looks a name up in a fixed table,
 * starts from Player::New and then overwrites progress, money and possessions with the table's
 * values; an unknown name gives nothing.
 */
#include "localserver/People.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

// The results vary with the id but are the same on every run: stage 3 gets score 900 + 400 * 3 =
// 2100, 1 star and mission 1; stage 4 gets 900, 2 stars and mission 0.
JsonValue Cleared(int stages) {
    JsonValue all;
    for (int id = 1; id <= stages; id++) {
        all.Set(std::to_string(id),
                JsonValue::Object{{"score", 900 + 400 * (id % 4)}, {"time", 42.5}, {"star", 1 + id % 3}, {"mission", id % 2}});
    }
    return all;
}

struct Known {
    std::string_view name, nick;
    int stages, coins, cubes;
    std::initializer_list<int> cars, pets;
    JsonValue items;
};
const Known people[]{
    {"returning", "Mimi", 3, 2400, 25, {1, 2}, {1}, JsonValue::Object{{"21", 2}}},
    {"middle", "Pola", 24, 18600, 140, {1, 2, 3, 5, 8, 16}, {1, 2, 4, 7}, JsonValue::Object{{"21", 5}, {"22", 2}, {"23", 1}, {"24", 2}}},
};

JsonValue List(std::initializer_list<int> ids) {
    JsonValue list;
    for (int id : ids) list.Add(id);
    return list;
}

}  // namespace

std::optional<Player> KnownPlayer(std::string_view name) {
    for (const Known& known : people) {
        if (known.name != name) continue;
        Player player = Player::New(std::string(known.nick));
        player.Set("items", known.items);
        player.Set("stage", known.stages);
        player.Set("stages", Cleared(known.stages));
        player.Set("coin", known.coins);
        player.Set("cube", known.cubes);
        player.Set("cars", List(known.cars));
        player.Set("pets", List(known.pets));
        return player;
    }
    return std::nullopt;
}

}  // namespace pimlo::server

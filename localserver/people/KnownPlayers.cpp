#include "localserver/people/KnownPlayers.h"
#include <algorithm>
#include <initializer_list>
#include <utility>
#include "engine/text/Numbers.h"
#include "localserver/rules/Levels.h"

namespace pimlo::server {

using engine::JsonValue;
using Object = JsonValue::Object;
using Items = JsonValue::List;
using enum TYPE_REWARD;

namespace {

/// Sets the counts of the player's "items", or of the "pot" with the items found at home. Whatever was there is replaced.
void Fill(Player& player, const char* box, std::initializer_list<std::pair<TYPE_REWARD, int>> things) {
    JsonValue counts;
    for (const auto& [type, count] : things) counts.Set(std::to_string(int(type)), count);
    player.Set(box, std::move(counts));
}

JsonValue Cleared(int stages, const Levels& levels) {
    JsonValue all;
    for (int id = 1; id <= stages; id++) {
        const int stars = 1 + id % 3, score = levels.Stage(id, {})["starMission"][stars - 1].Int() + 20;
        all.Set(std::to_string(id), Object{{"score", score}, {"time", 42.5}, {"star", stars}, {"mission", id % 2}});
    }
    return all;
}

Player Returning(const Levels& levels) {
    Player player = Player::New("Mimi");
    player.Set("stage", 3);
    player.Set("stages", Cleared(3, levels));
    player.Set("coin", 2400);
    player.Set("cube", 25);
    Fill(player, "items", {{booster1, 2}, {carGatchaTicket, 1}});
    return player;
}

/// A player who has just cleared so many stages for the first time, with what new players have by then.
Player After(int stages, const Levels& levels) {
    Player player = Returning(levels);
    player.Set("stage", stages);
    player.Set("stages", Cleared(stages, levels));
    Fill(player, "items",
         {{booster1, 2}, {booster2, 1}, {booster3, 1}, {carGatchaTicket, int(stages == 3)}, {petGatchaTicket, int(stages == 6)}});
    if (stages > 3) player.Set("cars", Items{1, economy::firstDrawnCar});
    if (stages > 6) player.Set("pets", Items{1, economy::firstDrawnPet});
    return player;
}

JsonValue Mail(int id, char type, const char* text, int uid, const char* from, std::int64_t arrived, const Gift& gift) {
    JsonValue mail = Object{{"id", std::to_string(id)}, {"type", std::string(1, type)}, {"msg", text}, {"at", arrived}};
    if (uid) {
        mail.Set("uid", std::to_string(uid));
        mail.Set("nick", from);
    }
    if (gift.type != none) mail.Set("reward", gift.Json());
    return mail;
}

/// Uses the recorded runs that come with the track, so that the race can be watched. They also hold the times.
JsonValue Record(std::int64_t when, int track, int rank) {
    std::string mine;
    JsonValue ghosts;
    for (const char* run : {"-0", "-1", "-2", "-3", "-13"}) {  // the fastest first
        const std::string file = std::to_string(track) + run;
        if (mine.empty() && int(ghosts.Size()) == rank - 1) {
            mine = file;
        } else {
            ghosts.Add(Object{{"uid", std::to_string(502 + ghosts.Size())}, {"file", file}});
        }
    }
    return Object{{"recorded", when}, {"map", track}, {"rank", rank}, {"file", mine}, {"ghosts", ghosts}};
}

/// The home part, two leagues and the crazy mode are open, a collection is complete, and there is mail of every kind.
Player Middle(std::int64_t now, const Levels& levels) {
    const int track = Levels::RaceTrack(1, 0);
    Player player = Player::New("Pola");
    player.Set("stage", 29);
    player.Set("stages", Cleared(29, levels));
    player.Set("coin", 18600);
    player.Set("cube", 140);
    player.Set("bube", 45);
    player.Set("car", 16);
    player.Set("pet", 2);
    player.Set("cars", Items{1, 2, 3, 5, 6, 9, 16, 17});
    player.Set("pets", Items{1, 2, 4, 7});
    Fill(player, "items",
         {{booster1, 5}, {booster2, 2}, {booster3, 1}, {revive, 2}, {retryCrazy, 1}, {carGatchaTicket, 1}, {petGatchaTicket, 1}});
    Fill(player, "pot", {{coin, 240}, {cube, 1}, {key1, 1}, {booster1, 1}});
    player.Set("finds", 5);
    player.Set("crazy", Object{{"1", Object{{"done", 1}}}, {"2", Object{{"step", 2}}}});
    player.Set("friendCount", 24);
    player.Set("month", 13);  // no month: the monthly gift comes with the first visit
    player.Count(TYPE_EVENT::attend, 20);
    player.Count(Deed::sendKey, 12);
    player.Count(Deed::findCoin, 6200);
    player.Count(Deed::fever, 140);
    player.Count(Deed::hop, 60);
    player.Count(Deed::leagueRace, 24);
    player.Count(Deed::winRace, 7);
    player.Count(Deed::crazySide, 6);
    player.Set("quests", Object{{"101", 2}, {"201", 2}, {"301", 2}, {"401", 2}, {"501", 2}, {"601", 2}});
    player.Set("event", Object{{"number", 0}, {"type", int(TYPE_EVENT::attend)}, {"began", now - 3 * day}, {"before", 16}, {"step", 4}});
    player.Set("week", WeekOf(now));
    player.Set("rac_score", std::min<std::int64_t>(400, 20 + 3 * (now - StartOfWeek(WeekOf(now))) / hour));
    player.Set("lastLeague", "640|12|5");
    player.Set("records", Items{Record(now - hour, track, 1), Record(now - day, track + 1, 3), Record(now - 2 * day, track, 5)});
    player.Set("duels", Items{
                            Object{{"id", "1"}, {"uid", "501"}, {"turn", 0}, {"map", track}, {"at", now - hour}},
                            Object{{"id", "2"}, {"uid", "505"}, {"turn", 3}, {"map", track + 1}, {"at", now - day}},
                            Object{{"id", "3"}, {"uid", "503"}, {"turn", 1}, {"map", track}, {"at", now + day}},
                        });
    player.Set("mails", Items{
                            Mail(4, 'S', "key", 501, "Lili", now - hour, {key1}),
                            Mail(5, 'R', "key", 502, "Bruno", now - 2 * hour, {}),
                            Mail(6, 'C', "@MAIL_LEAGUE|12", 0, "", now - day, {cube, 60}),
                            Mail(7, '8', "@EVENT_1_4", 0, "", now - day, {cube, 3}),
                            Mail(8, 'S', "key", 503, "Coco", now - 6 * day, {key1}),
                        });
    player.Set("letters", 8);
    return player;
}

/// The states that stop a player at the start, with their length. One of them ends after a minute, to see what happens then.
struct {
    std::string_view name;
    const char* state;
    std::int64_t seconds;
} const shutOut[]{
    {"leaving", "U", 5 * day}, {"sleeping", "S", 0}, {"banned", "B", 2 * day}, {"suspended", "P", minute}, {"barred", "E", 0},
};

}  // namespace

std::optional<Player> KnownPlayer(std::string_view name, std::int64_t now, const Levels& levels) {
    if (name == "returning") return Returning(levels);
    if (name == "middle") return Middle(now, levels);
    if (const auto stages = engine::ParseInt(name); stages && *stages > 0) return After(*stages, levels);
    const auto found = std::ranges::find(shutOut, name, [](const auto& one) { return one.name; });
    if (found == std::end(shutOut)) return std::nullopt;
    Player player = Returning(levels);
    player.Set("seen", now - 400 * day);
    player.Set("state", found->state);
    if (found->seconds) player.Set("stateEnds", now + found->seconds);
    return player;
}

}  // namespace pimlo::server

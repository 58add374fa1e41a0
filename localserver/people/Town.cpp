/*
 * Brings neighbours and real players together, so that the rest of the server can list, describe
 * and rank them alike. A uid is looked up among the neighbours first and then in call.others.
 * Describe turns either kind into the same set of keys, and RaceRank compares both by their points
 * in a week. Friends are the other players plus those neighbours whom NeighboursWhoPlayWith picks.
 */
#include "localserver/people/Town.h"
#include <algorithm>
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "localserver/Commands.h"
#include "localserver/people/Neighbours.h"

namespace pimlo::server {

using engine::JsonValue;

static constexpr std::string_view onNetwork = "F-";

std::string NetworkId(const std::string& uid) { return std::string(onNetwork) + uid; }
// Undoes NetworkId: "F-501" becomes "501". An id without the prefix gives an empty uid.
std::string UidOnNetwork(const std::string& id) { return id.starts_with(onNetwork) ? id.substr(onNetwork.size()) : ""; }

// ---- points of the league

/// The points of another player in a week. Players who have been online since then have them in "lastLeague", as "score|rank|prize".
static int RaceScore(const Player& player, int week) {
    // Three cases: the player's data is from the week asked for, from the one right after it, or
    // from any other, which gives 0. For the week before the player's current one, "640|12|5"
    // yields 640.
    if (player.Int("week") == week) return player.Int("rac_score");
    const std::string last = player["lastLeague"].Text();
    return player.Int("week") == week + 1 ? engine::ParseInt(engine::Split(last, "|")[0]).value_or(0) : 0;
}

// Only strictly better scores count, so equals share a rank: with 90, 70, 70 and 40, both 70s are
// second and 40 is fourth. Rank 0 means no points. The call's own player is counted apart from
// call.others; when the score is their own, it does not beat itself.
int RaceRank(const Call& call, int score, std::int64_t moment) {
    if (score <= 0) return 0;
    const auto better = std::ranges::count_if(Neighbours(), [&](const Neighbour& one) { return one.RaceScore(moment) > score; }) +
                        std::ranges::count_if(call.others, [&](const auto& one) { return RaceScore(one.second, WeekOf(moment)) > score; }) +
                        (RaceScore(call.player, WeekOf(moment)) > score);
    return 1 + int(better);
}

// ---- neighbours and players

std::vector<std::pair<std::string, Player>> OtherPlayers(Store& store, const std::string& uid, std::int64_t now) {
    std::vector<std::pair<std::string, Player>> others;
    for (auto& [id, data] : store.Others(uid)) {
        Player other(std::move(data));
        const bool isAround = now - other["seen"].Long() < 60 * day;
        // Players away for 60 days or more, or in any state but 'N' at this moment, are left out
        // of the lists and rankings built from this.
        if (isAround && other.State(now).code == 'N') others.emplace_back(id, std::move(other));
    }
    return others;
}

// The result points into call.others, so it holds only as long as that list is not changed.
const Player* FindPlayer(const Call& call, const std::string& uid) {
    const auto found = std::ranges::find(call.others, uid, [](const auto& one) { return one.first; });
    return found == call.others.end() ? nullptr : &found->second;
}

// An empty string means no photo. Real players get that too, as only neighbours are looked up: 504
// has a picture, 501 has none.
std::string PhotoOf(const std::string& uid, const std::string& host) {
    const Neighbour* neighbour = FindNeighbour(uid);
    return neighbour && neighbour->HasPhoto() && !host.empty() ? host + "faces/" + uid + ".png" : "";
}

/// The public data of a neighbour or a player, with the keys that replies use.
static JsonValue Shown(const Neighbour& one, std::int64_t lived) {
    return JsonValue::Object{
        {"nick", one.name},
        {"sms", 3},
        {"push", 3},
        {"public", 1},
        {"car", one.car},
        {"pet", one.pet},
        {"cars", 1 + one.skill / 6},
        {"pets", 1 + one.skill / 10},
        {"stage", one.Stage(lived)},
        {"stars", one.Stars(lived)},
    };
}
static JsonValue Shown(const Player& player) {
    JsonValue shown = JsonValue::Object{{"stars", player.Stars()}};
    for (const char* same : {"nick", "sms", "push", "public", "car", "pet", "stage"}) shown.Set(same, player[same]);
    // Replies carry how many are owned, not which, just as for neighbours.
    for (const char* owned : {"cars", "pets"}) shown.Set(owned, int(player[owned].Size()));
    return shown;
}

std::optional<JsonValue> Describe(const Call& call, const std::string& uid) {
    const Neighbour* neighbour = FindNeighbour(uid);
    const Player* player = neighbour ? nullptr : FindPlayer(call, uid);
    if (!neighbour && !player) return std::nullopt;
    // The same score goes into the rank and the reply, so that the two agree.
    const int score = neighbour ? neighbour->RaceScore(call.now) : RaceScore(*player, WeekOf(call.now));
    JsonValue shown = neighbour ? Shown(*neighbour, call.now - call.founded) : Shown(*player);
    shown.Set("uid", uid);
    shown.Set("pt", socialNetwork);
    shown.Set("pid", NetworkId(uid));
    shown.Set("face", PhotoOf(uid, call.host));
    shown.Set("rac_rank", RaceRank(call, score, call.now));
    shown.Set("rac_score", score);
    shown.Set("adv_rank", 0);
    shown.Set("adv_score", 0);
    return shown;
}

std::vector<std::string> Everybody(const Call& call) {
    std::vector<std::string> all;
    for (const auto& [uid, _] : call.others) all.push_back(uid);
    for (const Neighbour& one : Neighbours()) all.push_back(UidOf(one));
    return all;
}

// ---- friends

std::vector<std::string> NeighboursWhoPlayWith(const Player& player, std::int64_t now) {
    std::vector<std::string> friends;
    for (const Neighbour& one : Neighbours()) {
        const std::string uid = UidOf(one);
        const JsonValue& accepted = player["guests"][uid];
        // The first "friendCount" entries of the table are friends from the outset: 24 means uids
        // 501 to 524.
        const bool isNear = &one < Neighbours().data() + player.Int("friendCount");
        // "guests" holds the time from which an invited neighbour counts as a friend, which may
        // lie ahead. The test for null comes first, so that one who was never invited is not taken
        // for a friend.
        if (isNear || (!accepted.IsNull() && accepted.Long() <= now)) friends.push_back(uid);
    }
    return friends;
}

std::vector<std::string> FriendsOf(const Call& call) {
    std::vector<std::string> friends;
    for (const auto& [uid, _] : call.others) friends.push_back(uid);
    std::ranges::copy(NeighboursWhoPlayWith(call.player, call.now), std::back_inserter(friends));
    return friends;
}

}  // namespace pimlo::server

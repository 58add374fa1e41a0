/*
 * Answers the web requests that a device would send to a social network or a games service. A
 * login derives the user's id from the device and returns it as the token, which the other pages
 * then expect. Scores and achievements are kept as notes in the store under that id, and
 * Leaderboard and Achievements build their pages from them. Friends goes another way: it looks up
 * the player linked to the id and lists people on this server.
 */
#include "localserver/people/Platforms.h"
#include <algorithm>
#include <map>
#include <set>
#include <vector>
#include "engine/text/Format.h"
#include "engine/text/Hash.h"
#include "engine/text/Json.h"
#include "engine/text/Numbers.h"
#include "localserver/Player.h"
#include "localserver/Store.h"
#include "localserver/people/Neighbours.h"
#include "localserver/people/Town.h"
#include "localserver/rules/Tables.h"

namespace pimlo::server {

using engine::JsonValue;
using Object = JsonValue::Object;

namespace {

constexpr std::size_t inviting = 30;  // neighbours that can be invited at a time
constexpr const char* people[]{"Robin", "Momo", "Kim", "Alex", "Nari", "Jona", "Sol", "Lou"};

/// Returns the id of a device's user. Its first letter tells the platform.
std::string IdOf(const std::string& place, const std::string& device) {
    // The same device gets the same id at each login, so nothing about the user has to be stored.
    // Including the place gives it a different id on each platform.
    return (place == "social" ? "F-" : "G-") + engine::Md5(place + device).substr(0, 10);
}
// A number from 0 to 255 that stays the same for an id. It chooses both name and face: 13 gives
// people[13 % 8], "Jona".
int NumberOf(const std::string& id) { return id.empty() ? 0 : std::uint8_t(engine::Md5Bytes(id)[0]); }
const char* NameOf(const std::string& id) { return people[std::size_t(NumberOf(id)) % std::size(people)]; }

std::string Page(const std::string& title, const std::string& lines) {
    return "<!doctype html><meta charset=utf-8><title>" + title + "</title><h1>" + title + "</h1>" + lines;
}

}  // namespace

std::optional<std::string> Platforms::Answer(const std::string& place, const std::string& page, const Parameter& parameter) {
    // Must come before the check of the token, since this is where the device gets one.
    if (page == "login") {
        const std::string id = IdOf(place, parameter("device"));
        return JsonValue(Object{{"token", id}, {"id", id}, {"name", NameOf(id)}}).Write();
    }
    const std::string id = parameter("token");
    if (id.size() < 3) return std::nullopt;
    const bool isKorean = parameter("lang") == "ko";
    if (place == "social") {
        const std::string fields = parameter("fields");
        if (page == "request") return JsonValue(Object{{"request", "1"}, {"to", parameter("to")}}).Write();
        if (page != "me") return std::nullopt;
        // Only the beginning is compared, so the request may add details after the name of the
        // list.
        if (fields.starts_with("friends")) return Friends(id, true);
        if (fields.starts_with("invitable_friends")) return Friends(id, false);
        // Profile leaves id and name empty; they are filled in here.
        JsonValue me = *JsonValue::Parse(Profile(NumberOf(id)));
        me.Set("id", id);
        me.Set("name", NameOf(id));
        return me.Write();
    }
    if (page == "score" || page == "achieve") {
        const bool isScore = page == "score";
        // The names of the notes must match those that are read later: Leaderboard looks for
        // "stars", Achievements for "achieved quest" with the quest's number.
        store.KeepNote(id, isScore ? "stars" : "achieved " + parameter("id"), parameter(isScore ? "score" : "part"));
        return "1";
    }
    if (page == "leaderboard") return Leaderboard(id, isKorean);
    if (page == "achievements") return Achievements(id, isKorean);
    return std::nullopt;
}

// ---- the social network

static Object Person(const std::string& id, const std::string& name, const std::string& face) {
    return {{"id", id}, {"name", name}, {"picture", Object{{"data", Object{{"url", face}}}}}};
}

std::string Platforms::Profile(int number) const {
    Object me = Person("", "", host + "faces/" + std::to_string(number) + ".png");
    me.emplace_back("permissions", Object{{"data", JsonValue::List{Object{{"permission", "public_profile"}, {"status", "granted"}}}}});
    return JsonValue(me).Write();
}

std::string Platforms::Friends(const std::string& id, bool play) const {
    const std::string own = store.LinkedPlayer({socialNetwork, id});
    // A user without a linked player is treated as a new one, so the lists work before the first
    // game is saved.
    const Player player = own.empty() ? Player::New("") : Player(store.Player(own).value_or(JsonValue{}));
    const std::vector<std::string> friends = NeighboursWhoPlayWith(player, now);
    JsonValue all{JsonValue::List{}};
    auto add = [&](const std::string& uid, const std::string& name) {
        // Those who do not play have no character to show, so they always get a picture.
        all.Add(Person(NetworkId(uid), name, play ? PhotoOf(uid, host) : host + "faces/" + uid + ".png"));
    };
    if (play) {
        for (const auto& [uid, other] : OtherPlayers(store, own, now)) add(uid, other["nick"].Text());
    }
    for (const Neighbour& one : Neighbours()) {
        const bool isFriend = std::ranges::find(friends, UidOf(one)) != friends.end();
        // One test serves both lists: friends go into the first, the others into the second. Only
        // invitations are limited. With 24 neighbours as friends, the other 26 all appear; with
        // none, just 30 of the 50 do.
        if (isFriend == play && (play || all.Size() < inviting)) add(UidOf(one), one.name);
    }
    return JsonValue(Object{{play ? "friends" : "invitable_friends", Object{{"data", all}}}}).Write();
}

// ---- the games service

std::string Platforms::Leaderboard(const std::string& id, bool isKorean) {
    struct Place {
        int stars;
        std::string name;
        bool isMine;
    };
    // The user goes in first, and the stable sort keeps that order among equals, so a tie puts the
    // user ahead. A missing or unreadable note counts as 0 stars.
    std::vector<Place> places{{engine::ParseInt(store.Note(id, "stars")).value_or(0), NameOf(id), true}};
    for (const Neighbour& one : Neighbours()) places.push_back({one.Stars(now - founded), one.name, false});
    std::ranges::stable_sort(places, std::greater{}, &Place::stars);
    std::string lines;
    for (std::size_t i = 0; i < places.size(); i++) {
        // Goes on after the first 20 because the user may come later: in place 35, the page has 21
        // lines and the last begins with "35.".
        if (i >= 20 && !places[i].isMine) continue;
        const std::string line = std::to_string(i + 1) + ". " + places[i].name + "  ⭐ " + std::to_string(places[i].stars);
        lines += places[i].isMine ? "<h2>" + line + "</h2>" : "<p>" + line + "</p>";
    }
    return Page(isKorean ? "별이 가장 많은 사람들" : "Most stars", lines);
}

/// Shows a line for each kind of quest, with its picture and the goals that were reached.
std::string Platforms::Achievements(const std::string& id, bool isKorean) {
    static constexpr const char* pictures[]{"🏅", "🪙", "⭐", "🔥", "🐸", "🏁", "🏆", "🎲", "🚗", "🐾", "🔑"};
    const std::vector<std::string> notes = store.Notes(id);
    // Sorted by kind and then by goal, with equal goals of a kind merged. Goals 50 and 5 of the
    // same kind become one line, "5 · 50".
    std::map<int, std::set<int>> reached;
    for (const Tables::Quest& quest : tables.quests) {
        if (std::ranges::count(notes, "achieved quest" + std::to_string(quest.id))) reached[quest.type].insert(quest.limit);
    }
    std::string lines;
    for (const auto& [type, goals] : reached) {
        // Kinds beyond the list start again from its beginning: 12 has the same picture as 1.
        lines += std::string("<p>") + pictures[std::size_t(type) % std::size(pictures)];
        for (const int goal : goals) lines += engine::Format(" {0:N0}", goal) + (goal == *goals.rbegin() ? "" : " ·");
    }
    if (lines.empty()) lines = isKorean ? "<p>아직 없어요. 달리다 보면 생겨요!" : "<p>None yet. Just keep driving!";
    return Page(isKorean ? "업적" : "Achievements", lines);
}

}  // namespace pimlo::server

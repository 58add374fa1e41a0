#include "localserver/rules/News.h"
#include <algorithm>
#include "engine/text/Date.h"
#include "localserver/Commands.h"
#include "localserver/people/Mail.h"
#include "localserver/people/Neighbours.h"
#include "localserver/people/Town.h"

namespace pimlo::server {

using engine::JsonValue;

// ---- setting back the clock, and the weeks of the league

namespace {

/// Keys in a player's data that hold times, or objects full of times.
constexpr std::string_view moments[]{"since",    "at",     "began", "homeSince", "stateEnds", "recorded", "seen",
                                     "lastHere", "passes", "send",  "ask",       "owed",      "guests"};

/// Returns a copy of the data in which all times are earlier by so many seconds.
JsonValue Earlier(const JsonValue& kept, std::int64_t seconds, bool isMoment = false) {
    if (kept.IsNumber()) return isMoment ? JsonValue(kept.Long() - seconds) : kept;
    if (kept.IsList()) {
        JsonValue list{JsonValue::List{}};
        for (const JsonValue& item : kept.Items()) list.Add(Earlier(item, seconds, isMoment));
        return list;
    }
    if (!kept.IsObject()) return kept;
    JsonValue object{JsonValue::Object{}};
    for (const auto& [key, value] : kept.Members())
        object.Set(key, Earlier(value, seconds, isMoment || std::ranges::find(moments, key) != std::end(moments)));
    return object;
}

/// If the machine's clock has been set back, the player's times are moved back as well. Otherwise keys, letters and events would be late by
/// as much.
void FollowClock(Call& call) {
    const std::int64_t back = call.player["lastHere"].Long(call.now) - call.now;
    if (back > minute) {
        call.player = Player(Earlier(call.player.Data(), back));
        // This must not begin a new week, day or month.
        if (call.player.Int("week")) call.player.Set("week", WeekOf(call.now));
        if (call.player.Int("day")) call.player.Set("day", DayOf(call.now));
        if (call.player.Int("month")) call.player.Set("month", engine::Date::FromSeconds(call.now).month);
    }
    call.player.Set("lastHere", call.now);
}

const Tables::RacePrize* PrizeFor(const Call& call, int rank) {
    const int all = int(Everybody(call).size()) + 1;
    for (const Tables::RacePrize& prize : call.tables.racePrizes) {
        if (rank > 0 && (prize.isPercent ? rank * 100 / all : rank) <= prize.upTo) return &prize;
    }
    return nullptr;
}

void EndWeek(Call& call) {
    Player& player = call.player;
    const int last = player.Int("week");
    if (last == WeekOf(call.now)) return;
    player.Set("week", WeekOf(call.now));
    if (last == 0) return;
    const int score = player.Int("rac_score"), rank = RaceRank(call, score, StartOfWeek(last + 1) - 1);
    const Tables::RacePrize* prize = PrizeFor(call, rank);
    if (prize) Post(call, {'C', "@MAIL_LEAGUE|" + std::to_string(rank), "", prize->gift}, call.now);
    player.Set("lastLeague", prize ? std::to_string(score) + "|" + std::to_string(rank) + "|" + std::to_string(prize->id) : "");
    player.Set("rac_score", 0);
}

// ---- items found at home

void FillHome(Call& call) {
    Player& player = call.player;
    std::int64_t since = player["homeSince"].Long(call.now);
    int finds = player.Int("finds");
    for (; since + economy::homeEvery <= call.now && finds < economy::mostAtHome; since += economy::homeEvery, finds++) {
        const Gift& gift = economy::homeGifts[std::size_t(player.Draw(int(economy::homeGifts.size())))];
        const std::string type = std::to_string(int(gift.type));
        player.Set("pot", type, player["pot"][type].Int() + gift.amount);
    }
    player.Set("finds", finds);
    player.Set("homeSince", finds < economy::mostAtHome ? since : call.now);
}

// ---- events: one after the other, each for a week that begins when the last one has ended for this player

const economy::Event& EventOf(const Player& player) {
    return economy::events[std::size_t(player["event"]["number"].Int()) % std::size(economy::events)];
}

/// The neighbours whom the player can still invite on the social network.
int CountStrangers(const Call& call) {
    const std::vector<PlatformUser> links = call.store.LinksOf(call.uid);
    if (std::ranges::find(links, socialNetwork, &PlatformUser::platform) == links.end()) return 0;
    const std::size_t known = NeighboursWhoPlayWith(call.player, call.now).size() + call.player["invited"].Size();
    return int(Neighbours().size()) - int(known);
}

/// Whether the player can complete the event: what it counts has to be unlocked, and there has to be enough of it.
bool CanBeDone(const Call& call, const economy::Event& event) {
    constexpr int starsOfAStage = 3;
    const Player& player = call.player;
    const int wanted = event.perStep * int(economy::eventGifts.size());
    switch (event.type) {
        case TYPE_EVENT::star:
            return call.tables.LastStage() * starsOfAStage - player.Stars() >= wanted;
        case TYPE_EVENT::invite:
            return CountStrangers(call) >= wanted + economy::eventDays;  // each day one of them begins to play without an invitation
        case TYPE_EVENT::use_bube:
            return player.Int("bube") >= economy::bubeForTickets;
        case TYPE_EVENT::gatcha_coin:
            return player.Int("coin") >= wanted * economy::cardShop.front().price;
        case TYPE_EVENT::use_key2:
        case TYPE_EVENT::retry_crazy:
        case TYPE_EVENT::complete_crazy:
            return player.Int("stage") >= economy::crazyFrom;
        case TYPE_EVENT::use_key3:
        case TYPE_EVENT::win_rac5:
        case TYPE_EVENT::play_rac2:
            return player.Int("stage") >= economy::raceFrom[0];
        default:
            return true;
    }
}

void BeginEvent(Call& call) {
    Player& player = call.player;
    const JsonValue& running = player["event"];
    // If the list has changed since, the number can mean another event. Then the player's one ends early. Events without a type are from
    // the time when the list ended with the ninth.
    const bool isSame = running["type"].IsNull() ? running["number"].Int() < 9 : running["type"].Int() == int(EventOf(player).type);
    if (isSame && call.now < running["began"].Long() + economy::eventDays * day) return;
    int number = running.IsNull() ? 0 : running["number"].Int() + 1;
    while (!CanBeDone(call, economy::events[std::size_t(number) % std::size(economy::events)])) number++;
    player.Set("event", JsonValue::Object{{"number", number}, {"began", call.now - call.now % day}});
    const int type = int(EventOf(player).type);
    player.Set("event", "type", type);
    player.Set("event", "before", player.Done(type));
}

int EventScore(const Call& call) {
    const JsonValue& running = call.player["event"];
    const auto& [type, perStep] = EventOf(call.player);
    const int days = DayOf(call.now) - DayOf(running["began"].Long()) + 1;  // since the event began, including today
    return std::min(call.player.Done(int(type)) - running["before"].Int(), perStep * days);
}

void TellEvent(Call& call) {
    Player& player = call.player;
    if (player.Int("stage") < economy::homeFrom) return;  // rewards come by mail, which needs the home part
    const int type = int(EventOf(player).type), perStep = EventOf(player).perStep;
    JsonValue reached;
    int step = player["event"]["step"].Int();
    while (step < int(economy::eventGifts.size()) && EventScore(call) >= perStep * (step + 1)) {
        const Gift& gift = economy::eventGifts[std::size_t(step++)];
        Post(call, {'8', "@EVENT_" + std::to_string(type) + "_" + std::to_string(step), "", gift}, call.now);
        reached.Add(step);
    }
    if (reached.IsNull()) return;
    player.Set("event", "step", step);
    call.Answer("evdata", JsonValue::List{DescribeEvent(call, std::move(reached))});
}

/// Adds the ids of quests that have just been reached. The client reports them to the games service.
void TellQuests(Call& call, int& claimable) {
    std::string fresh;
    for (const Tables::Quest& quest : call.tables.quests) {
        const std::string id = std::to_string(quest.id);
        const int state = call.player["quests"][id].Int();  // 1: reached, 2: closed
        if (state == 0 && QuestScore(call.player, quest.type) >= quest.limit) {
            call.player.Set("quests", id, 1);
            fresh += (fresh.empty() ? "" : ",") + id;
        }
        claimable += call.player["quests"][id].Int() == 1;
    }
    if (!fresh.empty()) call.Answer("nqc", fresh);
}

}  // namespace

JsonValue DescribeEvent(const Call& call, JsonValue reached) {
    const JsonValue& running = call.player["event"];
    const auto& [type, perStep] = EventOf(call.player);
    JsonValue items;
    for (const Gift& gift : economy::eventGifts) {
        JsonValue item = gift.Json();
        item.Set("cond", perStep * int(items.Size() + 1));
        items.Add(std::move(item));
    }
    return JsonValue::Object{
        {"et", int(type)},
        {"st", type == TYPE_EVENT::attend ? 1 : 2},
        {"step", running["step"].Int()},
        {"score", EventScore(call)},
        {"remain", running["began"].Long() + economy::eventDays * day - call.now},
        {"items", std::move(items)},
        {"new", std::move(reached)},
    };
}

int QuestScore(const Player& player, int type) {
    switch (type) {
        case 1:
            return player.Done(int(Deed::findCoin));
        case 2:
            return player.Stars();
        case 3:
            return player.Done(int(Deed::fever));
        case 4:
            return player.Done(int(Deed::hop));
        case 5:
            return player.Done(int(Deed::leagueRace));
        case 6:
            return player.Done(int(Deed::winRace));
        case 7:
            return player.Done(int(Deed::crazySide));
        case 8:
            return int(player["cars"].Size());
        case 9:
            return int(player["pets"].Size());
        case 10:
            return player.Done(int(Deed::sendKey));
        default:
            return 0;
    }
}

// ---- before and after commands

void Wake(Call& call) {
    call.others = OtherPlayers(call.store, call.uid, call.now);
    FollowClock(call);
    Collect(call);
    EndWeek(call);
    FillHome(call);
    BeginEvent(call);
    call.player.Set("rac_rank", RaceRank(call, call.player.Int("rac_score"), call.now));
}

void BeginDay(Call& call) {
    Player& player = call.player;
    player.Count(TYPE_EVENT::attend);
    player.Set("friendCount", std::min(int(Neighbours().size()), player.Int("friendCount") + 1));
    const std::vector<std::string> friends = NeighboursWhoPlayWith(player, call.now);
    auto someone = [&] { return friends[std::size_t(player.Draw(int(friends.size())))]; };
    Post(call, {'S', "key", someone(), {TYPE_REWARD::key1}}, call.now);
    Post(call, {'R', "key", someone(), {}}, call.now);
    ThrowOldAway(call);
    if (player.Int("stage") >= economy::raceFrom[0]) Challenge(call, {someone(), 0, Levels::RaceTrack(1, player.Draw(2))}, call.now);
}

void TellNews(Call& call) {
    TellEvent(call);
    int quests = 0;
    TellQuests(call, quests);
    auto count = [&](const char* box) {
        return int(std::ranges::count_if(call.player[box].Items(), [&](const JsonValue& item) { return IsThere(item, call.now); }));
    };
    call.Answer("badge", JsonValue::Object{{"gift", count("mails")}, {"vs", count("duels")}, {"quest", quests}});
}

}  // namespace pimlo::server

// Commands of the lobby: its maps, the items found at home, the lucky wheel, quests, collections and mail.
#include <algorithm>
#include "engine/text/Date.h"
#include "engine/text/Split.h"
#include "localserver/Commands.h"
#include "localserver/people/Mail.h"
#include "localserver/people/Town.h"
#include "localserver/rules/News.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

// ---- entering the lobby

JsonValue AdventureLobby(const Call& call) {
    // A chapter size of zero in the tables counts as 1, because the next line divides by it.
    const int chapters = call.tables.chapters, perChapter = std::max(1, call.tables.stagesPerChapter), cleared = call.player.Int("stage");
    // With 20 stages per chapter, 19 cleared stages leave chapter 1 open and the 20th opens
    // chapter 2. After the last chapter the number stays at its maximum.
    const int opened = std::min(chapters, cleared / perChapter + 1);
    JsonValue stages{JsonValue::List{}};
    // Lists the cleared stages and the one after them, which is the next to play, but nothing
    // beyond the last stage.
    for (int id = 1; id <= std::min(cleared + 1, call.tables.LastStage()); id++) {
        // Each entry reads "id:stars:mission". Stage 7 with three stars and its mission done
        // becomes "7:3:1"; stage 8 without a saved result gets its zero from the null check and
        // becomes "8:0:0".
        const JsonValue& reached = call.player["stages"][std::to_string(id)];
        stages.Add(std::to_string(id) + ":" + reached["star"].Text() + (reached["star"].IsNull() ? "0:" : ":") +
                   (reached["mission"].Int() ? "1" : "0"));
    }
    // The requested chapter is clamped to the opened ones, so asking for a locked chapter returns
    // the map of the last opened one.
    return JsonValue::Object{
        {"openedChapter", opened},
        {"lastChapter", chapters},
        {"spc", perChapter},
        {"stage", std::move(stages)},
        {"map", call.levels.ChapterMap(std::clamp(call.request.Int("chapter"), 1, opened))},
    };
}

/// Begins a new day, and a new month, which brings a gift unless it is the player's first.
void Visit(Call& call) {
    const int today = DayOf(call.now), month = engine::Date::FromSeconds(call.now).month;
    const bool isFirst = call.player.Int("day") != today;
    if (isFirst) {
        // A stored month of 0 means that the player has never been here. The month is compared
        // only on the first visit of a day, before the new one is stored, so the gift comes once
        // per change of month.
        if (call.player.Int("month") && call.player.Int("month") != month) {
            call.player.Give(economy::monthlyGift, call.now);
            call.Answer("aumr", economy::monthlyGift.Json());
        }
        call.player.Set("month", month);
        call.player.Set("day", today);
        BeginDay(call);
    }
    call.Answer("visit", JsonValue::Object{{"first", isFirst ? "1" : "0"}, {"today", engine::Date::FromSeconds(call.now).day}});
}

/// Rewards the player for having installed the advertised app. "apps" names the installed ones without a reward so far.
void ThankForApps(Call& call) {
    const auto& [app, stages, gift] = economy::promotion;
    const std::string apps = call.request.Text("apps"), id(app);
    for (std::string_view installed : engine::Split(apps, "|")) {
        // The saved mark makes the reward a single one, even if the client names the app again
        // later or twice in the same list.
        if (installed != app || call.player["apps"].Has(id)) continue;
        call.player.Set("apps", id, 1);
        call.player.Give(gift, call.now);
        JsonValue reward = gift.Json();
        reward.Set("appId", id);
        call.Answer("cpr", JsonValue::List{std::move(reward)});
    }
}

// Visit() and ThankForApps() run first because they can change the player; the lobby is described
// after that, and the account is answered once all gifts have been given.
void Chapter(Call& call) {
    Visit(call);
    ThankForApps(call);
    call.Answer("adv", AdventureLobby(call));
    call.Answer("cra", CrazyLobby(call, call.request.Int("crazy")));
    call.Answer("rac", RaceLobby(call));
    call.Answer("hasEvent", "1");
    call.Answer("friends", Friends(call));
    call.Answer("invited", call.player["invited"].IsNull() ? JsonValue(JsonValue::List{}) : call.player["invited"]);
    // Without a "lastLeague" nothing is said about a league. If its text is empty, the client gets
    // "rewardLeague" without a reward.
    if (const JsonValue& last = call.player["lastLeague"]; !last.IsNull()) {
        // KeepRecord() puts the newest race in front, so record 0 tells when the player last
        // raced.
        const bool hasRaced = WeekOf(call.player["records"][0]["recorded"].Long()) == WeekOf(call.now);
        JsonValue league = JsonValue::Object{{"new", hasRaced ? 0 : 1}};  // a player who has raced this week knows of it already
        if (!last.Text().empty()) league.Set("reward", last);
        call.Answer("rewardLeague", std::move(league));
    }
    call.AnswerAccount();
}

void Crazy(Call& call) { call.Answer("cra", CrazyLobby(call, call.request.Int("crazy"))); }

void Keys(Call& call) { call.AnswerAccount(); }

// ---- gifts

void Event(Call& call) { call.Answer("events", JsonValue::List{DescribeEvent(call, JsonValue::List{})}); }

// Empties the pot into the player's account. The pot maps the number of a reward type, as text, to
// an amount, so its keys have to be numeric for std::stoi. Resetting "homeSince" starts the next
// wait from now.
void TakeFinds(Call& call) {
    const JsonValue finds = call.player["pot"];
    for (const auto& [type, amount] : finds.Members()) { call.player.Give({TYPE_REWARD(std::stoi(type)), amount.Int()}, call.now); }
    call.player.Set("pot", JsonValue::Object{});
    call.player.Set("finds", 0);
    call.player.Set("homeSince", call.now);
    call.AnswerAccount();
}

/// Uses the free spin first, then one that was earned by a video ad.
void Spin(Call& call) {
    if (!call.player.Use(TYPE_REWARD::spin1D, call.now)) {
        // "earnedSpin" is tested before Use(), so that a player who has not earned a spin does not
        // use up the four-hour one.
        if (!call.player.Int("earnedSpin") || !call.player.Use(TYPE_REWARD::spin4H, call.now)) return call.Refuse("spin");
        call.player.Set("earnedSpin", 0);
    }
    call.player.Count(TYPE_EVENT::use_spin);
    // The same slot is sent as "rid" and picks the prize, so what the wheel shows and what the
    // player gets agree.
    const int slot = call.player.Draw(int(economy::wheel.size()));
    call.Answer("rid", slot);
    call.Give("reward", {economy::wheel[std::size_t(slot)]});
    call.AnswerAccount();
}

// ---- quests and collections

void Quests(Call& call) {
    JsonValue items;
    for (const Tables::Quest& quest : call.tables.quests) {
        // A quest without a saved state counts as 0. CloseQuest() accepts only state 1 and turns
        // it into 2.
        const int state = call.player["quests"][std::to_string(quest.id)].Int();
        // The score stops at the limit: 12 of 10 is sent as 10.
        items.Add(JsonValue::Object{
            {"id", quest.id},
            {"score", std::min(quest.limit, QuestScore(call.player, quest.type))},
            {"limit", quest.limit},
            {"status", state},
        });
    }
    call.Answer("items", std::move(items));
}

void CloseQuest(Call& call) {
    const std::string id = std::to_string(call.request.Int("quest"));
    const auto quest = std::ranges::find(call.tables.quests, call.request.Int("quest"), &Tables::Quest::id);
    // State 2 is refused here as well, so a gift cannot be collected twice.
    if (quest == call.tables.quests.end() || call.player["quests"][id].Int() != 1) return call.Refuse("quest");
    call.player.Set("quests", id, 2);
    call.player.Give(quest->gift, call.now);
    call.AnswerAccount();
}

/// Gives the reward of a collection if the player owns enough of its other members.
void TakePrize(Call& call) {
    // 2 means pets; every other value means cars.
    const bool isPets = call.request.Int("cpe") == 2;
    const TYPE_REWARD kind = isPets ? TYPE_REWARD::pet : TYPE_REWARD::car;
    const auto& collections = (isPets ? call.tables.pets : call.tables.cars).collections;
    const auto found = collections.find(call.request.Int("gid"));
    if (found == collections.end()) return call.Refuse("collection");
    const auto& [members, needed, prize] = found->second;
    const auto owned = std::ranges::count_if(members, [&](int pid) { return call.player.Owns(kind, pid); });
    // Owning the prize already is a refusal too, which keeps it from being given twice. If 3
    // members are needed, 2 are refused.
    if (owned < needed || call.player.Owns(kind, prize)) return call.Refuse("collection");
    call.player.Give({kind, 1, prize}, call.now);
    call.AnswerAccount();
}

// ---- mail

void Mail(Call& call) {
    JsonValue items{JsonValue::List{}};
    // Each letter is copied, so "rem" is added to the reply and not to the saved mail.
    for (JsonValue mail : call.player["mails"].Items()) {
        if (!IsThere(mail, call.now)) continue;
        // Seconds left of the week after arrival: a letter that came two days ago has five days,
        // or 432000 seconds.
        mail.Set("rem", mail["at"].Long() + week - call.now);
        items.Add(std::move(mail));
    }
    call.Answer("items", std::move(items));
}

void ReadMail(Call& call) {
    // A copy, so that the letter found in it stays valid after the player's own list has been
    // replaced below.
    JsonValue mails = call.player["mails"], kept;
    const std::string wanted = call.request.Text("mail");
    const auto mail = std::ranges::find_if(mails.Items(), [&](const JsonValue& one) { return one["id"].Text() == wanted; });
    if (mail == mails.Items().end() || !IsThere(*mail, call.now)) return call.Refuse("mail");
    for (const JsonValue& other : mails.Items()) {
        // Compares addresses, not contents, so exactly the letter that was found is dropped.
        if (&other != &*mail) kept.Add(other);
    }
    call.player.Set("mails", std::move(kept));
    if ((*mail)["type"].Text() == "R") {  // a friend has asked for a key; neighbours send one back
        const std::string uid = (*mail)["uid"].Text();
        call.player.Count(Deed::sendKey);
        // Another player gets the key as a letter. For a neighbour, the player is posted a key in
        // return, which arrives after one to five hours.
        if (FindPlayer(call, uid))
            SendTo(call, uid, 'S', {TYPE_REWARD::key1});
        else
            Post(call, {'S', "key", uid, {TYPE_REWARD::key1}}, call.now + hour * (1 + call.player.Draw(5)));
    }
    call.player.Give(Gift::Read((*mail)["reward"]), call.now);
    call.AnswerAccount();
}

}  // namespace

std::span<const Command> LobbyCommands() {
    // Static, because the returned span only refers to the array. Commands that change the player
    // are marked Once, including LOBBY_CHAPTER, which can give gifts.
    static constexpr Command commands[]{
        {"LOBBY_CHAPTER", Command::Once, Chapter}, {"LOBBY_CRAZY", Command::Repeat, Crazy},  {"BATTREY_CHECK", Command::Repeat, Keys},
        {"EVENT", Command::Repeat, Event},         {"POT_GET", Command::Once, TakeFinds},    {"SPIN_GET", Command::Once, Spin},
        {"QUEST", Command::Repeat, Quests},        {"QUEST_GET", Command::Once, CloseQuest}, {"COLLECTION_GET", Command::Once, TakePrize},
        {"MAIL", Command::Repeat, Mail},           {"MAIL_READ", Command::Once, ReadMail},
    };
    return commands;
}

}  // namespace pimlo::server

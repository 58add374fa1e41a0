// From the start of the program to the login, and the heartbeat after it.
#include <algorithm>
#include "engine/text/Hash.h"
#include "engine/text/Split.h"
#include "localserver/Commands.h"
#include "localserver/People.h"
#include "localserver/Prices.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

/// "5|guest-1@4|friend-7": the platforms on which the device is signed in.
std::vector<PlatformUser> PlatformUsers(const Request& request) {
    std::vector<PlatformUser> users;
    const std::string all = request.Text("ps");
    for (std::string_view pair : engine::Split(all, "@")) {
        std::vector<std::string_view> parts = engine::Split(pair, "|");
        if (parts.size() == 2 && !parts[0].empty() && !parts[1].empty()) users.push_back({std::string(parts[0]), std::string(parts[1])});
    }
    return users;
}

void Bundle(Call& call) { call.Answer("sv", "1"); }

/// "" for a stranger. Who shall begin as somebody known does so here.
std::string FindPlayer(Call& call, const PlatformUser& user) {
    std::string uid = call.store.LinkedPlayer(user);
    if (!uid.empty()) return uid;
    std::optional<Player> known = KnownPlayer(call.beginner);
    if (!known) return "";
    uid = call.store.AddPlayer(known->Data());
    call.store.Link(user, uid);
    return uid;
}

JsonValue AccountInfo(Call& call, const std::string& uid, const PlatformUser& user) {
    Player player(call.store.Player(uid).value_or(JsonValue{}));
    JsonValue platforms{JsonValue::List{}};
    for (const PlatformUser& link : call.store.LinksOf(uid)) platforms.Add(JsonValue::Object{{"pt", link.platform}, {"pid", link.id}});
    return JsonValue::Object{
        {"uid", uid},
        {"status", "N"},
        {"active", "1"},
        {"pt", user.platform},
        {"pid", user.id},
        {"nick", player["nick"]},
        {"face", player["face"].Text()},
        {"stage", player.Int("stage")},
        {"coin", player.Int("coin")},
        {"cube", player.Int("cube")},
        {"pf", std::move(platforms)},
    };
}

void Check(Call& call) {
    JsonValue accounts{JsonValue::List{}};
    std::vector<std::string> known;
    for (const PlatformUser& user : PlatformUsers(call.request)) {
        std::string uid = FindPlayer(call, user);
        if (uid.empty() || std::ranges::find(known, uid) != known.end()) continue;
        known.push_back(uid);
        accounts.Add(AccountInfo(call, uid, user));
    }
    call.Answer("accounts", std::move(accounts));
}

/// The account that was asked for, if it is the device's own; without one, the device's own or a new one. "" when it is somebody else's.
std::string SignIn(Call& call, const std::vector<PlatformUser>& users) {
    const std::string wanted = call.request.Text("aid");
    const bool any = wanted == "-1" || wanted.empty();
    for (const PlatformUser& user : users) {
        std::string uid = FindPlayer(call, user);
        if (!uid.empty() && (any || uid == wanted)) return uid;
    }
    if (!any || users.empty()) return "";
    call.Answer("new", "1");
    return call.store.AddPlayer(Player::New(call.request.Text("name")).Data());
}

JsonValue PriceTable() {
    JsonValue table{JsonValue::Object{}};
    for (const auto& [key, price] : prices) table.Set(key, std::to_string(int(price.type)) + ":" + std::to_string(price.price));
    return table;
}

JsonValue Prize(TYPE_REWARD type, int amount) { return JsonValue::Object{{"rt", int(type)}, {"rp", 0}, {"ra", amount}}; }

JsonValue Wheel() {
    using enum TYPE_REWARD;
    return JsonValue::List{Prize(coin, 100), Prize(cube, 1),     Prize(key1, 1),     Prize(booster1, 1),
                           Prize(coin, 300), Prize(booster2, 1), Prize(booster3, 1), Prize(revive, 1)};
}

void Init(Call& call) {
    const std::vector<PlatformUser> users = PlatformUsers(call.request);
    call.Answer("new", "0");
    call.uid = SignIn(call, users);
    if (call.uid.empty()) return call.Refuse(signInAgain);
    call.player = Player(call.store.Player(call.uid).value_or(JsonValue{}));

    for (const PlatformUser& user : users) {
        if (call.store.LinkedPlayer(user).empty()) call.store.Link(user, call.uid);
    }
    call.player.Set("pt", users.front().platform);
    call.player.Set("pid", users.front().id);
    for (const char* choice : {"sms", "push", "public"}) {
        if (call.request.Has(choice)) call.player.Set(choice, call.request.Int(choice));
    }
    if (call.request.Has("face")) call.player.Set("face", call.request.Text("face"));

    const std::string token = engine::Hex(engine::RandomBytes(16));
    call.store.OpenSession(token, call.uid);
    call.store.ForgetAnswers(call.uid);

    call.Answer("uid", call.uid);
    call.Answer("tk", token + "|1");
    call.Answer("lastChapter", 10);
    call.Answer("spc", 10);
    call.Answer("ppt", PriceTable());
    call.Answer("badge", JsonValue::Object{{"gift", 0}, {"vs", 0}, {"quest", 0}});
    call.Answer("kmx", JsonValue::List{Player::mostKeys, Player::mostKeys, Player::mostKeys});
    call.Answer("spin", Wheel());
    call.AnswerAccount();
}

void Ping(Call&) {}  // the shared part of every reply is all that it is for

}  // namespace

std::span<const Command> StartCommands() {
    static constexpr Command commands[]{
        {"BUNDLE", Command::Open, Bundle},
        {"CHECK", Command::Open, Check},
        {"INIT", Command::Open, Init},
        {"PING", Command::Repeat, Ping},
    };
    return commands;
}

}  // namespace pimlo::server

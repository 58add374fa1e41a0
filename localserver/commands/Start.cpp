// Commands from the start of the client to the login, and the heartbeat after it.
#include <algorithm>
#include "engine/text/Hash.h"
#include "engine/text/Split.h"
#include "localserver/Commands.h"
#include "localserver/people/KnownPlayers.h"
#include "localserver/rules/News.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

/// "5|guest-1@4|friend-7": the users who are signed in on the device, by platform.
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

/// Returns the accounts that belong to the device's users. If there are none and the server was started with --beginner, creates that known
/// player.
std::vector<std::string> FindPlayers(Call& call, const std::vector<PlatformUser>& users) {
    std::vector<std::string> found;
    for (const PlatformUser& user : users) {
        const std::string uid = call.store.LinkedPlayer(user);
        if (uid.empty() || std::ranges::find(found, uid) != found.end()) continue;
        if (Player(call.store.Player(uid).value_or(JsonValue{})).State(call.now).code == 'D')
            call.store.DeletePlayer(uid);
        else
            found.push_back(uid);
    }
    if (!found.empty() || users.empty()) return found;
    if (std::optional<Player> known = KnownPlayer(call.beginner, call.now, call.levels)) {
        found.push_back(call.store.AddPlayer(known->Data()));
        call.store.Link(users.front(), found.front());
    }
    return found;
}

/// Returns one user of each platform for an account, since the client signs out of all others. The device's users come first, including
/// those that the login is going to link.
std::vector<PlatformUser> PlatformsOf(Call& call, const std::string& uid, const std::vector<PlatformUser>& users) {
    std::vector<PlatformUser> all = users;
    std::erase_if(all, [&](const PlatformUser& user) {
        const std::string owner = call.store.LinkedPlayer(user);
        return !owner.empty() && owner != uid;
    });
    for (const PlatformUser& link : call.store.LinksOf(uid)) {
        if (std::ranges::find(all, link.platform, &PlatformUser::platform) == all.end()) all.push_back(link);
    }
    return all;
}

JsonValue AccountInfo(Call& call, const std::string& uid, const std::vector<PlatformUser>& users) {
    Player player(call.store.Player(uid).value_or(JsonValue{}));
    JsonValue platforms{JsonValue::List{}};
    for (const PlatformUser& user : PlatformsOf(call, uid, users))
        platforms.Add(JsonValue::Object{{"pt", user.platform}, {"pid", user.id}});
    const PlatformUser& own = *std::ranges::find_if(users, [&](const PlatformUser& user) { return call.store.LinkedPlayer(user) == uid; });
    const AccountState state = player.State(call.now);
    JsonValue info = JsonValue::Object{
        {"uid", uid},
        {"status", std::string(1, state.code)},
        {"active", "1"},
        {"pt", own.platform},
        {"pid", own.id},
        {"nick", player["nick"]},
        {"face", player["face"].Text()},
        {"stage", player.Int("stage")},
        {"coin", player.Int("coin")},
        {"cube", player.Int("cube")},
        {"log_t", player["seen"].Long(call.now)},
        {"pf", std::move(platforms)},
    };
    if (state.secondsLeft) info.Set(state.code == 'U' ? "del_t" : "ban_t", state.secondsLeft);
    return info;
}

void Check(Call& call) {
    const std::vector<PlatformUser> users = PlatformUsers(call.request);
    JsonValue accounts{JsonValue::List{}};
    std::string own;
    for (const std::string& uid : FindPlayers(call, users)) {
        accounts.Add(AccountInfo(call, uid, users));
        own += uid + ",";
    }
    // For Restore(): its request names a single user, who may not be linked to the account yet.
    if (const std::string asker = call.request.About(Request::PlatformId); !asker.empty()) call.store.KeepNote(asker, "accounts", own);
    call.Answer("accounts", std::move(accounts));
}

/// Returns the requested account if it belongs to the device. If none was requested, returns the device's account or creates one. Returns
/// "" if the requested one is somebody else's.
std::string SignIn(Call& call, const std::vector<PlatformUser>& users) {
    const std::string wanted = call.request.Text("aid");
    const bool any = wanted == "-1" || wanted.empty();
    for (const std::string& uid : FindPlayers(call, users)) {
        if (any || uid == wanted) return uid;
    }
    if (!any || users.empty()) return "";
    Player beginner = Player::New(WithoutMarks(call.request.Short("name", economy::longestName)));
    beginner.Set("bornBy", call.request.id);
    return call.store.AddPlayer(beginner.Data());
}

JsonValue PriceTable() {
    JsonValue table{JsonValue::Object{}};
    for (const auto& [key, price] : economy::prices) table.Set(key, std::to_string(int(price.type)) + ":" + std::to_string(price.price));
    return table;
}

JsonValue MostKeys() {
    JsonValue most;
    for (const Refill& refill : economy::refills) {
        if (refill.what <= TYPE_REWARD::key3) most.Add(refill.most);
    }
    return most;
}

void Init(Call& call) {
    const std::vector<PlatformUser> users = PlatformUsers(call.request);
    call.uid = SignIn(call, users);
    if (call.uid.empty()) return call.Refuse(signInAgain);
    call.player = Player(call.store.Player(call.uid).value_or(JsonValue{}));
    if (call.player.State(call.now).code != 'N') return call.Refuse(signInAgain);
    Wake(call);

    for (const PlatformUser& user : users) {
        if (call.store.LinkedPlayer(user).empty()) call.store.Link(user, call.uid);
    }
    call.player.Set("pt", users.front().platform);
    call.player.Set("pid", users.front().id);
    call.player.Set("seen", call.now);
    for (const char* choice : {"sms", "push", "public"}) {
        if (call.request.Has(choice)) call.player.Set(choice, std::clamp(call.request.Int(choice), 0, 3));
    }
    if (call.request.Has("face")) call.player.Set("face", call.request.Short("face", economy::longestAddress));

    const std::string token = engine::Hex(engine::RandomBytes(16));
    call.store.OpenSession(token, call.uid);

    call.Answer("new", call.player["bornBy"].Text() == call.request.id ? "1" : "0");  // also if the first reply was lost
    call.Answer("uid", call.uid);
    call.Answer("tk", token + "|1");
    call.Answer("lastChapter", call.tables.chapters);
    call.Answer("spc", call.tables.stagesPerChapter);
    call.Answer("ppt", PriceTable());
    call.Answer("kmx", MostKeys());
    call.Answer("spin", List(economy::wheel));
    call.Answer("friends", Friends(call));
    call.AnswerAccount();
}

void Ping(Call&) {}  // the client only needs what every reply contains

}  // namespace

std::span<const Command> StartCommands() {
    static constexpr Command commands[]{
        {"BUNDLE", Command::Open, Bundle},    {"CHECK", Command::Open, Check}, {"INIT", Command::Open, Init},
        {"PING", Command::Repeat, Ping},      {"EXIT", Command::Repeat, Ping}, {"DEBUG_LOG", Command::Repeat, Ping},
        {"REDIS_LOG", Command::Repeat, Ping},
    };
    return commands;
}

}  // namespace pimlo::server

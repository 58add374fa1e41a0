// Friends live on the server. They answer after a while.
#include <algorithm>
#include "engine/text/Split.h"
#include "localserver/Commands.h"
#include "localserver/Neighbours.h"
#include "localserver/News.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

constexpr std::int64_t betweenKeys = 12 * hour;

int Wait(const Call& call, const std::string& uid, const char* what) {
    return int(std::max<std::int64_t>(0, call.player[what][uid].Long() - call.now));
}

void TellFriends(Call& call) { call.Answer("friends", Friends(call)); }

/// Those who are not on the server yet get an invitation; each brings somebody new.
void Invite(Call& call) {
    JsonValue result{JsonValue::List{}}, invited = call.player["invited"];
    const std::string ids = call.request.Text("friend");
    for (std::string_view id : engine::Split(ids, ",")) {
        const JsonValue one = JsonValue::Object{{"pid", id}};
        if (id.empty()) continue;
        result.Add(one);
        if (std::ranges::find(invited.Items(), one) != invited.Items().end()) continue;
        invited.Add(one);
        call.player.Count(TYPE_EVENT::invite);
        call.player.Set("friendCount", std::min(int(Neighbours().size()), call.player.Int("friendCount") + 1));
    }
    call.player.Set("invited", std::move(invited));
    call.Answer("result", std::move(result));
    call.AnswerAccount();
}

/// To each friend whose time has come; a key comes back within some minutes.
void Exchange(Call& call, const char* what, std::int64_t soonest, void (*onEach)(Call&)) {
    JsonValue result{JsonValue::List{}};
    const std::string ids = call.request.Text("friend");
    for (std::string_view part : engine::Split(ids, ",")) {
        const std::string uid(part);
        const Neighbour* one = FindNeighbour(uid);
        if (!one) continue;
        if (Wait(call, uid, what) == 0) {
            call.player.Set(what, uid, call.now + betweenKeys);
            Post(call, {'S', "key", uid, {TYPE_REWARD::key1}}, call.now + soonest + minute * call.player.Draw(30));
            onEach(call);
        }
        result.Add(JsonValue::Object{{"uid", uid}, {"pid", Describe(*one, call.now, "")["pid"]}, {what, Wait(call, uid, what)}});
    }
    call.Answer("result", std::move(result));
    call.AnswerAccount();
}

void SendKey(Call& call) {
    Exchange(call, "send", hour, [](Call& sent) { sent.player.Count(Deed::sendKey); });
}
void AskForKey(Call& call) {
    Exchange(call, "ask", minute, [](Call&) {});
}

}  // namespace

JsonValue Friends(const Call& call) {
    JsonValue friends{JsonValue::List{}};
    for (const Neighbour& one : Neighbours().first(std::size_t(call.player.Int("friendCount")))) {
        JsonValue described = Describe(one, call.now, call.host);
        for (const char* what : {"send", "ask"}) described.Set(what, Wait(call, described["uid"].Text(), what));
        friends.Add(std::move(described));
    }
    return friends;
}

std::span<const Command> FriendCommands() {
    static constexpr Command commands[]{
        {"FRIEND", Command::Repeat, TellFriends},
        {"FRIEND_INVITE", Command::Once, Invite},
        {"FRIEND_SEND_BATTERY", Command::Once, SendKey},
        {"FRIEND_REQUEST_BATTERY", Command::Once, AskForKey},
    };
    return commands;
}

}  // namespace pimlo::server

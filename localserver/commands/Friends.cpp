// Friends: the neighbours, who answer after a while, and the other players on this server.
#include <algorithm>
#include "engine/text/Split.h"
#include "localserver/Commands.h"
#include "localserver/people/Mail.h"
#include "localserver/people/Neighbours.h"
#include "localserver/people/Town.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

constexpr std::int64_t betweenKeys = 12 * hour;

/// Seconds until the player may "send" this friend a key, or "ask" for one, again.
int Wait(const Call& call, const std::string& uid, const char* what) {
    return int(std::max<std::int64_t>(0, call.player[what][uid].Long() - call.now));
}

void TellFriends(Call& call) { call.Answer("friends", Friends(call)); }

/// Most neighbours accept within a day, and bring a key.
void Invite(Call& call) {
    JsonValue result{JsonValue::List{}}, invited = call.player["invited"];
    const std::string ids = call.request.Text("friend");
    for (std::string_view id : engine::Split(ids, ",")) {
        const std::string uid = UidOnNetwork(std::string(id));
        if (!FindNeighbour(uid)) continue;
        const JsonValue one = JsonValue::Object{{"pid", id}};
        result.Add(one);
        if (std::ranges::find(invited.Items(), one) != invited.Items().end()) continue;
        invited.Add(one);
        call.player.Count(TYPE_EVENT::invite);
        if (call.player.Draw(5) == 0) continue;
        const std::int64_t arrival = call.now + minute * (10 + call.player.Draw(24 * 60));
        call.player.Set("guests", uid, arrival);
        Post(call, {'S', "key", uid, {TYPE_REWARD::key1}}, arrival);
    }
    call.player.Set("invited", std::move(invited));
    call.Answer("result", std::move(result));
    call.AnswerAccount();
}

/// Sends keys to friends, or asks for them, where enough time has passed. Neighbours answer with a key, other players get a letter.
void Exchange(Call& call, const char* what, std::int64_t soonest) {
    const bool isGift = what == std::string_view("send");
    JsonValue result{JsonValue::List{}};
    const std::string ids = call.request.Text("friend");
    for (std::string_view part : engine::Split(ids, ",")) {
        const std::string uid(part);
        if (!Describe(call, uid)) continue;
        if (Wait(call, uid, what) == 0) {
            call.player.Set(what, uid, call.now + betweenKeys);
            if (FindNeighbour(uid))
                Post(call, {'S', "key", uid, {TYPE_REWARD::key1}}, call.now + soonest + minute * call.player.Draw(30));
            else
                SendTo(call, uid, isGift ? 'S' : 'R', {isGift ? TYPE_REWARD::key1 : TYPE_REWARD::none});
            if (isGift) call.player.Count(Deed::sendKey);
        }
        result.Add(JsonValue::Object{{"uid", uid}, {"pid", NetworkId(uid)}, {what, Wait(call, uid, what)}});
    }
    call.Answer("result", std::move(result));
    call.AnswerAccount();
}

void SendKey(Call& call) { Exchange(call, "send", hour); }
void AskForKey(Call& call) { Exchange(call, "ask", minute); }

}  // namespace

JsonValue Friends(const Call& call) {
    JsonValue friends{JsonValue::List{}};
    for (const std::string& uid : FriendsOf(call)) {
        JsonValue described = *Describe(call, uid);
        for (const char* what : {"send", "ask"}) described.Set(what, Wait(call, uid, what));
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

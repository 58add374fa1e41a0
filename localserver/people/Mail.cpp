/*
 * Keeps the player's two boxes, "mails" and "duels", and carries items between players. Post and
 * Challenge put an item straight into a box of the call's own player. SendTo leaves a parcel in
 * the store under the other player's uid instead, and that player's Collect later moves it into
 * the box that the parcel names. Both ways end in PutInto, which gives out the ids, so a parcel
 * has none while it waits.
 */
#include "localserver/people/Mail.h"
#include <algorithm>
#include "localserver/Commands.h"
#include "localserver/people/Town.h"

namespace pimlo::server {

using engine::JsonValue;

/// Adds an item with a new id to one of the player's boxes. A new challenge replaces the last one of the same friend.
static void PutInto(Player& player, const std::string& box, JsonValue item) {
    // Both boxes share this counter. It is not lowered when an item goes, so ids do not come back:
    // after 8, the next item gets "9", whether mail or challenge.
    const int number = player.Int("letters") + 1;
    player.Set("letters", number);
    item.Set("id", std::to_string(number));
    if (box == "duels") {
        JsonValue others;
        for (const JsonValue& duel : player[box].Items()) {
            if (duel["uid"] != item["uid"]) others.Add(duel);
        }
        player.Set(box, std::move(others));
        // A challenge from a friend who owes an answer settles it: the deadline noted by SendTo
        // drops to 0. Friends without an entry get none.
        if (!player["owed"][item["uid"].Text()].IsNull()) player.Set("owed", item["uid"].Text(), 0);
    }
    player.Add(box, std::move(item));
}

static JsonValue Written(const Letter& letter, const std::string& nick, std::int64_t arrival) {
    JsonValue mail = JsonValue::Object{{"type", std::string(1, letter.type)}, {"msg", letter.text}, {"at", arrival}};
    if (!letter.from.empty()) {
        mail.Set("uid", letter.from);
        mail.Set("nick", nick);
    }
    if (letter.gift.type != TYPE_REWARD::none) mail.Set("reward", letter.gift.Json());
    return mail;
}
static JsonValue Written(const Duel& duel, std::int64_t arrival) {
    return JsonValue::Object{{"uid", duel.uid},   {"turn", duel.turn}, {"map", duel.track},
                             {"file", duel.file}, {"mine", duel.mine}, {"at", arrival}};
}

void Post(Call& call, const Letter& letter, std::int64_t arrival) {
    const auto sender = Describe(call, letter.from);
    // An unknown uid gives an empty nick. With no sender at all, Written leaves out both uid and
    // nick.
    PutInto(call.player, "mails", Written(letter, sender ? (*sender)["nick"].Text() : "", arrival));
}
void Challenge(Call& call, const Duel& duel, std::int64_t arrival) { PutInto(call.player, "duels", Written(duel, arrival)); }

bool IsThere(const JsonValue& mail, std::int64_t now) { return mail["at"].Long() <= now && now < mail["at"].Long() + week; }

void ThrowOldAway(Call& call) {
    for (const char* box : {"mails", "duels"}) {
        JsonValue kept;
        for (const JsonValue& item : call.player[box].Items()) {
            // Unlike IsThere, this does not ask whether the item has arrived, so those still on
            // their way are kept.
            if (call.now < item["at"].Long() + week) kept.Add(item);
        }
        call.player.Set(box, std::move(kept));
    }
}

// ---- between the players on this server

void SendTo(Call& call, const std::string& uid, char type, const Gift& gift) {
    const Letter letter{type, "key", call.uid, gift};
    call.store.Leave(uid, JsonValue::Object{{"box", "mails"}, {"item", Written(letter, call.player["nick"].Text(), call.now)}});
}
void SendTo(Call& call, const std::string& uid, Duel duel) {
    // The receiver has to see the sender here, so the uid that the caller filled in is replaced.
    duel.uid = call.uid;
    call.store.Leave(uid, JsonValue::Object{{"box", "duels"}, {"item", Written(duel, call.now)}});
    call.player.Set("owed", uid, call.now + week);  // until then the friend may answer
}

void Collect(Call& call) {
    for (const JsonValue& parcel : call.store.Collect(call.uid)) {
        JsonValue item = parcel["item"];
        item.Set("at", std::min(item["at"].Long(), call.now));  // the clock may have been set back
        PutInto(call.player, parcel["box"].Text(), std::move(item));
    }
}

}  // namespace pimlo::server

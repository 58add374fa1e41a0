/*
 * Applies the rules for what a player owns to one JSON object. Nothing ticks in the background:
 * refills and passes are stored with moments, and their present state is worked out from the `now`
 * that the caller passes. Give sends each gift to the method for its kind, while Pay, Use, UseKey
 * and TakeItem take things away and return false, with nothing taken, when there is not enough.
 * Account puts the result into the form of a reply without changing the player.
 */
#include "localserver/Player.h"
#include <algorithm>

namespace pimlo::server {

using engine::JsonValue;
using enum TYPE_REWARD;

namespace {

/// A kind of money: its key in the player's data, and the event that counts what is spent.
struct Purse {
    const char* name;
    TYPE_EVENT paying;
};
Purse PurseOf(TYPE_MONEY money) {
    switch (money) {
        case TYPE_MONEY::coin:
            return {"coin", TYPE_EVENT::use_coin};
        case TYPE_MONEY::cube:
            return {"cube", TYPE_EVENT::use_cube};
        case TYPE_MONEY::bube:
            return {"bube", TYPE_EVENT::use_bube};
        default:
            // The null name marks money without a purse: Pay refuses it and Earn ignores it.
            return {};
    }
}

// `what` must be in economy::refills, as the search result is used unchecked.
const Refill& RefillOf(TYPE_REWARD what) { return *std::ranges::find(economy::refills, what, &Refill::what); }

std::string Key(TYPE_REWARD type) { return std::to_string(int(type)); }

}  // namespace

Player Player::New(std::string nick) {
    Player player(JsonValue::Object{
        {"nick", std::move(nick)},
        {"sms", 3},
        {"push", 3},
        {"public", 1},
        {"car", economy::firstCar},
        {"pet", economy::firstPet},
        {"cars", JsonValue::List{economy::firstCar}},
        {"pets", JsonValue::List{economy::firstPet}},
        {"stage", 0},
        {"friendCount", 4},
    });
    // There is no clock here, so gifts count from moment 0. A refill still gets its full count
    // plus the gift.
    for (const Gift& gift : economy::firstThings) player.Give(gift, 0);
    return player;
}

void Player::Set(std::string_view object, std::string_view key, JsonValue value) {
    // Members are read as const, so the object is copied, changed and put back whole.
    JsonValue changed = data[object];
    changed.Set(key, std::move(value));
    data.Set(object, std::move(changed));
}
void Player::Add(std::string_view list, JsonValue item) {
    JsonValue changed = data[list];
    changed.Add(std::move(item));
    data.Set(list, std::move(changed));
}

AccountState Player::State(std::int64_t now) const {
    const std::string code = data["state"].Text();
    if (code.empty() || code == "N") return {};
    const std::int64_t ends = data["stateEnds"].Long();
    // When its time is up, a pending deletion (U) becomes D, and any other state returns to
    // normal. An end of 0 means that the state does not run out.
    if (ends && ends <= now) return {code == "U" ? 'D' : 'N'};
    return {code[0], ends ? int(ends - now) : 0};
}

bool Player::Pay(const DPrice& price) {
    // Comes before the purse is looked up, so something free can be had whatever its type of
    // money.
    if (price.price <= 0) return true;
    const Purse purse = PurseOf(price.type);
    if (!purse.name || Int(purse.name) < price.price) return false;
    Set(purse.name, Int(purse.name) - price.price);
    Count(purse.paying, price.price);
    return true;
}

void Player::Earn(TYPE_MONEY money, int amount) {
    constexpr int most = 1'000'000'000;
    const Purse purse = PurseOf(money);
    // Both limits are needed: with the amount and the purse at no more than a billion each, the
    // sum still fits an int.
    if (purse.name && amount > 0) Set(purse.name, std::min(most, Int(purse.name) + std::min(most, amount)));
}

// ---- refills: a count at a moment, to which one is added for each interval since then

int Player::Ready(TYPE_REWARD what, std::int64_t now) const {
    const auto& [_, most, seconds] = RefillOf(what);
    const JsonValue& state = data["refills"][Key(what)];
    // Nothing is stored until the first change, and until then everything is there.
    if (state.IsNull()) return most;
    const int count = state["count"].Int();
    // Gifts can lift the count above the limit. It then stays as it is and does not grow.
    if (count >= most) return count;
    // With a limit of 5, an interval of 1800 and a count of 2 from 4000 seconds ago, 4000 / 1800 =
    // 2 have grown, which makes 4. A clock set back adds nothing.
    const std::int64_t grown = std::max<std::int64_t>(0, now - state["since"].Long()) / seconds;
    return int(std::min<std::int64_t>(most, count + grown));
}

int Player::Wait(TYPE_REWARD what, std::int64_t now) const {
    const auto& [_, most, seconds] = RefillOf(what);
    if (Ready(what, now) >= most) return 0;
    // In the same example 4000 % 1800 = 400 seconds of the interval have passed, so 1400 remain.
    return int(seconds - std::max<std::int64_t>(0, now - data["refills"][Key(what)]["since"].Long()) % seconds);
}

void Player::AddReady(TYPE_REWARD what, int count, std::int64_t now) {
    // Keeps the progress of the interval that has begun.
    const int wait = Wait(what, now);
    // Continuing the example, `since` becomes now - 400, so using one leaves 3 and still 1400
    // seconds to wait. If all were there, the interval begins now.
    const std::int64_t since = wait ? now - (RefillOf(what).seconds - wait) : now;
    Set("refills", Key(what), JsonValue::Object{{"count", Ready(what, now) + count}, {"since", since}});
}

bool Player::Use(TYPE_REWARD what, std::int64_t now) {
    if (Ready(what, now) < 1) return false;
    AddReady(what, -1, now);
    return true;
}

int Player::PassSeconds(TYPE_REWARD pass, std::int64_t now) const {
    return int(std::max<std::int64_t>(0, data["passes"][Key(pass)].Long() - now));
}

bool Player::UseKey(int mode, std::int64_t now) {
    // A pass for all modes or for this one makes the key free. The sums rely on the enum values of
    // the three modes following one another.
    const bool isFree = PassSeconds(keysFT, now) || PassSeconds(TYPE_REWARD(int(key1FT) + mode - 1), now);
    if (!isFree && !Use(TYPE_REWARD(int(key1) + mode - 1), now)) return false;
    // Keys used under a pass count as well.
    Count(TYPE_EVENT(int(TYPE_EVENT::use_key1) + mode - 1));
    return true;
}

// ---- possessions

void Player::AddItems(TYPE_REWARD type, int count) { Set("items", Key(type), std::max(0, Items(type) + count)); }

bool Player::TakeItem(TYPE_REWARD type) {
    if (Items(type) < 1) return false;
    AddItems(type, -1);
    return true;
}

bool Player::Owns(TYPE_REWARD carOrPet, int id) const {
    const auto& owned = data[carOrPet == car ? "cars" : "pets"].Items();
    return std::ranges::find(owned, id, [](const JsonValue& item) { return item.Int(); }) != owned.end();
}

void Player::Give(const Gift& gift, std::int64_t now) {
    switch (gift.type) {
        case none:
            return;
        case coin:
        case cube:
        case bube:
            // Relies on the three kinds of money having the same numbers in TYPE_REWARD and
            // TYPE_MONEY.
            return Earn(TYPE_MONEY(int(gift.type)), gift.amount);
        case key1:
        case key2:
        case key3:
        case spin1D:
        case spin4H:
        case tbox1D:
        case tbox4H:
        case cube4H:
            return AddReady(gift.type, gift.amount, now);
        case key1FT:
        case key2FT:
        case key3FT:
        case keysFT:
            // Stores the moment at which the pass ends. Time left is kept: 10 minutes left and a
            // gift of 30 end 40 minutes from now.
            return Set("passes", Key(gift.type), now + PassSeconds(gift.type, now) + gift.amount * minute);
        case car:
        case pet:
            if (Owns(gift.type, gift.param)) return Earn(TYPE_MONEY::bube, economy::bubeForDouble);
            return Add(gift.type == car ? "cars" : "pets", gift.param);
        default:
            AddItems(gift.type, gift.amount);
    }
}

// ---- actions

void Player::Count(int deed, int times) {
    if (times > 0) Set("deeds", std::to_string(deed), Done(deed) + times);
}

int Player::Stars() const {
    int stars = 0;
    for (const auto& [id, stage] : data["stages"].Members()) stars += stage["star"].Int();
    return stars;
}

int Player::Draw(int below) {
    // A linear congruential step that wraps at 64 bits. Its low bits repeat after short periods,
    // so the result comes from the upper 31, which also fit an int. `below` must be above 0.
    const auto luck = std::uint64_t(data["luck"].Long()) * 6364136223846793005u + 1442695040888963407u;
    Set("luck", std::int64_t(luck));
    return int((luck >> 33) % std::uint64_t(below));
}

JsonValue Player::Account(const std::string& uid, std::int64_t now) const {
    JsonValue account = JsonValue::Object{{"uid", uid}};
    for (const char* same : {"pt", "pid", "nick", "face", "sms", "push", "public", "car", "pet", "cars", "pets"}) {
        // Keys without a value are left out of the reply, while the counts below are sent in any
        // case.
        if (!data[same].IsNull()) account.Set(same, data[same]);
    }
    for (const char* count : {"stage", "rac_rank", "rac_score", "adv_rank", "adv_score", "coin", "bube", "cube"}) {
        account.Set(count, Int(count));
    }
    account.Set("stars", Stars());

    // cnt: how many there are. rem: seconds until the next one, or that a pass still lasts.
    JsonValue tickets;
    for (const Refill& refill : economy::refills) {
        const JsonValue state = JsonValue::Object{{"cnt", Ready(refill.what, now)}, {"rem", Wait(refill.what, now)}};
        // Keys go straight into the account as "key1" to "key3"; other refills go into "regen"
        // under the number of their type.
        if (refill.what <= key3)
            account.Set("key" + std::to_string(int(refill.what) - int(key1) + 1), state);
        else
            tickets.Set(Key(refill.what), state);
    }
    for (const TYPE_REWARD pass : {key1FT, key2FT, key3FT, keysFT}) {
        const int left = PassSeconds(pass, now);
        tickets.Set(Key(pass), JsonValue::Object{{"cnt", left > 0 ? 1 : 0}, {"rem", left}});
    }
    account.Set("regen", std::move(tickets));
    // Without any items the client gets an empty object, not null.
    account.Set("item", data["items"].IsNull() ? JsonValue(JsonValue::Object{}) : data["items"]);
    account.Set("pot", data["pot"].IsNull() ? JsonValue(JsonValue::Object{}) : data["pot"]);
    return account;
}

}  // namespace pimlo::server

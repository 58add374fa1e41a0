#include "localserver/Player.h"
#include <algorithm>

namespace pimlo::server {

using engine::JsonValue;

namespace {

const char* PurseOf(TYPE_MONEY money) {
    switch (money) {
        case TYPE_MONEY::coin:
            return "coin";
        case TYPE_MONEY::cube:
            return "cube";
        case TYPE_MONEY::bube:
            return "bube";
        default:
            return nullptr;
    }
}

std::string KeysOf(int mode) { return "keys" + std::to_string(mode); }

}  // namespace

Player Player::New(std::string nick) {
    return Player(JsonValue::Object{
        {"nick", std::move(nick)},
        {"sms", 3},
        {"push", 3},
        {"public", 1},
        {"car", 1},
        {"pet", 1},
        {"cars", JsonValue::List{1}},
        {"pets", JsonValue::List{1}},
        {"coin", 1000},
        {"cube", 10},
        {"items", JsonValue::Object{{"21", 1}}},
        {"stage", 0},
    });
}

bool Player::Pay(TYPE_MONEY money, int price) {
    if (price <= 0 || money == TYPE_MONEY::free) return price <= 0;
    const char* purse = PurseOf(money);
    if (!purse || Int(purse) < price) return false;
    Set(purse, Int(purse) - price);
    return true;
}

void Player::Earn(TYPE_MONEY money, int amount) {
    if (const char* purse = PurseOf(money); purse && amount > 0) Set(purse, Int(purse) + amount);
}

// ---- keys: so many at a moment; since then one more for every 20 minutes

int Player::Keys(int mode, std::int64_t now) const {
    const JsonValue& keys = data[KeysOf(mode)];
    if (keys.IsNull()) return mostKeys;
    int count = keys["count"].Int();
    if (count >= mostKeys) return count;
    std::int64_t grown = std::max<std::int64_t>(0, now - keys["since"].Long()) / secondsPerKey;
    return int(std::min<std::int64_t>(mostKeys, count + grown));
}

void Player::AddKeys(int mode, int count, std::int64_t now) {
    int before = Keys(mode, now);
    // A key that is growing goes on growing.
    std::int64_t since = now;
    if (const JsonValue& keys = data[KeysOf(mode)]; before < mostKeys) since = now - (now - keys["since"].Long()) % secondsPerKey;
    Set(KeysOf(mode), JsonValue::Object{{"count", before + count}, {"since", since}});
}

bool Player::UseKey(int mode, std::int64_t now) {
    if (Keys(mode, now) < 1) return false;
    AddKeys(mode, -1, now);
    return true;
}

JsonValue Player::KeyState(int mode, std::int64_t now) const {
    int count = Keys(mode, now);
    std::int64_t left = 0;
    if (count < mostKeys) left = secondsPerKey - (now - data[KeysOf(mode)]["since"].Long()) % secondsPerKey;
    return JsonValue::Object{{"cnt", count}, {"rem", left}};
}

// ---- what is owned

void Player::AddItems(TYPE_REWARD type, int count) {
    JsonValue items = data["items"];
    items.Set(std::to_string(int(type)), std::max(0, Items(type) + count));
    Set("items", std::move(items));
}

void Player::Own(std::string_view list, int id) {
    JsonValue owned = data[list];
    if (std::ranges::find(owned.Items(), id, [](const JsonValue& item) { return item.Int(); }) != owned.Items().end()) return;
    owned.Add(id);
    Set(list, std::move(owned));
}

void Player::Give(const JsonValue& reward, std::int64_t now) {
    const auto type = TYPE_REWARD(reward["rt"].Int());
    const int amount = reward["ra"].Int();
    switch (type) {
        case TYPE_REWARD::none:
            break;
        case TYPE_REWARD::coin:
            Earn(TYPE_MONEY::coin, amount);
            break;
        case TYPE_REWARD::cube:
            Earn(TYPE_MONEY::cube, amount);
            break;
        case TYPE_REWARD::bube:
            Earn(TYPE_MONEY::bube, amount);
            break;
        case TYPE_REWARD::key1:
        case TYPE_REWARD::key2:
        case TYPE_REWARD::key3:
            AddKeys(int(type) - int(TYPE_REWARD::key1) + 1, amount, now);
            break;
        case TYPE_REWARD::car:
            Own("cars", reward["rp"].Int());
            break;
        case TYPE_REWARD::pet:
            Own("pets", reward["rp"].Int());
            break;
        default:
            AddItems(type, amount);
    }
}

int Player::Stars() const {
    int stars = 0;
    for (const auto& [id, stage] : data["stages"].Members()) stars += stage["star"].Int();
    return stars;
}

JsonValue Player::Account(const std::string& uid, std::int64_t now) const {
    JsonValue account = JsonValue::Object{{"uid", uid}};
    for (const char* same : {"pt", "pid", "nick", "face", "sms", "push", "public", "car", "pet", "cars", "pets"}) {
        if (!data[same].IsNull()) account.Set(same, data[same]);
    }
    for (const char* count : {"stage", "rac_rank", "rac_score", "adv_rank", "adv_score", "coin", "bube", "cube"}) {
        account.Set(count, Int(count));
    }
    account.Set("stars", Stars());
    for (int mode = 1; mode <= 3; mode++) account.Set("key" + std::to_string(mode), KeyState(mode, now));

    // Passes, spins and boxes. A free spin and a free cube are always there: the client asks without end for what is neither there nor on
    // its way.
    JsonValue tickets;
    for (int type = 7; type <= 15; type++) {
        bool there = type == 11 || type == 15;
        tickets.Set(std::to_string(type), JsonValue::Object{{"cnt", there ? 1 : 0}, {"rem", type == 12 ? 14400 : 0}});
    }
    account.Set("regen", std::move(tickets));
    account.Set("item", data["items"].IsNull() ? JsonValue(JsonValue::Object{}) : data["items"]);
    account.Set("pot", data["pot"].IsNull() ? JsonValue(JsonValue::Object{}) : data["pot"]);
    return account;
}

}  // namespace pimlo::server

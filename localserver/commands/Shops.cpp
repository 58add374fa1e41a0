// The shops. The price and the goods change hands in one transaction, or not at all.
#include <algorithm>
#include <iterator>
#include "localserver/Commands.h"
#include "localserver/rules/Boxes.h"

namespace pimlo::server {

using engine::JsonValue;
using enum TYPE_REWARD;

namespace {

JsonValue Shelf(const std::vector<Product>& products, int firstPicture) {
    JsonValue items;
    for (const Product& product : products) {
        items.Add(JsonValue::Object{
            {"id", product.id},
            {"mt", int(product.money)},
            {"price", product.price},
            {"amount", product.gifts.front().amount},
            {"icon", std::to_string(firstPicture + int(items.Size()))},
            {"name", product.name},
            {"desc", product.praise},
        });
    }
    return items;
}

void CoinShop(Call& call) { call.Answer("items", Shelf(economy::coinShop, 1)); }
/// The account tells the client how many video ads are left for the free product.
void CubeShop(Call& call) {
    call.Answer("items", Shelf(economy::cubeShop, 0));
    call.AnswerAccount();
}
void CardShop(Call& call) { call.Answer("items", Shelf(economy::cardShop, 1)); }

const Product* Find(const std::vector<Product>& products, const std::string& id) {
    const auto found = std::ranges::find_if(products, [&](const Product& product) { return product.id == id; });
    return found == products.end() ? nullptr : &*found;
}

bool Buy(Call& call, const Product& product, const Gifts& gifts) {
    if (product.money == TYPE_MONEY::ad || !call.player.Pay({product.money, product.price})) return false;
    for (const Gift& gift : gifts) call.player.Give(gift, call.now);
    call.AnswerAccount();
    return true;
}

/// Sells coins for cubes, and cubes for coins.
void BuyMoney(Call& call) {
    const std::string id = call.request.Text("pcode");
    const Product* product = Find(economy::coinShop, id);
    if (!product) product = Find(economy::cubeShop, id);
    if (!product || !Buy(call, *product, product->gifts)) call.Refuse("money");
}

/// Sells the coins that the player lacks for something. Paid in whole cubes.
void BuyMissingCoins(Call& call) {
    const int rate = economy::prices.at("cube").price, missing = call.request.Int("amount");
    if (missing <= 0 || missing > economy::mostMissingCoins) return call.Refuse("amount");
    const int cubes = (missing + rate - 1) / rate;
    if (!call.player.Pay({TYPE_MONEY::cube, cubes})) return call.Refuse("money");
    call.player.Earn(TYPE_MONEY::coin, cubes * rate);
    call.AnswerAccount();
}

/// Refills all keys of a mode.
void BuyKeys(Call& call) {
    const int mode = call.request.Int("bt");
    if (mode < 1 || mode > 3) return call.Refuse("key");
    const auto kind = TYPE_REWARD(int(key1) + mode - 1);
    const int missing = std::ranges::find(economy::refills, kind, &Refill::what)->most - call.player.Ready(kind, call.now);
    if (missing <= 0 || !call.player.Pay(economy::prices.at("key" + std::to_string(mode)))) return call.Refuse("money");
    call.player.AddReady(kind, missing, call.now);
    call.AnswerAccount();
}

// ---- cards

/// The first draw of each kind always gives the same card. After a card that the player owned already, the next one is new, as long as one
/// is missing.
int DrawCard(Player& player, TYPE_REWARD kind, const std::vector<int>& cards) {
    const int first = kind == car ? economy::firstDrawnCar : economy::firstDrawnPet;
    if (!player.Owns(kind, first)) return first;
    std::vector<int> missing;
    std::ranges::copy_if(cards, std::back_inserter(missing), [&](int pid) { return !player.Owns(kind, pid); });
    const std::string lastKnown = std::to_string(int(kind));
    const auto& choice = player["known"][lastKnown].Int() && !missing.empty() ? missing : cards;
    const int pid = choice[std::size_t(player.Draw(int(choice.size())))];
    player.Set("known", lastKnown, player.Owns(kind, pid) ? 1 : 0);
    return pid;
}

void BuyCard(Call& call) {
    const bool isPet = call.request.Int("gt") == 2;
    const Product& product = economy::cardShop[isPet ? 1 : 0];
    if (!call.player.TakeItem(isPet ? petGatchaTicket : carGatchaTicket)) {
        if (!call.player.Pay({product.money, product.price})) return call.Refuse("money");
        call.player.Count(product.money == TYPE_MONEY::coin ? TYPE_EVENT::gatcha_coin : TYPE_EVENT::gatcha_cube);
    }
    const TYPE_REWARD kind = isPet ? pet : car;
    const int pid = DrawCard(call.player, kind, isPet ? call.tables.pets.drawn : call.tables.cars.drawn);
    JsonValue card = Gift{isPet ? petGatcha : carGatcha, 1, pid}.Json();
    card.Set("ext", JsonValue::Object{{"pid", pid}, {"bube", call.player.Owns(kind, pid) ? economy::bubeForDouble : 0}});
    call.player.Give({kind, 1, pid}, call.now);
    call.Answer("result", JsonValue::List{std::move(card)});
    call.AnswerAccount();
}

// ---- the event shop

/// Puts the character or the pet of the week into the packages that have none of their own.
Gifts Filled(const Call& call, Gifts gifts) {
    for (Gift& gift : gifts) {
        if (gift.param || (gift.type != car && gift.type != pet)) continue;
        const std::vector<int>& cards = (gift.type == car ? call.tables.cars : call.tables.pets).drawn;
        gift.param = cards[std::size_t(WeekOf(call.now)) % cards.size()];
    }
    return gifts;
}

/// The product's id for the client. It contains the character or pet of the week: a client that still shows last week's package cannot buy
/// this week's.
std::string CodeOf(const Call& call, const Product& product) {
    const int guest = Filled(call, product.gifts).front().param;
    return guest ? product.id + ("-" + std::to_string(guest)) : product.id;
}

/// The number of rewards that the product's picture shows. It is one for packages with retryCrazy, which the client's pictures of several
/// rewards do not support.
std::size_t PictureOf(const Gifts& gifts) { return std::ranges::find(gifts, retryCrazy, &Gift::type) == gifts.end() ? gifts.size() : 1; }

bool IsSold(const Call& call, const char* id) { return call.player["bought"][id].Int() == WeekOf(call.now); }

void EventShop(Call& call) {
    JsonValue items;
    for (const economy::Box& box : economy::boxes) items.Add(DescribeBox(call, box));
    for (const Product& product : economy::packages) {
        items.Add(JsonValue::Object{
            {"id", CodeOf(call, product)},
            {"slot", 2},
            {"mt", int(product.money)},
            {"price", product.price},
            {"name", product.name},
            {"img", std::to_string(PictureOf(product.gifts))},
            {"packages", List(Filled(call, product.gifts))},
            {"lock", IsSold(call, product.id) ? 1 : 0},
        });
    }
    call.Answer("remain", StartOfWeek(WeekOf(call.now) + 1) - call.now);
    call.Answer("items", std::move(items));
}

void BuyEvent(Call& call) {
    const std::string id = call.request.Text("pcode");
    if (OpenBox(call, id, false)) return call.AnswerAccount();
    const auto product = std::ranges::find(economy::packages, id, [&](const Product& one) { return CodeOf(call, one); });
    if (product == economy::packages.end() || IsSold(call, product->id) || !Buy(call, *product, Filled(call, product->gifts)))
        return call.Refuse("money");
    call.player.Set("bought", product->id, WeekOf(call.now));
    call.AnswerAccount();
}

}  // namespace

std::span<const Command> ShopCommands() {
    static constexpr Command commands[]{
        {"SHOP_COIN", Command::Repeat, CoinShop},   {"SHOP_CUBE", Command::Repeat, CubeShop},
        {"SHOP_GATCHA", Command::Repeat, CardShop}, {"SHOP_EVENT", Command::Repeat, EventShop},
        {"BUY_COIN", Command::Once, BuyMoney},      {"BUY_COIN_AMOUNT", Command::Once, BuyMissingCoins},
        {"BUY_BATTERY", Command::Once, BuyKeys},    {"BUY_GATCHA", Command::Once, BuyCard},
        {"BUY_EVENT", Command::Once, BuyEvent},
    };
    return commands;
}

}  // namespace pimlo::server

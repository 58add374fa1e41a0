#pragma once
// The game's economy: all prices and rewards.
#include <map>
#include <string_view>
#include <vector>
#include "engine/text/Json.h"
#include "localserver/rules/Calendar.h"
#include "net/records/goods/DPrice.h"
#include "net/records/goods/DReward.h"
#include "net/records/news/DEventList.h"

namespace pimlo::server {

/// Something that players receive. `param` is the id of the character or pet.
struct Gift {
    TYPE_REWARD type = TYPE_REWARD::none;
    int amount = 1, param = 0;
    engine::JsonValue Json() const { return engine::JsonValue::Object{{"rt", int(type)}, {"rp", param}, {"ra", amount}}; }
    static Gift Read(const engine::JsonValue& json) { return {TYPE_REWARD(json["rt"].Int()), json["ra"].Int(), json["rp"].Int()}; }
};
using Gifts = std::vector<Gift>;

/// Something for sale.
struct Product {
    const char* id;
    TYPE_MONEY money;
    int price;
    Gifts gifts;
    const char* name;
    const char* praise = "";  // text on the mark of a special offer
};

/// Something that refills with time: one in so many seconds, up to `most`.
struct Refill {
    TYPE_REWARD what;
    int most;
    std::int64_t seconds;
};

namespace economy {
using enum TYPE_REWARD;
using Money = TYPE_MONEY;

// ---- longest name of a player, and longest address of a photo, in bytes
constexpr std::size_t longestName = 60, longestAddress = 500;

// ---- what new players have
inline const Gifts firstThings{{coin, 1000}, {cube, 10}, {booster1, 1}};
constexpr int firstCar = 1, firstPet = 1, firstDrawnCar = 16, firstDrawnPet = 2;

inline constexpr Refill refills[]{
    {key1, 5, 20 * minute}, {key2, 5, 20 * minute}, {key3, 5, 20 * minute}, {spin1D, 1, day},
    {spin4H, 1, 4 * hour},  {tbox1D, 1, day},       {tbox4H, 1, 4 * hour},  {cube4H, 1, 4 * hour},
};

// ---- prices outside the shops, which the client receives at sign-in. It uses retryRevive for both of the last two: keep them equal
inline const std::map<std::string_view, DPrice> prices{
    {"cube", {Money::coin, 60}},      {"key1", {Money::cube, 5}},        {"key2", {Money::cube, 5}},
    {"key3", {Money::cube, 5}},       {"booster1", {Money::coin, 150}},  {"booster2", {Money::coin, 300}},
    {"booster3", {Money::coin, 300}}, {"retryRevive", {Money::cube, 3}}, {"retryCrazy", {Money::cube, 3}},
};

// ---- shops. Buying cubes and selling them again must not pay: a cube gives 70 coins at most, and costs 100 at least
inline const std::vector<Product> coinShop{
    {"coin1", Money::cube, 5, {{coin, 300}}, "@SHOP_COIN_1"},    {"coin2", Money::cube, 10, {{coin, 610}}, "@SHOP_COIN_2"},
    {"coin3", Money::cube, 25, {{coin, 1550}}, "@SHOP_COIN_3"},  {"coin4", Money::cube, 50, {{coin, 3200}}, "@SHOP_COIN_4"},
    {"coin5", Money::cube, 100, {{coin, 6600}}, "@SHOP_COIN_5"}, {"coin6", Money::cube, 200, {{coin, 14000}}, "@SHOP_COIN_6", "@SHOP_BEST"},
};
inline const std::vector<Product> cubeShop{
    {"cube0", Money::ad, 0, {{cube, 2}}, "@SHOP_CUBE_0"},       {"cube1", Money::coin, 600, {{cube, 5}}, "@SHOP_CUBE_1"},
    {"cube2", Money::coin, 1150, {{cube, 10}}, "@SHOP_CUBE_2"}, {"cube3", Money::coin, 3300, {{cube, 30}}, "@SHOP_CUBE_3"},
    {"cube4", Money::coin, 6300, {{cube, 60}}, "@SHOP_CUBE_4"}, {"cube5", Money::coin, 12000, {{cube, 120}}, "@SHOP_CUBE_5", "@SHOP_BEST"},
};
inline const std::vector<Product> cardShop{
    {"card1", Money::coin, 4000, {{carGatcha, 1}}, "@REWARD_61"},
    {"card2", Money::coin, 3000, {{petGatcha, 1}}, "@REWARD_62"},
};
constexpr int mostMissingCoins = 1'000'000;  // in one purchase
constexpr int bubeForDouble = 5;             // for a character or pet that the player owns already
constexpr int bubeForTickets = 30;

// ---- event shop: packages, each of them once a week, and boxes
inline const std::vector<Product> packages{
    {"pack1", Money::coin, 900, {{booster1, 2}, {booster2, 2}, {booster3, 2}}, "@SHOP_PACK_1"},
    {"pack2", Money::cube, 15, {{revive, 3}, {retryCrazy, 3}}, "@SHOP_PACK_2"},
    {"pack3", Money::cube, 20, {{keysFT, 60}}, "@SHOP_PACK_3"},  // minutes
    {"pack4", Money::bube, bubeForTickets, {{carGatchaTicket, 1}, {petGatchaTicket, 1}}, "@SHOP_PACK_4"},
    {"pack5", Money::cube, 60, {{car, 1, 0}, {coin, 1000}}, "@SHOP_PACK_5"},  // the character of the week
    {"pack6", Money::cube, 45, {{pet, 1, 0}, {coin, 800}}, "@SHOP_PACK_6"},   // the pet of the week
};
struct Box {
    const char* id;
    TYPE_REWARD free, byFilm;  // the refills that open it; none = it cannot be opened this way
};
inline constexpr Box boxes[]{{"box1", tbox1D, none}, {"box2", none, tbox4H}};
inline const Gifts boxPrizes{{coin, 150},   {booster1, 1}, {cube, 2}, {coin, 250}, {key1, 2},
                             {booster2, 1}, {booster3, 1}, {cube, 3}, {spin1D, 1}, {bube, 5}};

// ---- random rewards
inline const Gifts wheel{{coin, 100}, {cube, 1}, {key1, 1}, {booster1, 1}, {coin, 300}, {booster2, 1}, {booster3, 1}, {revive, 1}};
inline const Gifts lucky{{coin, 60}, {key1, 1}, {booster1, 1}, {coin, 90}, {booster2, 1}, {coin, 120}};
inline const Gifts consolation{{coin, 50}, {booster1, 1}};  // offered for a video ad after a lost run; always two

// ---- adventure stages to clear before something is unlocked; races: for each league
constexpr int homeFrom = 3, crazyFrom = 25, raceFrom[]{15, 20, 30};

// ---- runs
inline const std::map<TYPE_REWARD, int> stageGifts{{coin, 300}, {cube, 5}};  // amounts for the table of stages; 1 of all others
constexpr int coinsForClear = 30, coinsForStar = 20;                         // for new stars only
inline const Gift allStarsGift{booster1, 1};                                 // once for each stage, with its third star
constexpr int coinsForFoundAgain = 30;                                       // for what lies on a track, after the first time
constexpr int mostCoinsInARun = 2000, mostPointsInARun = 1'000'000;          // reports are cut down to these
constexpr int coinsForCrazyStep = 25;                                        // times the number of the step
inline const Gifts crazyPrizes{{cube, 10}, {carGatchaTicket, 1}, {cube, 20}, {petGatchaTicket, 2}, {cube, 40}};
inline const Gift crazyPrizeAgain{coin, 200};

// ---- races, by rank. Points and coins are multiplied by the league's number
inline constexpr int racePoints[]{30, 20, 12, 6, 3, 1}, raceCoins[]{100, 70, 50, 30, 20, 10};
inline const Gifts raceGifts{{key3, 1}, {coin, 30}, {coin, 15}};  // for the first three; duels only have the first
constexpr int duelPoints = 10, duelCoins = 60;

// ---- days and events. At home a new item is found every few hours, until there are `mostAtHome`
inline const Gifts homeGifts{{coin, 60}, {key1, 1}, {coin, 80}, {booster1, 1}, {cube, 1}, {coin, 100}, {key2, 1}, {booster2, 1}};
constexpr std::int64_t homeEvery = 4 * hour;
constexpr int mostAtHome = 8;
inline const Gift monthlyGift{cube, 15};
constexpr int eventDays = 7;
inline const Gifts eventGifts{{coin, 200}, {booster1, 2}, {key1, 2}, {cube, 3}, {coin, 500}, {booster3, 2}, {carGatchaTicket, 1}};
/// What an event counts, and how much of it each step takes.
struct Event {
    TYPE_EVENT type;
    int perStep;
};
// Every day one more step can be reached. What is done beyond that counts for the next days.
inline constexpr Event events[]{{TYPE_EVENT::attend, 1},      {TYPE_EVENT::star, 1},       {TYPE_EVENT::use_spin, 1},
                                {TYPE_EVENT::use_key1, 2},    {TYPE_EVENT::send_key, 2},   {TYPE_EVENT::use_coin, 300},
                                {TYPE_EVENT::use_key3, 2},    {TYPE_EVENT::win_rac5, 1},   {TYPE_EVENT::play_rac2, 1},
                                {TYPE_EVENT::use_cube, 3},    {TYPE_EVENT::use_key2, 2},   {TYPE_EVENT::invite, 1},
                                {TYPE_EVENT::revive, 1},      {TYPE_EVENT::use_bube, 4},   {TYPE_EVENT::complete_crazy, 1},
                                {TYPE_EVENT::gatcha_coin, 1}, {TYPE_EVENT::retry_crazy, 1}};

// ---- an advertised app. There is no real one yet: only the test player "returning" sees this one
struct Promotion {
    std::string_view app, stages;  // the cleared stages after which it is offered, see PromotionControl
    Gift gift;                     // for installing it, once
};
inline const Promotion promotion{"kite-post", "3,12,24", {cube, 20}};

// ---- coupons: sixteen letters and digits, once for each player, who finds them on the pages in content/files/pages
inline const std::map<std::string_view, Gift> coupons{{"WELCOMETOTHESKY1", {coin, 1000}}, {"ONEMORETICKET001", {carGatchaTicket, 1}}};

}  // namespace economy
}  // namespace pimlo::server

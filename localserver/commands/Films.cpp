// Rewards for video ads, by the place in the game where they are watched.
#include <map>
#include "localserver/Commands.h"
#include "localserver/rules/Boxes.h"

namespace pimlo::server {

using engine::JsonValue;
using enum TYPE_REWARD;

namespace {

bool ReceiveKey(Call& call) {
    const int mode = call.request.Int("pcode");
    if (mode < 1 || mode > 3) return false;
    // Mode 1 gives key1, and mode 3 the kind two places after it. So the three keys must stay
    // neighbours in TYPE_REWARD, and the check above keeps other rewards out of reach.
    call.player.Give({TYPE_REWARD(int(key1) + mode - 1)}, call.now);
    return true;
}

/// During a run the reward is that the run goes on, which the client does by itself.
bool Revive(Call& call) {
    // Without a run there is nothing to continue, and the ad is refused.
    if (call.player["run"].IsNull()) return false;
    call.player.Count(TYPE_EVENT::revive);
    return true;
}

bool ReceiveBox(Call& call) { return OpenBox(call, call.request.Text("pcode"), true); }

/// Only allows the spin, which follows as SPIN_GET.
bool EarnSpin(Call& call) {
    if (!call.player.Ready(spin4H, call.now)) return false;
    call.player.Set("earnedSpin", 1);
    return true;
}

bool ReceiveCubes(Call& call) {
    const Product& product = economy::cubeShop.front();
    // The order matters: Use() is only called when the product is the right one, so a wrong
    // request does not use up cube4H.
    if (call.request.Text("pcode") != product.id || !call.player.Use(cube4H, call.now)) return false;
    for (const Gift& gift : product.gifts) call.player.Give(gift, call.now);
    return true;
}

/// Gives what OfferLuck() has offered.
bool ReceiveLuck(Call& call) {
    // The same number under which OfferLuck() stored the gifts, so an offer can only be collected
    // in its own scene.
    const std::string scene = std::to_string(call.request.Int("scene"));
    const JsonValue offer = call.player["offers"][scene];
    if (offer.IsNull()) return false;
    for (const JsonValue& gift : offer.Items()) call.player.Give(Gift::Read(gift), call.now);
    // Removes the offer, so that a second ad finds null and gives nothing until there is a new
    // one.
    call.player.Set("offers", scene, JsonValue{});
    return true;
}

void WatchAd(Call& call) {
    static const std::map<TYPE_FILM, bool (*)(Call&)> scenes{
        {TYPE_FILM::key, ReceiveKey},        {TYPE_FILM::revive, Revive},        {TYPE_FILM::eventBox, ReceiveBox},
        {TYPE_FILM::spin, EarnSpin},         {TYPE_FILM::cubes, ReceiveCubes},   {TYPE_FILM::crazyContinue, ContinueCrazy},
        {TYPE_FILM::stageLost, ReceiveLuck}, {TYPE_FILM::raceLost, ReceiveLuck}, {TYPE_FILM::stageCleared, ReceiveLuck},
        {TYPE_FILM::beforeRun, ReceiveLuck},
    };
    const auto scene = scenes.find(TYPE_FILM(call.request.Int("scene")));
    // An unknown scene and a reward that is not due are refused alike. The account is answered
    // here for all scenes, so their functions only change the player.
    if (scene == scenes.end() || !scene->second(call)) return call.Refuse("film");
    call.AnswerAccount();
}

}  // namespace

void OfferLuck(Call& call, TYPE_FILM scene, Gifts gifts) {
    // The player keeps the very list that the client is shown, because ReceiveLuck() gives from it
    // and reads no gifts from the request. An offer not yet taken in the same scene is replaced.
    call.player.Set("offers", std::to_string(int(scene)), List(gifts));
    call.Answer("lucky", List(gifts));
}

void AnswerReady(Call& call) {
    call.AnswerAccount();
    // One gift is drawn anew each time, so asking again replaces the offer from before.
    OfferLuck(call, TYPE_FILM::beforeRun, {economy::lucky[std::size_t(call.player.Draw(int(economy::lucky.size())))]});
}

std::span<const Command> FilmCommands() {
    static constexpr Command commands[]{{"WATCH_AD", Command::Once, WatchAd}};
    return commands;
}

}  // namespace pimlo::server

/*
 * Plays a burst of icons that carry a reward's amount to a counter. The control creates its icons
 * once in Awake() and reuses them: Play() decides how many take part, and Act() gives each a share
 * and a random first target. An icon makes its two legs one after the other, each with a position
 * and a scale tween, and the end of one leg starts the next step. On arrival it dispatches its
 * share, if it carries coins or cubes, and reports to the control. The last report ends the show
 * and runs the caller's action.
 */
#include "ui/rewards/ItemRewardAct.h"
#include <algorithm>
#include <cmath>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/platform/Input.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/text/Random.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/tween/Tweens.h"

namespace pimlo {

using engine::Random;
using engine::Vec2;
using engine::Vec3;

DESCRIBE(ItemRewardAct) { FIELDS(icon, tweenPosToFirst, tweenPosToFinal, tweenScaleToFirst, tweenScaleToFinal); }
DESCRIBE(ItemRewardActControl) {
    FIELDS(actCount, minDistToFirstTarget, maxDistToFirstTarget, minDurationFirstTarget, maxDurationFirstTarget, durationFinalTarget,
           finalStartDelay, playsByKey);
}

static const char* GetIconSpriteName(TYPE_REWARD type) {
    using enum TYPE_REWARD;
    static constexpr std::pair<TYPE_REWARD, const char*> names[] = {
        {coin, "Icon_Coin"},          {cube, "Icon_Gem"},      {bube, "Icon_BlackGem"},      {key1, "Icon_KeyAdventure"},
        {key2, "Icon_KeyCrazy"},      {key3, "Icon_KeyRace"},  {booster1, "Icon_Booster01"}, {booster2, "Icon_Booster02"},
        {booster3, "Icon_Booster03"}, {revive, "Icon_Revive"},
    };
    // Searches by the first member of each pair, so the order of the entries doesn't matter.
    const auto* found = std::ranges::find(names, type, &std::pair<TYPE_REWARD, const char*>::first);
    return found == std::end(names) ? "" : found->second;
}

// ---- one icon

void ItemRewardAct::Awake() {
    // Flight gives its targets in world coordinates, so both position tweens have to work in world
    // space.
    tweenPosToFirst->inWorld = tweenPosToFinal->inWorld = true;
    tweenPosToFirst->onFinished.Set({this, &ItemRewardAct::OnArriveAtFirstTarget});
    tweenPosToFinal->onFinished.Set({this, &ItemRewardAct::OnArriveAtFinalTarget});
    // Keeps the tweens still until Carry() starts them. The casts give position and scale tweens
    // one common type for the list.
    for (engine::UiTween* tween :
         {static_cast<engine::UiTween*>(tweenPosToFirst.Get()), static_cast<engine::UiTween*>(tweenPosToFinal.Get()),
          static_cast<engine::UiTween*>(tweenScaleToFirst.Get()), static_cast<engine::UiTween*>(tweenScaleToFinal.Get())})
        tween->SetEnabled(false);
}

/// Attaches the icon to a pair of tweens and starts them.
static void Carry(engine::Sprite& icon, engine::TweenPosition& way, engine::TweenScale& size, Vec3 from, Vec3 to, float duration,
                  float delay) {
    // The icon becomes a child of the object that the position tween moves. Resetting its local
    // position and scale drops what was left from the previous parent, so it sits exactly on the
    // moving object.
    icon.Owner().SetParent(&way.Owner(), engine::Placing::KeepLocal);
    icon.Owner().SetLocalPosition(Vec3(0));
    icon.Owner().SetLocalScale(Vec3(1));
    way.from = from;
    way.to = to;
    for (engine::UiTween* tween : {static_cast<engine::UiTween*>(&way), static_cast<engine::UiTween*>(&size)}) {
        tween->duration = duration;
        tween->delay = delay;
        // Icons are reused between bursts, so a tween may already have run to its end and has to
        // be rewound before it plays.
        tween->ResetToBeginning();
        tween->PlayForward();
    }
}

void ItemRewardAct::Init(int share, TYPE_REWARD type, const Flight& way, std::function<void()> then) {
    perCount = share;
    rewardType = type;
    flight = way;
    // Must not be empty, because OnArriveAtFinalTarget() calls it without a check.
    onEnd = std::move(then);
    icon->SetSprite(GetIconSpriteName(type));
    Carry(*icon, *tweenPosToFirst, *tweenScaleToFirst, Owner().Position(), flight.firstTarget, flight.firstDuration, 0);
}

void ItemRewardAct::OnArriveAtFirstTarget() {
    tweenScaleToFirst->SetEnabled(false);
    // The second leg starts where the first one ended, so the icon doesn't jump. finalStartDelay
    // is what makes it wait there before it leaves.
    Carry(*icon, *tweenPosToFinal, *tweenScaleToFinal, tweenPosToFirst->Owner().Position(), flight.finalTarget, flight.finalDuration,
          flight.finalStartDelay);
}

void ItemRewardAct::OnArriveAtFinalTarget() {
    tweenScaleToFinal->SetEnabled(false);
    // The share is announced before onEnd(), so the counter's last event comes ahead of the
    // control's end event. Other types fly without any such event.
    if (rewardType == TYPE_REWARD::cube) G::DispatchEvent(EventCreator::AddCube(perCount));
    if (rewardType == TYPE_REWARD::coin) G::DispatchEvent(EventCreator::AddCoin(perCount));
    onEnd();
}

// ---- the burst

void ItemRewardActControl::Awake() {
    const auto* original = ResourceAssetService::Load<engine::Template>("LobbyKit/UI/ItemRewardAct");
    // If the template fails to load, the list stays empty and Play() goes straight to its end.
    for (int i = 0; original && i < actCount; ++i) actList.push_back(original->Instantiate(&Owner()).Get<ItemRewardAct>());
    HideAll();
}

void ItemRewardActControl::HideAll() {
    for (const auto& act : actList) act->Owner().SetActive(false);
}

static void EndShow(TYPE_REWARD type) {
    if (type == TYPE_REWARD::coin) G::DispatchEvent(EventCreator::EndSkillRewardActCoin());
    if (type == TYPE_REWARD::cube) G::DispatchEvent(EventCreator::EndSkillRewardActGem());
}

// With 10 icons in the list, an amount of 300 uses 10 and an amount of 3 uses 3. A negative count
// comes back negative, which Play() raises to 0.
int ItemRewardActControl::GetActItemCount(int count) const { return std::min(count, int(actList.size())); }

void ItemRewardActControl::Play(TYPE_REWARD type, int count, Vec3 finalTargetPos, Action then) {
    rewardType = type;
    itemCount = count;
    onEnd = std::move(then);
    actItemCount = std::max(GetActItemCount(count), 0);
    Act(finalTargetPos);
}

void ItemRewardActControl::Act(Vec3 finalTargetPos) {
    HideAll();
    // A copy, since actItemCount counts down as icons arrive while the loop and the shares need
    // the starting number.
    const int icons = actItemCount;
    if (icons == 0) {  // no icon will arrive to end it
        // OnEnd_ItemRewardAct() counts down before it tests, so 1 becomes 0 and the usual ending
        // runs.
        actItemCount = 1;
        return OnEnd_ItemRewardAct();
    }
    const int share = itemCount / icons;
    for (int i = 0; i < icons; ++i) {
        // A random direction and distance scatter the first targets over a ring around the
        // control.
        const float angle = Random::Range(0.f, 2 * engine::pi);
        Vec3 target =
            Owner().Position() + Vec3(std::cos(angle), std::sin(angle), 0) * Random::Range(minDistToFirstTarget, maxDistToFirstTarget);
        const ItemRewardAct::Flight flight{target, finalTargetPos, Random::Range(minDurationFirstTarget, maxDurationFirstTarget),
                                           durationFinalTarget, finalStartDelay};
        ItemRewardAct& act = *actList[std::size_t(i)];
        act.Owner().SetActive(true);
        // The last icon also takes the remainder of the division, so the shares add up to
        // itemCount. For 25 on 10 icons, share is 2: nine icons carry 18 and the last one 25 - 2 *
        // 9 = 7.
        act.Init(i + 1 < icons ? share : itemCount - share * (icons - 1), rewardType, flight, [self = engine::Ref(this)] {
            if (self) self->OnEnd_ItemRewardAct();
        });
    }
}

void ItemRewardActControl::OnEnd_ItemRewardAct() {
    // With 10 icons, the first nine arrivals stop here and the tenth goes on.
    if (--actItemCount > 0) return;
    EndShow(rewardType);
    // onEnd is emptied first, so the action can start another Play() without its new action being
    // cleared afterwards.
    if (const Action next = std::exchange(onEnd, {})) next();
}

void ItemRewardActControl::Update() {
    if (playsByKey && engine::Input::WentDown(engine::Key::Debug1)) Play(TYPE_REWARD::coin, actCount, Vec3(0), {});
}

}  // namespace pimlo

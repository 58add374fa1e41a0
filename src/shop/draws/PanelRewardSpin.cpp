/*
 * Runs the lucky wheel, from finding out which kind of spin is available to showing the reward. A
 * click leads through ProcSpin to the server, whose reply OnSpun turns into a slot; AnimSpin then
 * rotates the wheel and AnimSpin_End restores the buttons and opens the reward popup. A video ad
 * takes a detour through ReportWatched and OnWatched and then joins the same path. `rewardIds`
 * links the server's reward index to a slot, so FillWheel must have run before a reply can be
 * matched. While no spin is available, Update counts down and asks for a new one.
 */
#include "shop/draws/PanelRewardSpin.h"
#include <algorithm>
#include <numeric>
#include <utility>
#include "core/G.h"
#include "core/services/AdService.h"
#include "core/services/AnalyticService.h"
#include "core/time/TimeUtil.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "engine/text/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "net/records/goods/DFreeAdTickets.h"
#include "net/records/goods/DSpin.h"
#include "net/records/goods/TYPE_FILM.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/WatchFilm.h"
#include "ui/rewards/PanelRewardConfirmBase.h"
#include "ui/widgets/UIHitSoundPlayer.h"

namespace pimlo {

using engine::Random;

DESCRIBE(ItemSpinWheel) { FIELDS(sprIcon, sprShadow, lblAmount); }
DESCRIBE(PanelRewardSpin) {
    FIELDS(wheel, wheelUI, vfxPaper, widShining, btnClose, btnSpin, btnSpinAd, btnSpinGuide, remainTimeRoot, lblRemainTime, adWait,
           adCountRoot, lblAdCount, items, spinCount, spinDuration, ease, spinSoundPlayer, soundTriggerList, firstSoundTrigger);
    OPERATIONS(OnClick_Spin);
}

static constexpr float SECONDS_BETWEEN_QUESTIONS = 10;

// ---- a slot

void ItemSpinWheel::SetIcon(const std::string& icon) {
    // Either sprite may be absent from a slot, for example one without a shadow.
    for (const auto& sprite : {sprIcon, sprShadow})
        if (sprite) sprite->SetSprite(icon);
}

void ItemSpinWheel::Init() {
    SetIcon("Icon_Gift");
    lblAmount->Owner().SetActive(false);
}

void ItemSpinWheel::Init(const DReward& reward) {
    SetIcon(reward.icon);
    lblAmount->Owner().SetActive(true);
    // An amount of 1 reads "+1" for a car or pet, and 500 coins read "500".
    lblAmount->SetText(engine::Format(reward.isCar() || reward.isPet() ? "+{0}" : "{0}", reward.amount));
}

// ---- the panel

void PanelRewardSpin::InitPanel() {
    autoStartTween = false;
    spinSoundPlayer->Init(soundTriggerList, firstSoundTrigger);
    BasePanel::InitPanel();
    StartTweenDelay([this] {
        btnSpinAd->onClick.Set({this, &PanelRewardSpin::OnClick_Ad});
        btnClose->onClick.Set({this, &PanelRewardSpin::OnClick_Close});
        SetSpinState();
        vfxPaper->SetActive(false);
        widShining->SetActive(false);
        FillWheel();
    });
}

void PanelRewardSpin::OnDestroy() {
    // The tween's completion callback points to this panel, so it must not outlive it. `tween` is
    // null if the wheel has never turned.
    if (tween) tween->Kill();
}

void PanelRewardSpin::FillWheel() {
    // With 8 slots and 6 rewards, ids 0 to 5 are shuffled over the first 6 slots and the last 2
    // show gift boxes. With 10 rewards, ids 8 and 9 get no slot, which is why OnSpun has to cope
    // with an id it can't find.
    rewardIds.resize(std::min(items.size(), G::SPIN->items.size()));
    std::iota(rewardIds.begin(), rewardIds.end(), 0);
    Random::Shuffle(rewardIds);
    for (std::size_t slot = 0; slot < items.size(); slot++)
        slot < rewardIds.size() ? items[slot]->Init(G::SPIN->items[std::size_t(rewardIds[slot])]) : items[slot]->Init();
}

void PanelRewardSpin::LateUpdate() { wheelUI->SetLocalRotation(wheel->LocalRotation()); }

// ---- availability of spins

void PanelRewardSpin::SetSpinState() {
    // Free and film can't both hold, since each needs a different moneyType. If neither does, the
    // panel shows the waiting state with the countdown.
    const bool isFree = G::SPIN->moneyType == TYPE_MONEY::free && G::SPIN->info.count > 0;
    const int films = G::AD_TICKET->GetCount(TYPE_REWARD::spin4H);
    // A failed ad request counts as having no film, so the player sees the countdown and not a
    // button that leads nowhere.
    const bool isForFilm = G::SPIN->moneyType == TYPE_MONEY::ad && films > 0 && !AdService::impl->IsFailedRequest();
    btnSpin->SetActive(isFree);
    btnSpinAd->Owner().SetActive(isForFilm);
    btnSpinGuide->SetActive(isFree || isForFilm);
    adCountRoot->SetActive(isForFilm);
    lblAdCount->SetText(std::to_string(films));
    adWait->SetActive(!isFree && !isForFilm);
    remainTimeRoot->SetActive(!isFree && !isForFilm);
    // Remaining times are clamped to 0 or more, so -1 matches none of them and forces the label to
    // be written again.
    shownSeconds = -1;
    if (remainTimeRoot->IsSelfActive()) ShowSpinRemainTime();
}

void PanelRewardSpin::Update() {
    if (IsTweenCompleted() && !IsClosing() && remainTimeRoot->IsSelfActive()) ShowSpinRemainTime();
}

/// When the time has run out, asks the server for a new spin, at most every SECONDS_BETWEEN_QUESTIONS seconds.
void PanelRewardSpin::ShowSpinRemainTime() {
    // Any money type other than ad counts as 0 seconds, so a used-up free spin leads straight to
    // the question below.
    const int seconds = G::SPIN->moneyType == TYPE_MONEY::ad ? std::max(G::SPIN->info.RemainTime(), 0) : 0;
    // Stores the new value and compares the old one, so the text is built once for each changed
    // second and not in every frame.
    if (std::exchange(shownSeconds, seconds) != seconds) lblRemainTime->SetText(seconds ? TimeUtil::ConvertTime(seconds) : "00:00:00");
    if (seconds > 0 || !IsTweenCompleted() || engine::world.realTime < nextQuestion) return;
    // Set before asking, so the frames that pass until the answer don't ask again. It also stops a
    // loop: OnStatus calls SetSpinState, which comes back here at once if the time is still 0.
    // Asked at 100, the next question can go out at 110.
    nextQuestion = engine::world.realTime + SECONDS_BETWEEN_QUESTIONS;
    Ask(this, &GSApiImpl::GetKeyStatus, &PanelRewardSpin::OnStatus, &PanelRewardSpin::Close);
}

// ---- spinning

void PanelRewardSpin::OnClick_Spin() {
    // The close button doubles as the busy flag: ProcSpin hides it and the end of the spin shows
    // it again, so clicks in between do nothing.
    if (G::SPIN->info.count > 0 && btnClose->Owner().IsSelfActive()) ProcSpin();
}

void PanelRewardSpin::ProcSpin() {
    for (engine::SceneObject* object : {btnSpin.Get(), btnSpinGuide.Get(), &btnClose->Owner()}) object->SetActive(false);
    // Without this, a reply that has no reward would show the one from the previous spin again.
    spinReward.reset();
    Ask(this, &GSApiImpl::ClaimSpinRewards, &PanelRewardSpin::OnSpun, &PanelRewardSpin::OnRefused);
}

void PanelRewardSpin::OnRefused() {
    btnClose->Owner().SetActive(true);
    Close();
}

/// The player gets the reward even if it is not on the wheel; the wheel does not turn then.
void PanelRewardSpin::OnSpun(const engine::JsonValue& reply) {
    if (!reply.Has("rid")) return Close();
    AnalyticService::impl->TrackUse("SPIN", 1, "");
    // Shows only the first reward. If the list is empty, `spinReward` stays unset and AnimSpin_End
    // opens no popup.
    if (!reply["reward"].Items().empty()) spinReward.emplace(reply["reward"].Items().front());
    const auto slot = std::ranges::find(rewardIds, reply["rid"].Int());
    // With `rewardIds` {2, 0, 1}, a "rid" of 0 gives slot 1.
    slot == rewardIds.end() ? AnimSpin_End() : AnimSpin(int(slot - rewardIds.begin()));
}

/// Every slot takes up the same angle, and the wheel stops at a random place in it.
void PanelRewardSpin::AnimSpin(int slot) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    vfxPaper->SetActive(false);
    widShining->SetActive(false);
    // Starts from zero whatever angle the last spin left, because the target below is worked out
    // from the unrotated wheel.
    wheel->SetEuler({0, 0, 0});
    const float part = 360.f / float(items.size());
    // With 8 slots a part is 45 degrees. Slot 7 gives a stop of 0 to 45 and slot 0 one of 315 to
    // 360. The tween adds one more part and 5 full turns, so slot 7 ends between 1845 and 1890
    // degrees.
    const float stop = part * (float(int(items.size()) - 1 - slot) + Random::Range(0.f, 1.f));
    tween = std::make_shared<engine::Sequence>();
    tween->Insert(0, engine::Tween::FullRotation(*wheel, {0, 0, stop + float(spinCount) * 360 + part}, spinDuration, ease));
    tween->completed = {this, &PanelRewardSpin::OnStopped};
    tween->Restart();
    spinSoundPlayer->Play();
}

void PanelRewardSpin::AnimSpin_End() {
    btnClose->Owner().SetActive(true);
    vfxPaper->SetActive(true);
    widShining->SetActive(true);
    // Brings back the spin buttons that ProcSpin has hidden, if another spin is available.
    SetSpinState();
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    if (!spinReward) return;
    if (auto* panel = PopupControl::OpenPopup<PanelSpinRewardConfirm>(TYPE_POPUP::spinRewardConfirm)) panel->Init(*spinReward);
}

// ---- spin for a video ad

void PanelRewardSpin::OnClick_Ad() {
    // The film can outlast the panel, so the callback holds a Ref and tests it instead of using a
    // bare `this`.
    WatchFilm("SPIN", [self = engine::Ref(this)] {
        if (self) self->ReportWatched();
    });
}

void PanelRewardSpin::ReportWatched() {
    Ask(this, &GSApiImpl::ReportWatchAd, DRequestParam("scene", int(TYPE_FILM::spin)), &PanelRewardSpin::OnWatched,
        &PanelRewardSpin::Close);
}

void PanelRewardSpin::OnWatched(const engine::JsonValue&) {
    AnalyticService::impl->TrackWatchComplete("SPIN", "");
    SetSpinState();
    // Starts the spin without another click, but only if G::SPIN now counts one; otherwise the
    // panel just shows its new state.
    OnClick_Spin();
}

}  // namespace pimlo

/*
 * Runs the offer of a reward for a video ad, from showing it to handing out the reward. Init()
 * reads the possible rewards from the server's reply, and PlayAct() or SkipAct() shows the offer
 * if there is one. A click starts the film, the watched film is reported to the server, and only a
 * successful answer leads to PlayRewardAct(), which the derived classes define. When the reward
 * act has ended, the widget hides itself.
 */
#include "results/rewards/ResultRewardAdBase.h"
#include "core/services/AdService.h"
#include "core/services/AnalyticService.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Json.h"
#include "engine/ui/Button.h"
#include "engine/ui/tween/UiTween.h"
#include "results/rewards/ResultRewardBase.h"
#include "ui/Ask.h"
#include "ui/WatchFilm.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(ResultRewardAdBase) { FIELDS(root, btnAd, btnSkipRewardAct, tweenAct); }
DESCRIBE(ResultRewardAdClear) { FIELDS(rewardAdv); }

void ResultRewardAdBase::Awake() {
    Disable();
    btnSkipRewardAct->Owner().SetActive(false);
}

void ResultRewardAdBase::Init(const JsonValue& reply) {
    // Rewards of an earlier Init() must not remain in the list.
    rewardList.clear();
    for (const JsonValue& one : reply["lucky"].Items()) rewardList.emplace_back(one);
    btnAd->onClick.Set({this, &ResultRewardAdBase::OnClick_Ad});
    btnSkipRewardAct->onClick.Set({this, &ResultRewardAdBase::OnClick_SkipRewardAct});
    Owner().SetActive(IsOffered());  // if inactive, its space is used by the others
}

// ---- the offer

bool ResultRewardAdBase::IsOffered() const { return !rewardList.empty() && !AdService::impl->IsFailedRequest(); }

void ResultRewardAdBase::Disable() {
    root->SetActive(false);
    tweenAct->SetEnabled(false);
}

void ResultRewardAdBase::PlayAct(Done onEnd) {
    Owner().SetActive(IsOffered());  // an ad may have been loaded since Init()
    // Without an offer the act ends at once, so that the sequence can go on.
    if (!IsActive()) return onEnd();
    root->SetActive(true);
    tweenAct->Run(std::move(onEnd));
}

void ResultRewardAdBase::SkipAct(Done onEnd) {
    // The same test as in PlayAct(), since a skip may come before that act has started.
    Owner().SetActive(IsOffered());
    if (IsActive()) {
        root->SetActive(true);
        tweenAct->StandAtEnd();
    }
    onEnd();
}

// ---- video ad and reward

void ResultRewardAdBase::OnClick_Ad() {
    // The widget may be gone when the film ends, so the callback holds a Ref and tests it instead
    // of using a bare pointer.
    WatchFilm(GetTrackID(), [self = engine::Ref(this)] {
        if (self) self->ReportWatched();
    });
}

void ResultRewardAdBase::ReportWatched() {
    Ask(this, &GSApiImpl::ReportWatchAd, DRequestParam("scene", int(GetRequestID())), &ResultRewardAdBase::OnSuccess_RequestReward);
}

void ResultRewardAdBase::OnSuccess_RequestReward(const JsonValue&) {
    AnalyticService::impl->TrackWatchComplete(GetTrackID(), "");
    // Takes the offer away before the reward is shown, so it can't be accepted a second time. The
    // skip button is of use only from here on.
    Disable();
    btnSkipRewardAct->Owner().SetActive(true);
    PlayRewardAct(Leave());
}

void ResultRewardAdBase::OnClick_SkipRewardAct() { SkipRewardAct(Leave()); }

/// Returns a callback that hides this widget, so that its space is used by the others.
Done ResultRewardAdBase::Leave() {
    // Playing and skipping the reward each get such a callback. Hiding the widget twice does no
    // harm.
    return [self = engine::Ref(this)] {
        if (self) self->Owner().SetActive(false);
    };
}

// The amounts are added here, when the act starts. Skipping therefore passes no list, or they
// would count twice.
void ResultRewardAdClear::PlayRewardAct(Done onEnd) { rewardAdv->PlayExtraRewardAct(rewardList, std::move(onEnd)); }
void ResultRewardAdClear::SkipRewardAct(Done onEnd) { rewardAdv->SkipExtraRewardAct(std::move(onEnd)); }

}  // namespace pimlo

/*
 * Tries out the ad service by hand: Update() polls its state each frame, OnClick() asks for an ad,
 * and both write to one growing log.
 */
#include "app/samples/ButtonTestAdReward.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "ui/PopupControl.h"

namespace pimlo {

DESCRIBE(ButtonTestAdReward) {
    FIELDS(lblState, lblLog);
    OPERATIONS(OnClick);
}

void ButtonTestAdReward::Update() {
    const AdServiceImpl& films = *AdService::impl;
    const std::string now = engine::Format("available= {0}\nisFailedRequest= {1}", films.Available(), films.IsFailedRequest());
    // Without this test the log would gain the same lines in every frame.
    if (now == state) return;
    state = now;
    lblState->SetText(state);
    Tell(state);
}

void ButtonTestAdReward::Tell(const std::string& line) { lblLog->SetText(log += line + "\n"); }

void ButtonTestAdReward::OnClick() {
    Tell("[START]");
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    if (!AdService::impl->Available()) AdService::impl->Reset();
    // The block popup is closed before self is tested, so the screen is freed even if this
    // component is gone when the result arrives.
    AdService::impl->WatchAd([self = engine::Ref(this)](AdServiceImpl::AdResultType result) {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        if (self) self->OnWatched(result);
    });
}

void ButtonTestAdReward::OnWatched(AdServiceImpl::AdResultType result) {
    Tell(engine::Format("result= {0}", int(result)));
    Tell("[END]");
}

}  // namespace pimlo

#include "startup/services/AdServiceSdk.h"
#include <utility>
#include "data/sound/SoundManager.h"
#include "net/account/GSLogin.h"
#include "ui/PopupControl.h"

namespace pimlo {

/// Drops the caller's callback, and restores the sounds in case the ad never reports that it has closed.
void AdServiceSdk::Reset() {
    state = State::none;
    onCompleteWatchAd = {};
    PopupControl::ToggleAdLoadingPopup(false);
    SetMuted(false);
}

void AdServiceSdk::SetMuted(bool on) {
    if (std::exchange(isMuted, on) == on) return;
    SoundManager& sounds = SoundManager::instance();
    on ? sounds.MuteBgm() : sounds.RestoreMuteBgm();
    on ? sounds.MuteSfx() : sounds.RestoreMuteSfx();
}

/// Called at the start of every scene. An ad that was destroyed with the previous scene never reports that it has closed.
void AdServiceSdk::StartPrecaching() {
    if (state == State::playing) Reset();
    if (GSLogin::impl->isLoggedIn) RequestAd({});
}

// ---- loading

void AdServiceSdk::RequestAd(OnLoaded onLoaded) {
    state = State::requested;
    onCompleteRequestAd = std::move(onLoaded);
    if (video && video->IsLoaded()) return EndLoading(true);
    videoRewarded = false;
    video = std::make_unique<engine::RewardedVideo>([this](auto event) { Hear(event); });
    video->Load();
}

void AdServiceSdk::EndLoading(bool success) {
    state = success ? State::loaded : State::none;
    isRequestSuccessed = success;
    if (const OnLoaded tell = std::exchange(onCompleteRequestAd, {})) tell(success);
}

// ---- watching

void AdServiceSdk::WatchAd(OnWatched onComplete) {
    PopupControl::ToggleAdLoadingPopup(true);
    if (state == State::loaded) return ShowVideo(std::move(onComplete));
    RequestAd([this, onComplete = std::move(onComplete)](bool success) {
        if (success) return ShowVideo(onComplete);
        PopupControl::ToggleAdLoadingPopup(false);
        onComplete(AdResultType::Error);
    });
}

void AdServiceSdk::ShowVideo(OnWatched onComplete) {
    onCompleteWatchAd = std::move(onComplete);
    SetMuted(true);
    video->Show();
}

void AdServiceSdk::Hear(engine::RewardedVideo::Event event) {
    using enum engine::RewardedVideo::Event;
    switch (event) {
        case Loaded:
            return EndLoading(true);
        case FailedToLoad:
            EndLoading(false);
            return Renew();
        case Opening:
            state = State::playing;
            return;
        case Rewarded:
            videoRewarded = true;
            return;
        case FailedToShow:
            return EndWatching(AdResultType::Error);
        case Closed:
            return EndWatching(videoRewarded ? AdResultType::Success : AdResultType::Cancel);
    }
}

void AdServiceSdk::EndWatching(AdResultType result) {
    const OnWatched tell = std::exchange(onCompleteWatchAd, {});
    Reset();
    Renew();
    if (tell) tell(result);
}

/// Loads the next ad at once, if the player is logged in.
void AdServiceSdk::Renew() {
    video.reset();
    StartPrecaching();
}

}  // namespace pimlo

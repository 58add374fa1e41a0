#include "startup/services/AdServiceSdk.h"
#include <utility>
#include "core/G.h"
#include "data/sound/SoundManager.h"
#include "ui/PopupControl.h"

namespace pimlo {

void AdServiceSdk::Reset() {
    state = State::none;
    onCompleteWatchAd = {};
    PopupControl::ToggleAdLoadingPopup(false);
}

void AdServiceSdk::StartPrecaching() {
    if (G::ME) RequestAd({});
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
    SoundManager::instance().MuteBgm();
    SoundManager::instance().MuteSfx();
    video->Show();
}

void AdServiceSdk::Hear(engine::RewardedVideo::Event event) {
    using enum engine::RewardedVideo::Event;
    switch (event) {
        case Loaded:
            return EndLoading(true);
        case FailedToLoad:
            video.reset();
            return EndLoading(false);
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
    video.reset();
    Reset();
    StartPrecaching();
    SoundManager::instance().RestoreMuteBgm();
    SoundManager::instance().RestoreMuteSfx();
    if (tell) tell(result);
}

}  // namespace pimlo

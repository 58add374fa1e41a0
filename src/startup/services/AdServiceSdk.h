#pragma once
#include <memory>
#include "core/services/AdService.h"
#include "engine/phone/RewardedVideo.h"

namespace pimlo {

/// The films that the platform offers. There is always one in stock, once the player has signed in.
class AdServiceSdk : public AdServiceImpl {
public:
    bool Available() const override { return state != State::playing; }
    bool IsFailedRequest() const override { return !isRequestSuccessed; }
    void Reset() override;
    void StartPrecaching() override;
    void WatchAd(OnWatched onComplete) override;

private:
    using OnLoaded = std::function<void(bool)>;
    enum class State { none, requested, loaded, playing };

    void RequestAd(OnLoaded onLoaded);
    void ShowVideo(OnWatched onComplete);
    void Renew();
    void SetMuted(bool on);
    void Hear(engine::RewardedVideo::Event event);
    void EndLoading(bool success);
    void EndWatching(AdResultType result);

    State state = State::none;
    bool isRequestSuccessed = false;
    bool videoRewarded = false;
    bool isMuted = false;  // while a film is shown
    std::unique_ptr<engine::RewardedVideo> video;
    OnLoaded onCompleteRequestAd;
    OnWatched onCompleteWatchAd;
};

}  // namespace pimlo

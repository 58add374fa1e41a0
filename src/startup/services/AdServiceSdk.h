#pragma once
#include <memory>
#include "core/services/AdService.h"
#include "engine/phone/RewardedVideo.h"

namespace pimlo {

/// Rewarded video ads of the platform. Keeps one loaded in advance while the player is logged in.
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
    bool isMuted = false;  // the game's sounds are muted during an ad
    std::unique_ptr<engine::RewardedVideo> video;
    OnLoaded onCompleteRequestAd;
    OnWatched onCompleteWatchAd;
};

}  // namespace pimlo

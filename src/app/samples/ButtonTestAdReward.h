#pragma once
#include <string>
#include "core/services/AdService.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Plays a video ad without a reward, and shows the state of the ad service: ./play --show ButtonTestAdReward
class ButtonTestAdReward : public engine::Component {
    struct Description;

public:
    void OnClick();

protected:
    void Update() override;

private:
    void Tell(const std::string& line);
    void OnWatched(AdServiceImpl::AdResultType result);

    engine::Ref<engine::Label> lblState, lblLog;
    std::string state, log;
};

}  // namespace pimlo

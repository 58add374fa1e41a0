#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace pimlo {

/// Panels that promote other apps when the player enters the lobby. Sits on the lobby's scene object. `next` is called when the panel has
/// closed, or at once if there is none to show.
class LobbyPromotionsDoor : public engine::Component {
public:
    using Action = std::function<void()>;
    virtual void OpenReward(Action next) = 0;  // reward for installing a promoted app
    virtual void OpenOffer(Action next) = 0;
};

}  // namespace pimlo

#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace pimlo {

/// On the lobby's scene object: what a visit tells of other apps. `next` is called when the panel has gone, or at once when there is none.
class LobbyPromotionsDoor : public engine::Component {
public:
    using Action = std::function<void()>;
    virtual void OpenReward(Action next) = 0;  // for one that the player has installed
    virtual void OpenOffer(Action next) = 0;
};

}  // namespace pimlo

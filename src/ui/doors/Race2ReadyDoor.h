#pragma once
#include <string>

namespace pimlo {

enum class TYPE_PVP;

/// The ready panel of a race against one recorded run: `dynamic_cast<Race2ReadyDoor*>(PanelGameReadyControl::OpenRace2())`.
class Race2ReadyDoor {
public:
    virtual ~Race2ReadyDoor() = default;
    /// `id` depends on the type. vs5: the `recorded` time of one of the player's league races; challenge: a friend's uid, after a "-" if
    /// they have a recorded run; revenge: the id of the challenge that the player received.
    virtual void Init(TYPE_PVP type, std::string id) = 0;
};

}  // namespace pimlo

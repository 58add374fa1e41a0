#pragma once
#include <string>

namespace pimlo {

enum class TYPE_PVP;

/// The ready panel of a race against one recorded run: `dynamic_cast<Race2ReadyDoor*>(PanelGameReadyControl::OpenRace2())`.
class Race2ReadyDoor {
public:
    virtual ~Race2ReadyDoor() = default;
    /// Which run: a friend's, by their uid, with "-" before it where there is one; or that of a challenge, by its id.
    virtual void Init(TYPE_PVP type, std::string id) = 0;
};

}  // namespace pimlo

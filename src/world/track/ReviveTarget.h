#pragma once

namespace pimlo {

/// What a car changes on its way, and finds as it was when it has died and comes back. The track calls it.
class IReviveTarget {
public:
    virtual ~IReviveTarget() = default;
    virtual void OnRevivePoint() {}  // from now on a car comes back here
    virtual void OnRevive() = 0;
};

}  // namespace pimlo

#pragma once

namespace pimlo {

/// Implemented by things on the track that cars change and that have to be restored when a car revives: roads, lifts, levers, boulders.
/// Coins stay taken, and beaten obstacles stay away. Called by TrackManager.
class IReviveTarget {
public:
    virtual ~IReviveTarget() = default;
    virtual void OnRevivePoint() {}  // race start, new lap or check point: remember the state to return to
    virtual void OnRevive() = 0;     // a car revives: undo what it has changed
};

}  // namespace pimlo

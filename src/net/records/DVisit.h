#pragma once

namespace pimlo {

/// Whether this is the player's first visit of the day.
struct DVisit {
    bool isFirstAccessDaily = false;
    int today = -1;  // -1 until the server has told it
};

}  // namespace pimlo

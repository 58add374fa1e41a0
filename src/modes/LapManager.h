#pragma once

namespace pimlo {

/// Counts laps and their time.
class LapManager {
public:
    float time = 0;  // seconds of the race
};

}  // namespace pimlo

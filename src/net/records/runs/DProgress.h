#pragma once
#include <algorithm>

namespace pimlo {

/// Progress of the downloads on the title screen, in files.
struct DProgressCount {
    explicit DProgressCount(int total) : total(total) {}
    bool HasNext() const { return curr < total; }

    int curr = 0;
    int total;
};

/// Progress of a step that reports none itself, estimated from its duration.
struct DProgressPercent {
    DProgressPercent(float max, float now) : max(max), time(now) {}
    float P() const { return max > 0 ? std::clamp(cur / max, 0.f, 1.f) : 1; }

    bool isComplete = false;
    float max;
    float cur = 0;
    float time;  // game time at which it began, seconds
};

}  // namespace pimlo

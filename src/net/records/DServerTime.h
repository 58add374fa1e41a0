#pragma once

namespace pimlo {

struct DServerTime {
    void SetTime(int unixSeconds);
    int Now() const;

    int time = 0;       // Unix seconds; 0 until the server has told it
    float updated = 0;  // real-time clock, seconds
};

}  // namespace pimlo

#pragma once
#include <memory>
#include <string>

#include "net/records/DReward.h"

namespace pimlo {

enum class MsgType { None = -1, KeyRequest = 0, KeyGift = 1, WeeklyRaceReward = 2, Event = 3, Unknown = 4, Count = 5 };

struct DMail {
    std::string mailId;
    MsgType type = MsgType::Unknown;
    std::string title;
    int remain = 0;     // seconds from `updated` until it expires
    float updated = 0;  // real-time clock, seconds
    std::shared_ptr<DReward> reward;
};

}  // namespace pimlo

#pragma once
#include "net/records/DReward.h"

namespace pimlo {

/// A reward for installing a promoted app.
struct DPromotionReward : DReward {
    std::string appId;
};

}  // namespace pimlo

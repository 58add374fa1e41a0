#pragma once
#include "net/records/goods/DReward.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// A reward for installing a promoted app.
struct DPromotionReward : DReward {
    using DReward::DReward;
    explicit DPromotionReward(const engine::JsonValue& reward) { Init(reward); }
    explicit DPromotionReward(const DReward& reward) : DReward(reward) {}
    void Init(const engine::JsonValue& reward) override;

    std::string appId;
};

}  // namespace pimlo

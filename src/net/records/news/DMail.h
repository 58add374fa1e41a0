/*
 * Describes one mail of the player's inbox, with its title ready to show and a countdown to its
 * expiry.
 */
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include "net/records/goods/DReward.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

// Count is the number of types from KeyRequest to Unknown; None lies outside that range.
enum class MsgType { None = -1, KeyRequest = 0, KeyGift = 1, WeeklyRaceReward = 2, Event = 3, Unknown = 4, Count = 5 };

struct DMail {
    DMail() = default;
    explicit DMail(const engine::JsonValue& mail) { Init(mail); }
    void Init(const engine::JsonValue& mail);
    int RemainTime() const;
    static MsgType convertToMessageType(std::string_view text);

    std::string mailId;
    MsgType type = MsgType::Unknown;
    std::string title;
    int remain = 0;     // seconds from `updated` until it expires
    float updated = 0;  // real time in seconds
    // Null if the mail brings no reward. Copies of a mail share the same reward object.
    std::shared_ptr<DReward> reward;
};

}  // namespace pimlo

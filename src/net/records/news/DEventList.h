#pragma once
#include <vector>
#include "net/records/goods/DReward.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// The kind of action that an event counts.
enum class TYPE_EVENT {
    attend = 1,
    invite = 2,
    send_key = 3,
    use_cube = 4,
    use_bube = 5,
    use_coin = 6,
    gatcha_cube = 7,
    gatcha_coin = 8,
    use_spin = 9,
    use_key1 = 10,
    use_key2 = 11,
    use_key3 = 12,
    play_rac2 = 13,
    revive = 14,
    retry_crazy = 15,
    complete_crazy = 16,
    win_rac5 = 17,
    star = 18,
};

enum class TYPE_EVENT_SCORE { day = 1, count = 2 };

/// One step of the event.
struct DEvent : DReward {
    DEvent(const engine::JsonValue& step, bool earned, bool isNew);
    void Init(const engine::JsonValue& step) override;

    bool earned = false;
    bool isNew = false;
    int cond = 0;  // number of actions that complete the step
};

/// One day of the attendance rewards.
struct DAttend : DReward {
    explicit DAttend(const engine::JsonValue& day) { Init(day); }
    void Init(const engine::JsonValue& day) override;

    int order = 0;
    bool earned = false;
};

/// The current event and its steps.
struct DEventList {
    void UpdateByJson(const engine::JsonValue& event);
    void Clear() { infos.clear(); }
    bool hasCache() const { return !infos.empty(); }
    int remainTime() const;

    bool isOpened = false;
    TYPE_EVENT eventType{};
    TYPE_EVENT_SCORE scoreType{};
    std::vector<DEvent> infos;
    int step = 0;  // steps reached
    int score = 0;
    float updated = 0;  // real time in seconds
    int remain = 0;     // seconds left at `updated`
};

}  // namespace pimlo

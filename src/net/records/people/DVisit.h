#pragma once

namespace engine {
class JsonValue;
}

namespace pimlo {

/// Whether this is the player's first visit of the day.
struct DVisit {
    void UpdateByJson(const engine::JsonValue& visit);
    void Clear() { isFirstAccessDaily = false; }

    bool isFirstAccessDaily = false;
    int today = -1;  // -1 until the server has sent it
};

}  // namespace pimlo

#pragma once

namespace engine {
class JsonValue;
}

namespace pimlo {

/// The counts behind the lobby's red dots.
struct DBadge {
    void UpdateByJson(const engine::JsonValue& badge);

    int gift = 0;
    int vs = 0;
    int quest = 0;
    int carCollection = 0;
    int petCollection = 0;
};

}  // namespace pimlo

#pragma once

namespace engine {
class JsonValue;
}

namespace pimlo {

/// Numbers of new things, shown as red dots in the lobby.
struct DBadge {
    void UpdateByJson(const engine::JsonValue& badge);

    int gift = 0;
    int vs = 0;
    int quest = 0;
    int carCollection = 0;
    int petCollection = 0;
};

}  // namespace pimlo

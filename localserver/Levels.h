#pragma once
#include <optional>
#include <string>
#include "engine/text/Json.h"

namespace pimlo::server {

/// The stages and maps that the game ships, as the build left them.
class Levels {
public:
    explicit Levels(std::string contentFolder) : folder(std::move(contentFolder)) {}

    /// None when there is no such map. Lobby maps lie in "map", tracks in "stage".
    std::optional<std::string> MapText(const std::string& kind, const std::string& id) const;

    /// How replies name a map. With the digest of the text as last built, a changed level is fetched anew.
    engine::JsonValue Map(const std::string& kind, int id) const;
    /// A stage of the adventure, with what the player has reached in it.
    engine::JsonValue Stage(int id, const engine::JsonValue& reached) const;

private:
    std::string folder;
};

}  // namespace pimlo::server

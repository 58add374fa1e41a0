#pragma once
#include <optional>
#include <string>
#include "engine/text/Json.h"

namespace pimlo::server {

/// The stages and maps that the game ships, as the build left them.
class Levels {
public:
    explicit Levels(std::string contentFolder) : folder(std::move(contentFolder)) {}

    /// Numbers of tracks that are no adventure's: four to a crazy chapter, two to a league.
    static constexpr int crazySteps = 4;
    static int CrazyTrack(int chapter, int step) { return 49001 + 10 * (chapter - 1) + step; }
    static int RaceTrack(int league, int which) { return 50001 + 2 * (league - 1) + which; }
    static int LeagueOf(int raceTrack) { return (raceTrack - 50001) / 2 + 1; }

    /// None when there is no such map. Lobby maps lie in "map", tracks in "stage".
    std::optional<std::string> MapText(const std::string& kind, const std::string& id) const;

    /// How replies name a track or a lobby map. With the digest of the text as last built, a changed level is fetched anew.
    /// For one that is not built yet, another stands in.
    engine::JsonValue Track(int id) const;
    bool HasTrack(int id) const { return MapText("stage", std::to_string(id)).has_value(); }

    /// The automatic player's runs on a race track: "50001-0" is the fastest of the careful ones, "50001-10" of the middling, "50001-20"
    /// of the reckless. None where there is no such run.
    std::optional<std::string> Ghost(const std::string& name) const;
    engine::JsonValue ChapterMap(int chapter) const { return LobbyMap(chapter, 1); }
    engine::JsonValue CrazyMap(int chapter) const { return LobbyMap(39999 + chapter, 40000); }
    /// A stage of the adventure, with what the player has reached in it.
    engine::JsonValue Stage(int id, const engine::JsonValue& reached) const;

private:
    std::optional<engine::JsonValue> Map(const std::string& kind, int id) const;
    engine::JsonValue LobbyMap(int id, int first) const;

    std::string folder;
};

}  // namespace pimlo::server

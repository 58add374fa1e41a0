#pragma once
#include <optional>
#include <string>
#include "engine/text/Json.h"

namespace pimlo::server {

/// The stages and maps that are shipped with the game.
class Levels {
public:
    explicit Levels(std::string contentFolder) : folder(std::move(contentFolder)) {}

    /// Ids of the tracks of other modes than the adventure: four for each crazy chapter, two for each league.
    static constexpr int crazySteps = 4;
    static int CrazyTrack(int chapter, int step) { return 49001 + 10 * (chapter - 1) + step; }
    static int RaceTrack(int league, int which) { return 50001 + 2 * (league - 1) + which; }
    static int LeagueOf(int raceTrack) { return (raceTrack - 50001) / 2 + 1; }

    /// `kind` is "map" for lobby maps, "stage" for tracks. Returns nothing if there is no such map.
    std::optional<std::string> MapText(const std::string& kind, const std::string& id) const;

    /// Returns what replies say about a track. The hash of its text makes the client load a changed track again. If the track has not been
    /// built yet, returns another one.
    engine::JsonValue Track(int id) const;
    bool HasTrack(int id) const { return MapText("stage", std::to_string(id)).has_value(); }

    /// Returns a run of the automatic player on a race track, or nothing. "50001-0" is the fastest careful one, "50001-10" the fastest
    /// middling one, "50001-20" the fastest reckless one.
    std::optional<std::string> Ghost(const std::string& name) const;
    engine::JsonValue ChapterMap(int chapter) const { return LobbyMap(chapter, 1); }
    engine::JsonValue CrazyMap(int chapter) const { return LobbyMap(39999 + chapter, 40000); }
    /// A stage of the adventure, with the player's result in it.
    engine::JsonValue Stage(int id, const engine::JsonValue& reached) const;

private:
    std::optional<engine::JsonValue> Map(const std::string& kind, int id) const;
    engine::JsonValue LobbyMap(int id, int first) const;

    std::string folder;
};

}  // namespace pimlo::server

/*
 * Finds the shipped maps, tracks and recorded runs as files below one content folder and turns
 * them into the records that replies carry. Nothing is kept between calls: each lookup goes to the
 * files again, and a map's hash is taken from the text just read. Lookups of maps and tracks end
 * in a substitute when a file is missing, so callers get a record in either case.
 */
#include "localserver/rules/Levels.h"
#include <algorithm>
#include <optional>
#include "engine/files/Files.h"
#include "engine/text/Hash.h"

namespace pimlo::server {

using engine::JsonValue;

std::optional<std::string> Levels::MapText(const std::string& kind, const std::string& id) const {
    bool isNumber = !id.empty() && std::ranges::all_of(id, [](char c) { return c >= '0' && c <= '9'; });
    return isNumber ? engine::ReadFile(folder + "/" + kind + "/" + id) : std::nullopt;
}

static JsonValue Name(int id, const std::string& digest) {
    const std::string name = std::to_string(id);
    return JsonValue::Object{{"id", name}, {"file", name}, {"hash", digest}};
}

std::optional<JsonValue> Levels::Map(const std::string& kind, int id) const {
    std::optional<std::string> text = MapText(kind, std::to_string(id));
    return text ? std::optional(Name(id, engine::Md5(*text))) : std::nullopt;
}

JsonValue Levels::Track(int id) const {
    if (auto map = Map("stage", id)) return *map;
    // Tries stages from 1 + id % 9 down to 1. For track 49002 the remainder is 6, so it tries 7,
    // then 6, and so on. The record names the stage found, not the requested id.
    for (int other = 1 + id % 9; other > 0; other--) {
        if (auto map = Map("stage", other)) return *map;
    }
    return Name(id, "");
}

std::optional<std::string> Levels::Ghost(const std::string& name) const {
    // An empty name passes all_of, hence the separate check below.
    const bool isPlain = std::ranges::all_of(name, [](char c) { return (c >= '0' && c <= '9') || c == '-'; });
    return isPlain && !name.empty() ? engine::ReadFile(folder + "/ghosts/" + name) : std::nullopt;
}

JsonValue Levels::LobbyMap(int id, int first) const {
    if (auto map = Map("map", id)) return *map;
    return Map("map", first).value_or(Name(first, ""));
}

JsonValue Levels::Stage(int id, const JsonValue& reached) const {
    JsonValue stage = JsonValue::Object{
        {"id", id},
        {"heart", 6},
        {"first", reached.IsNull() ? "1" : "0"},
        {"score", reached["score"].Int()},
        {"time", reached["time"].Double()},
        {"star", reached["star"].Int()},
        {"starMission", JsonValue::List{1000, 2000, 3000}},
        {"mission", JsonValue::Object{{"type", 0}, {"limit", 0}, {"clear", "0"}, {"rt", 0}, {"rp", 0}, {"ra", 0}}},
        {"map", Track(id)},
    };
    // The goals are in a file beside the tracks.
    std::optional<std::string> goals = engine::ReadFile(folder + "/stage/goals.json");
    std::optional<JsonValue> all = goals ? JsonValue::Parse(*goals) : std::nullopt;
    if (!all) return stage;
    for (const auto& [key, value] : (*all)[std::to_string(id)].Members()) stage.Set(key, value);
    // Must follow the loop above, because a mission from the goals file replaces the whole default
    // object, including its "clear".
    if (reached["mission"].Int()) {
        JsonValue mission = stage["mission"];
        mission.Set("clear", "1");
        stage.Set("mission", std::move(mission));
    }
    return stage;
}

}  // namespace pimlo::server

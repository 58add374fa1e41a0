#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {
class JsonValue;
}

namespace pimlo {

struct DMap;

/// Finds the text of a map: the copy that we keep, the one that the game ships, or the content host's, whichever is current.
class MapDataLoader {
public:
    enum class LoadStrategy { EmbededOnly, RemoteOnly, Mixed };
    enum class MapDataFileState { NotExists, Same, Diffrent };
    /// Gets none when there is no text to be had. May be called before the load returns.
    using OnComplete = std::function<void(std::optional<std::string> text)>;

    struct MapFile {
        int id = 0;
        std::string hash;  // MD5 of the current text; empty: any copy will do
        bool isEmbeded = false;
        std::string filepath;  // of our copy
        std::string remote;
        LoadStrategy loadStrategy = LoadStrategy::Mixed;
    };

    static void LoadStageMap(const DMap& map, OnComplete onComplete);
    static void LoadLobbyMap(const DMap& map, OnComplete onComplete);
    static bool IsEmbededStageMap(int id);
    static bool IsEmbededLobbyMap(int id);

    static void LoadMap(const MapFile& map, OnComplete onComplete);
    static void LoadMapEmbed(const MapFile& map, OnComplete onComplete);
    static void LoadMapRemote(const MapFile& map, OnComplete onComplete);
    static MapDataFileState CheckMapFileHash(int id, std::string_view hash, std::string_view filepath);

    /// How it asks the content host; tests answer in its place.
    using Request = void (*)(const std::string& url, std::function<void(const engine::JsonValue&)> onSuccess,
                             std::function<void()> onFailure);
    static Request request;
};

}  // namespace pimlo

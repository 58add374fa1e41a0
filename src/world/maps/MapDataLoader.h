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

/// Loads the text of a map: the saved copy or the one shipped with the game if its hash is right, otherwise that of the content host.
class MapDataLoader {
public:
    enum class LoadStrategy { EmbededOnly, RemoteOnly, Mixed };
    enum class MapDataFileState { NotExists, Same, Diffrent };
    /// Receives the text, or nothing if it could not be loaded. May be called before the load function returns.
    using OnComplete = std::function<void(std::optional<std::string> text)>;

    /// Where a map can be found, and which version of it is wanted.
    struct MapFile {
        int id = 0;
        std::string hash;        // MD5 of the current text; empty = any copy is accepted
        bool isEmbeded = false;  // shipped with the game
        std::string filepath;    // of the saved copy
        std::string remote;      // URL on the content host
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

    /// Downloads a map from the content host. Tests replace it.
    using Request = void (*)(const std::string& url, std::function<void(const engine::JsonValue&)> onSuccess,
                             std::function<void()> onFailure);
    static Request request;
};

}  // namespace pimlo

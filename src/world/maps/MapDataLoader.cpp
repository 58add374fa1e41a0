/*
 * Delivers the text of a stage or lobby map to a callback, which gets an empty optional on
 * failure. The two public loaders check the id and build a MapFile, and LoadMap() picks a route by
 * its strategy. The local route tries the saved file, then the map shipped with the game, and last
 * the download. Files are matched by MD5 against the hash in DMap; the MD5 of the saved file is
 * kept in EncryptedPlayerPrefs, so a match needs no new hashing.
 */
#include "world/maps/MapDataLoader.h"
#include <algorithm>
#include "core/G.h"
#include "core/cipher/ConvertUtil.h"
#include "core/constants/Constants.h"
#include "core/schedule/TaskRunner.h"
#include "data/files/PersistentAssetService.h"
#include "data/files/StreamingAssetService.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "engine/base/Log.h"
#include "engine/text/Json.h"
#include "engine/text/Numbers.h"
#include "engine/web/WebRequest.h"
#include "net/records/runs/DMap.h"

using engine::Until;

namespace pimlo {

namespace {

PersistentAssetServiceImpl& Saved() { return *PersistentAssetService::impl; }

std::string HashKey(int id) { return "kiva7.map." + std::to_string(id); }

/// The id comes from the server and becomes part of a path that we write to, so only digits are accepted.
std::optional<int> ReadId(const DMap& map) {
    const bool isNumber = std::ranges::all_of(map.id, [](char c) { return c >= '0' && c <= '9'; });
    std::optional<int> id = isNumber ? engine::ParseInt(map.id) : std::nullopt;
    if (!id) engine::Log::Error("[PIMLO::MapDataLoader] LoadMap:: '{}' is no map id", map.id);
    return id;
}

template <class Ids>
bool IsShipped(const Ids& ids, int id) {
    // An empty list counts every id as shipped.
    return ids.empty() || std::ranges::find(ids, id) != ids.end();
}

}  // namespace

// The parameters are taken by value because the coroutine outlives the call that starts it.
static engine::Routine Fetch(std::string url, std::function<void(const engine::JsonValue&)> onSuccess, std::function<void()> onFailure) {
    const std::unique_ptr<engine::WebRequest> transfer = engine::WebRequest::Get(url);
    co_await Until([&] { return transfer->IsDone(); });
    const std::optional<engine::JsonValue> reply = engine::JsonValue::Parse(transfer->Body());
    // Exactly one callback runs. A reply that arrived without a transfer error but is not valid
    // JSON counts as a failure.
    transfer->Error().empty() && reply ? onSuccess(*reply) : onFailure();
}

MapDataLoader::Request MapDataLoader::request = [](const std::string& url, auto onSuccess, auto onFailure) {
    TaskRunner::Run(Fetch(url, std::move(onSuccess), std::move(onFailure)));
};

bool MapDataLoader::IsEmbededStageMap(int id) { return IsShipped(EmbededMapIds::STAGE_MAP_IDS, id); }
bool MapDataLoader::IsEmbededLobbyMap(int id) { return IsShipped(EmbededMapIds::LOBBY_MAP_IDS, id); }

void MapDataLoader::LoadStageMap(const DMap& map, OnComplete onComplete) {
    std::optional<int> id = ReadId(map);
    // The callback runs for a bad id too, so the caller is not left waiting.
    if (!id) return onComplete({});
    const std::string path = std::string(Constants::STAGE_PATH) + "/" + map.id;
    LoadMap({*id, map.hash, IsEmbededStageMap(*id), path, G::GetGameTrack(map.file)}, std::move(onComplete));
}

void MapDataLoader::LoadLobbyMap(const DMap& map, OnComplete onComplete) {
    std::optional<int> id = ReadId(map);
    if (!id) return onComplete({});
    const std::string path = std::string(Constants::MAP_PATH) + "/" + map.id;
    LoadMap({*id, map.hash, IsEmbededLobbyMap(*id), path, G::GetChapterMap(map.file)}, std::move(onComplete));
}

void MapDataLoader::LoadMap(const MapFile& map, OnComplete onComplete) {
    (map.loadStrategy == LoadStrategy::RemoteOnly ? LoadMapRemote : LoadMapEmbed)(map, std::move(onComplete));
}

void MapDataLoader::LoadMapEmbed(const MapFile& map, OnComplete onComplete) {
    // Without a hash there is nothing to compare with, so neither the saved file nor the download
    // is tried.
    if (map.hash.empty()) return onComplete(StreamingAssetService::impl->ReadText(map.filepath, false));
    if (CheckMapFileHash(map.id, map.hash, map.filepath) == MapDataFileState::Same) {
        std::optional<std::string> text = Saved().ReadText(map.filepath);
        if (text && !text->empty()) return onComplete(std::move(text));  // a power cut can leave the file empty although its hash was saved
    }
    if (map.isEmbeded) {
        std::optional<std::string> text = StreamingAssetService::impl->ReadText(map.filepath, true);
        EncryptedPlayerPrefs::SetString(HashKey(map.id), text ? ConvertUtil::MD5(*text) : "");
        // The shipped map may differ from the one DMap asks for, so it has to match the hash as
        // well. Otherwise the download gets its turn, unless the strategy forbids it.
        if (text && CheckMapFileHash(map.id, map.hash, map.filepath) == MapDataFileState::Same) return onComplete(std::move(text));
    }
    if (map.loadStrategy == LoadStrategy::EmbededOnly) return onComplete({});
    LoadMapRemote(map, std::move(onComplete));
}

void MapDataLoader::LoadMapRemote(const MapFile& map, OnComplete onComplete) {
    // The reply can arrive after this function has returned, so the lambdas hold copies of `map`
    // and `onComplete`.
    request(
        map.remote,
        [map, onComplete](const engine::JsonValue& reply) {
            std::string text = reply["blocks"].Text();
            if (text.empty()) return onComplete({});
            // Save the hash only if the file was written: otherwise an older file would count as current forever.
            if (Saved().TryWriteBytes(map.filepath, text)) EncryptedPlayerPrefs::SetString(HashKey(map.id), ConvertUtil::MD5(text));
            // The caller gets the downloaded text even if it could not be saved.
            onComplete(std::move(text));
        },
        [onComplete] { onComplete({}); });
}

MapDataLoader::MapDataFileState MapDataLoader::CheckMapFileHash(int id, std::string_view hash, std::string_view filepath) {
    if (!Saved().IsExists(filepath)) return MapDataFileState::NotExists;
    const std::string saved = EncryptedPlayerPrefs::GetString(HashKey(id));
    // A matching stored hash is accepted without reading the file. An emptied file is therefore
    // not noticed here, which is why LoadMapEmbed() tests the text.
    if (saved == hash) return MapDataFileState::Same;
    const std::string now = ConvertUtil::MD5(Saved().ReadBytes(filepath).value_or(""));
    // Brings the stored hash in line with the file. If the file does match `hash`, the next check
    // can already stop at the comparison above.
    if (now != saved) EncryptedPlayerPrefs::SetString(HashKey(id), now);
    return now == hash ? MapDataFileState::Same : MapDataFileState::Diffrent;
}

}  // namespace pimlo

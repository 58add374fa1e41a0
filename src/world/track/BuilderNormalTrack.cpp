/*
 * Reads the text of a map from the stage folder, cuts its first section into records and hands
 * both the records and the whole text to the callback, before LoadMapData() returns. If the text
 * is missing or empty, the game changes to the title and the callback is not called.
 */
#include "world/track/BuilderNormalTrack.h"
#include "core/constants/Constants.h"
#include "core/scenes/SceneChanger.h"
#include "data/files/StreamingAssetService.h"
#include "engine/template/Describe.h"
#include "engine/text/Split.h"
#include "net/records/DMap.h"

namespace pimlo {

DESCRIBE(BuilderNormalTrack) {}

/// The records before the first "#"; behind it stands the road path.
static std::vector<std::string> ParseMapData(std::string_view text) {
    std::vector<std::string> records;
    // Without a "#", find() gives npos and substr() takes the whole text. Blank records are
    // dropped: " a @ @b#c" gives "a" and "b".
    for (std::string_view record : engine::Split(text.substr(0, text.find('#')), "@")) {
        std::size_t begin = record.find_first_not_of(" \r\n\t"), end = record.find_last_not_of(" \r\n\t");
        if (begin != record.npos) records.emplace_back(record.substr(begin, end - begin + 1));
    }
    return records;
}

void BuilderNormalTrack::LoadMapData(std::shared_ptr<DMap> map, OnLoaded onComplete) {
    std::string path = std::string(Constants::STAGE_PATH) + "/" + map->id;
    std::string text = StreamingAssetService::impl->ReadText(path, false).value_or("");
    if (text.empty()) return SceneChanger::ChangeToTitle();
    onComplete(ParseMapData(text), text);
}

}  // namespace pimlo

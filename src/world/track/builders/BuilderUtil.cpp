/*
 * Cuts a map text into records, finds the templates and bundles they need and sorts them into
 * passes for the build. Records are copied out of the map text once; the sorting steps then hand
 * out views into those strings, which must outlive the lists. Shadows are split off first, and the
 * remaining records are divided by whether a moving holder carries them. That second split reads
 * the uid map, so the holders must have been created before it.
 */
#include "world/track/builders/BuilderUtil.h"
#include <set>
#include "data/bundles/AssetBundleSettings.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Split.h"
#include "world/maps/RecordReader.h"
#include "world/track/builders/UidMap.h"

namespace pimlo {

// Everything from the first '#' on is cut off, and blank records are dropped: "a|x@ @b|y#r" gives
// "a|x" and "b|y".
std::vector<std::string> BuilderUtil::ParseMapData(Text map) {
    std::vector<std::string> records;
    for (Text record : engine::Split(map.substr(0, map.find('#')), "@")) {
        record = engine::Trimmed(record);
        if (!record.empty()) records.emplace_back(record);
    }
    return records;
}

std::string BuilderUtil::GetRoadPath(Text map) {
    std::vector<Text> sections = engine::Split(map, "#");
    return sections.size() > 1 ? std::string(sections[1]) : "";
}

// The result points either into the table or into the argument, so it may live no longer than the
// text passed in.
BuilderUtil::Text BuilderUtil::DecodePrefabName(Text name) {
    auto found = Constants::PREFAB_KEY_TO_NAME.find(name);
    return found == Constants::PREFAB_KEY_TO_NAME.end() ? name : found->second;
}

BuilderUtil::Text BuilderUtil::DecodePrefabNameFromData(Text record) {
    const std::vector<Text> fields = engine::Split(record, "|");
    return fields.size() > 1 ? DecodePrefabName(fields[1]) : Text();
}

std::vector<std::string> BuilderUtil::GetMapBundles(const std::vector<std::string>& records) {
    std::set<std::string> bundles;
    for (const std::string& record : records)
        bundles.insert(AssetBundleSettings::GetBundleName(std::string(DecodePrefabNameFromData(record))));
    // An empty name stands for no bundle, so it must not be requested.
    bundles.erase("");
    return {bundles.begin(), bundles.end()};
}

void BuilderUtil::SplitShadowData(const std::vector<std::string>& records, std::vector<Text>& others, std::vector<Text>& shadows) {
    for (Text record : records) (IsShadow(record) ? shadows : others).push_back(record);
}

void BuilderUtil::SplitDataBetweenNoMovingAndMoving(const std::vector<Text>& records, const UidMap& uids, std::vector<Text>& still,
                                                    std::vector<Text>& moving) {
    for (Text record : records) (IsOnMovingHolder(record, uids) ? moving : still).push_back(record);
}

bool BuilderUtil::IsOnMovingHolder(Text record, const UidMap& uids) {
    static constexpr Text carried = "abcdefghijlmpq";  // kinds that a holder can carry
    if (record.empty() || carried.find(record[0]) == carried.npos) return false;
    std::vector<Text> head = engine::Split(record.substr(0, record.find('|')), ":");
    // The third part of the head is the parent's uid: "b:5:7|..." asks for "7". An unknown parent
    // counts as not moving.
    const engine::SceneObject* parent = head.size() > 2 && !head[2].empty() ? uids.Find(head[2]) : nullptr;
    return parent && parent->tag == "moving_holder";
}

}  // namespace pimlo

/*
 * Loads collections and their bonuses from two tables into maps when the object is built, and
 * answers lookups from those maps. Texts are held as keys and looked up on each call of a method
 * such as name() or desc1(). Returned pointers refer to map entries, so they last no longer than
 * the Collections object.
 */
#include "data/tables/Collections.h"
#include <algorithm>
#include "core/extensions/VectorExtensions.h"
#include "data/texts/Localization2.h"

namespace pimlo {

RowCollection::RowCollection(const engine::Rows& row)
    : group(row.GetInt32(0)),
      units(ToIntArray(row.GetString(1))),
      cond(row.GetInt32(2)),
      nameKey(row.GetString(3)),
      descKey(row.GetString(4)) {}

std::string RowCollection::name() const { return Localization2::Get(nameKey); }
std::string RowCollection::desc() const { return Localization2::Get(descKey); }

// The column numbers follow the order in COLUMNS, so both must change together. A show column
// counts as true only if it holds 1.
RowCollectionSkill::RowCollectionSkill(const engine::Rows& row)
    : group(row.GetInt32(0)),
      level(row.GetInt32(1)),
      icon1(row.GetString(2)),
      desc1Key(row.GetString(3)),
      show1(row.GetInt32(4) == 1),
      icon2(row.GetString(5)),
      desc2Key(row.GetString(6)),
      show2(row.GetInt32(7) == 1) {}

std::string RowCollectionSkill::desc1() const { return Localization2::Get(desc1Key); }
std::string RowCollectionSkill::desc2() const { return Localization2::Get(desc2Key); }

Collections::Collections(const std::string& collectionTable, const std::string& skillTable) {
    for (const auto& row : ReadAll<RowCollection>(collectionTable)) collections.insert_or_assign(row.group, row);
    for (const auto& row : ReadAll<RowCollectionSkill>(skillTable)) {
        // Group 3 at level 4 gets key 304. Levels must stay below 100, or they run into the keys
        // of the next group.
        skills.insert_or_assign(row.group * 100 + row.level, row);
        maxLevels[row.group] = row.level;  // the rows are sorted by level
    }
}

std::vector<int> Collections::GetCollectionIds() const {
    std::vector<int> ids;
    for (const auto& [group, row] : collections) ids.push_back(group);
    return ids;
}

const RowCollection* Collections::GetCollection(int group) const {
    const auto found = collections.find(group);
    return found == collections.end() ? nullptr : &found->second;
}

const RowCollectionSkill* Collections::GetCollectionSkill(int group, int level) const {
    const auto highest = maxLevels.find(group);
    if (highest == maxLevels.end()) return nullptr;
    // With a highest level of 5, a request for level 8 in group 3 finds key 305. A level without a
    // row gives null.
    const auto found = skills.find(group * 100 + std::min(level, highest->second));
    return found == skills.end() ? nullptr : &found->second;
}

}  // namespace pimlo

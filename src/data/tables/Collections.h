#pragma once
#include <map>
#include <string>
#include <vector>
#include "data/tables/TableReader.h"

namespace pimlo {

struct RowCollection {
    static constexpr const char* COLUMNS = "group_id,units,cond,name,desc";
    static constexpr const char* ORDER = " ORDER BY group_id ASC";
    explicit RowCollection(const engine::Rows& row);

    int group;
    std::vector<int> units;  // pids of the members
    int cond;                // number of members that complete the collection
    std::string nameKey;
    std::string descKey;

    std::string name() const;
    std::string desc() const;
};

/// The bonus of a collection for a player who owns `level` of its members.
struct RowCollectionSkill {
    static constexpr const char* COLUMNS = "group_id,level,icon1,desc1,show1,icon2,desc2,show2";
    static constexpr const char* ORDER = " ORDER BY group_id ASC, level ASC";
    explicit RowCollectionSkill(const engine::Rows& row);

    int group;
    int level;
    std::string icon1;
    std::string desc1Key;
    bool show1;
    std::string icon2;
    std::string desc2Key;
    bool show2;

    std::string desc1() const;
    std::string desc2() const;
};

/// The collections of characters, or those of pets.
class Collections : public TableReader {
public:
    std::vector<int> GetCollectionIds() const;  // ascending
    const RowCollection* GetCollection(int group) const;
    /// The bonus for this level; above the group's highest level, that of the highest. Null if the group has none.
    const RowCollectionSkill* GetCollectionSkill(int group, int level) const;

protected:
    Collections(const std::string& collectionTable, const std::string& skillTable);

private:
    std::map<int, RowCollection> collections;
    std::map<int, RowCollectionSkill> skills;  // by group * 100 + level
    std::map<int, int> maxLevels;
};

}  // namespace pimlo

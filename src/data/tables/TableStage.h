#pragma once
#include "core/GameTypes.h"
#include "core/singletons/Singleton.h"
#include "data/tables/TableReader.h"

namespace pimlo {

/// The texts of both rows are in the language at the time of reading.
struct RowStage {
    int id = 0;
    int chapterNo = 0;
    int stageNo = 0;  // within its chapter
    std::string chapterName;
    std::string chapterDesc;
    TYPE_GAME_MODE mode{};
    int icon = 0;
    int clearRt = 0;  // reward type of the first clear
    std::string desc;
    std::string descMission;
};

struct RowStageChapter {
    int id = 0;
    std::string chapterName;
    std::string chapterDesc;
    int bundle = 0;  // number of the kit that the world is built from; 0 = the id of the chapter
};

/// Adventure stages and their chapters. Every call reads from the database. For an unknown id, only the id is set.
class TableStage : public Singleton<TableStage>, public TableReader {
    friend Singleton;

public:
    RowStage GetInfo(int id);
    RowStageChapter GetChapterInfo(int id);

private:
    RowStageChapter ReadChapter(int id);  // without `bundle`
};

}  // namespace pimlo

#pragma once
#include "core/GameTypes.h"
#include "core/singletons/Singleton.h"
#include "data/tables/TableReader.h"

namespace pimlo {

/// Texts of both rows are in the language of the moment when they were read.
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
    int bundle = 0;  // number of the kit that its world is built from; 0: its own id
};

/// Adventure stages and their chapters, read one at a time. An unknown id gives a row with nothing but the id.
class TableStage : public Singleton<TableStage>, public TableReader {
    friend Singleton;

public:
    RowStage GetInfo(int id);
    RowStageChapter GetChapterInfo(int id);

private:
    RowStageChapter ReadChapter(int id);  // all but the kit
};

}  // namespace pimlo

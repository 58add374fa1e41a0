#pragma once
#include <map>
#include <memory>
#include "net/records/runs/DAdventureStage.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

struct RowStageChapter;

/// A chapter in a list of chapters.
struct DChapter {
    DChapter(const RowStageChapter& row, bool isOpened);

    int chapterId;
    std::string chapterName;
    int star = 0;
    bool isOpened, isUnlockable = false;
};

/// The player's progress in the adventure chapters.
struct DAdventureLobby {
    void UpdateByJson(const engine::JsonValue& adv);
    int GetStageStar(int stageId) const;
    bool IsMissionCleared(int stageId) const;
    int GetChapterStar(int chapterId) const;

    /// Selects a stage, also in G::chapterId and G::stageId.
    void InitStage(int stageId);
    void SetStage(int stageId);  // the same, but not beyond the last available stage

    inline static int CHAPTER_LIMIT = 10;
    inline static int STAGE_PER_CHAPTER = 10;

    int openedChapterId = 0;
    int chapterLimit = 0;  // number of available chapters
    int stagePerChapter = 0;
    int stageLimit = 0;  // last available stage
    int starLimit = 0;
    int chapterStarLimit = 0;
    std::shared_ptr<DMap> map;               // stage map of the chapter in the lobby
    std::shared_ptr<DAdventureStage> stage;  // the selected stage
    std::map<int, int> stageStarList;
    std::map<int, int> stageMissionList;  // 1: cleared
    std::map<int, int> chapterStarList;
};

}  // namespace pimlo

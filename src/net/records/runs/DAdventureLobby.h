#pragma once
#include <map>
#include <memory>
#include "net/records/runs/DAdventureStage.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

struct RowStageChapter;

/// A chapter, for lists of them.
struct DChapter {
    DChapter(const RowStageChapter& row, bool isOpened);

    int chapterId;
    std::string chapterName;
    int star = 0;
    bool isOpened, isUnlockable = false;
};

/// The player's way through the adventure chapters.
struct DAdventureLobby {
    void UpdateByJson(const engine::JsonValue& adv);
    int GetStageStar(int stageId) const;
    bool IsMissionCleared(int stageId) const;
    int GetChapterStar(int chapterId) const;

    /// Makes a stage the one chosen, for the whole game.
    void InitStage(int stageId);
    void SetStage(int stageId);  // one in service

    inline static int CHAPTER_LIMIT = 10;
    inline static int STAGE_PER_CHAPTER = 10;

    int openedChapterId = 0;
    int chapterLimit = 0;  // chapters in service
    int stagePerChapter = 0;
    int stageLimit = 0;  // highest stage in service
    int starLimit = 0;
    int chapterStarLimit = 0;
    std::shared_ptr<DMap> map;               // of the stage map
    std::shared_ptr<DAdventureStage> stage;  // the one chosen
    std::map<int, int> stageStarList;
    std::map<int, int> stageMissionList;  // 1: cleared
    std::map<int, int> chapterStarList;
};

}  // namespace pimlo

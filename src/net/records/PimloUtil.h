#pragma once
#include <string>
#include "net/records/runs/DAdventureLobby.h"

namespace pimlo {

/// Names by id, and which stages are whose: they are counted on through all chapters.
struct PimloUtil {
    static std::string GetPimloName(int pid);
    static std::string GetPetName(int pid);

    static int GetFirstStageID(int chapterID) { return GetFinalStageID(chapterID - 1) + 1; }
    static int GetFinalStageID(int chapterID) { return chapterID * DAdventureLobby::STAGE_PER_CHAPTER; }
    static int GetChapterID(int stageID) {
        return stageID / DAdventureLobby::STAGE_PER_CHAPTER + (stageID % DAdventureLobby::STAGE_PER_CHAPTER ? 1 : 0);
    }
};

}  // namespace pimlo

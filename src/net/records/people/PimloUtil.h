#pragma once
#include <string>

namespace pimlo {

/// Names by id, and the stages of a chapter.
struct PimloUtil {
    static std::string GetPimloName(int pid);
    static std::string GetPetName(int pid);

    static int GetFirstStageID(int chapterID);
    static int GetFinalStageID(int chapterID);
    static int GetChapterID(int stageID);
};

}  // namespace pimlo

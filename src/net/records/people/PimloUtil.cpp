/*
 * Finds names through a temporary record, and converts between chapter and stage ids, which both
 * count from 1.
 */
#include "net/records/people/PimloUtil.h"
#include "net/records/people/DCar.h"
#include "net/records/people/DPet.h"
#include "net/records/runs/DAdventureLobby.h"

namespace pimlo {

std::string PimloUtil::GetPimloName(int pid) { return DCar(pid, true).name; }
std::string PimloUtil::GetPetName(int pid) { return DPet(pid, true).name; }

int PimloUtil::GetFirstStageID(int chapterID) { return (chapterID - 1) * DAdventureLobby::STAGE_PER_CHAPTER + 1; }
int PimloUtil::GetFinalStageID(int chapterID) { return chapterID * DAdventureLobby::STAGE_PER_CHAPTER; }
// Rounds up: with 10 stages per chapter, stage 10 gives 1 + 0 and stage 11 gives 1 + 1.
int PimloUtil::GetChapterID(int stageID) {
    const int length = DAdventureLobby::STAGE_PER_CHAPTER;
    return stageID / length + (stageID % length != 0);
}

}  // namespace pimlo

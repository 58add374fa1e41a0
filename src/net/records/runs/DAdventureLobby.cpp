/*
 * Keeps the stars and missions of the adventure stages and selects the stage to play. UpdateByJson
 * reads the sizes first, because the limits and the chapter sums depend on them. The sums are
 * rebuilt from the stored stars of all stages, so a reply may list just the stages that changed.
 */
#include "net/records/runs/DAdventureLobby.h"
#include <algorithm>
#include "core/G.h"
#include "data/tables/TableStage.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

using engine::JsonValue;

static int At(const std::map<int, int>& counts, int id) {
    auto found = counts.find(id);
    return found == counts.end() ? 0 : found->second;
}

int DAdventureLobby::GetStageStar(int stageId) const { return At(stageStarList, stageId); }
bool DAdventureLobby::IsMissionCleared(int stageId) const { return At(stageMissionList, stageId) == 1; }
int DAdventureLobby::GetChapterStar(int chapterId) const { return At(chapterStarList, chapterId); }

DChapter::DChapter(const RowStageChapter& row, bool isOpened) : chapterId(row.id), chapterName(row.chapterName), isOpened(isOpened) {}

void DAdventureLobby::UpdateByJson(const JsonValue& adv) {
    ReplyReader in(adv);
    in.Read("openedChapter", openedChapterId);
    in.Read("lastChapter", chapterLimit);
    in.Read("spc", stagePerChapter);
    // Checked before multiplying: the largest starLimit is 1000 * 1000 * 3, which fits in an int.
    if (std::min(chapterLimit, stagePerChapter) < 0 || std::max(chapterLimit, stagePerChapter) > 1000) return ReplyReader::Fail("spc");
    chapterStarLimit = stagePerChapter * 3;
    stageLimit = stagePerChapter * chapterLimit;
    starLimit = stageLimit * 3;
    // Adds a 0 for new stages but does not overwrite known stars.
    for (int id = 1; id <= stageLimit; id++) stageStarList.try_emplace(id, 0);

    if (in.Has("stage")) {
        for (const JsonValue& entry : in.Items("stage")) {
            const std::vector<int> numbers = ReplyReader::Numbers(entry, 3);  // "stage:stars:mission"
            if (ReplyReader::HasFailed()) return;
            stageStarList[numbers[0]] = numbers[1];
            stageMissionList[numbers[0]] = numbers[2];
        }
        for (int chapter = 1; chapter <= chapterLimit; chapter++) chapterStarList[chapter] = 0;
        // With 10 stages per chapter, stage 10 belongs to 9 / 10 + 1 = 1 and stage 11 to 2. If
        // stagePerChapter is 0, so is stageLimit, and nothing is divided.
        for (int id = 1; id <= stageLimit; id++) chapterStarList[(id - 1) / stagePerChapter + 1] += stageStarList[id];
    }
    if (in.Has("map")) map = DMap::Read(adv["map"]);
}

void DAdventureLobby::InitStage(int stageId) {
    stage = std::make_shared<DAdventureStage>(stageId);
    G::chapterId = stage->chapterNo;
    G::stageId = stage->id;
}

// stageLimit is 0 until a reply has been read, so UpdateByJson has to come first.
void DAdventureLobby::SetStage(int stageId) { InitStage(std::min(stageLimit, stageId)); }

}  // namespace pimlo

/*
 * Reads a stage together with its chapter, or a chapter alone, with new queries at each call. Both
 * ways go through ReadChapter(), which leaves the chapter's desc column raw because the two
 * callers interpret it differently.
 */
#include "data/tables/TableStage.h"
#include "data/texts/Localization2.h"
#include "engine/text/Numbers.h"

namespace pimlo {

RowStage TableStage::GetInfo(int id) {
    RowStage stage{.id = id};
    const std::string columns = "chapter_no,stage_no,mode,icon,clear_rt,desc,desc_mission";
    if (engine::Rows& row = Take().Read("Stages", columns, "id=" + std::to_string(id)); row.Read()) {
        stage.chapterNo = row.GetInt32(0);
        stage.stageNo = row.GetInt32(1);
        stage.mode = static_cast<TYPE_GAME_MODE>(row.GetInt32(2));
        stage.icon = row.GetInt32(3);
        stage.clearRt = row.GetInt32(4);
        stage.desc = Localization2::Get(row.GetString(5));
        stage.descMission = Localization2::Get(row.GetString(6));
    }
    // Runs a query of its own and then Clear(), so all stage columns must be copied before this.
    // For an unknown stage, chapterNo is still 0 and chapter 0 is looked up.
    const RowStageChapter chapter = ReadChapter(stage.chapterNo);
    stage.chapterName = chapter.chapterName;
    // Here the column is a text spec, while GetChapterInfo() parses it as a number.
    stage.chapterDesc = Localization2::Get(chapter.chapterDesc);
    return stage;
}

RowStageChapter TableStage::GetChapterInfo(int id) {
    RowStageChapter chapter = ReadChapter(id);
    // An empty column leaves bundle at 0; "7" gives 7, and text that is not a number throws.
    if (chapter.chapterDesc.empty()) return chapter;
    const auto bundle = engine::ParseInt(chapter.chapterDesc);
    if (!bundle) throw std::invalid_argument("chapter " + std::to_string(id) + " names no kit: " + chapter.chapterDesc);
    chapter.bundle = *bundle;
    return chapter;
}

RowStageChapter TableStage::ReadChapter(int id) {
    RowStageChapter chapter{.id = id};
    if (engine::Rows& row = Take().Read("Chapters", "name,desc", "id=" + std::to_string(id)); row.Read()) {
        chapter.chapterName = Localization2::Get(row.GetString(0));
        chapter.chapterDesc = row.GetString(1);
    }
    // Also frees the stage rows for GetInfo(), which does not call Clear() itself.
    Clear();
    return chapter;
}

}  // namespace pimlo

/*
 * Keeps the current crazy chapter and the states of the listed ones. UpdateByJson passes the
 * chapter object to UpdateCurrent, which ends by looking up the name for the id, and then rebuilds
 * the list if there is one.
 */
#include "net/records/runs/DCrazyLobby.h"
#include "data/storage/UserStorage.h"
#include "data/tables/TableCrazy.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

using engine::JsonValue;

void DCrazyStage::UpdateByJson(const JsonValue& stage) {
    ReplyReader in(stage);
    in.Read("id", id);
    in.Read("heart", heart);
    if (in.Has("map")) map = DMap::Read(stage["map"]);
}

void DCrazyLobby::UpdateByJson(const JsonValue& cra) {
    ReplyReader in(cra);
    // Without "curr" the reply itself is the chapter object, and there is no list to read.
    if (!in.Has("curr")) return UpdateCurrent(cra);
    UpdateCurrent(cra["curr"]);
    if (!in.Has("list")) return;
    // Only the order is rebuilt. The states are kept, so a chapter that is no longer listed still
    // has its last state.
    crazyList.clear();
    for (const JsonValue& entry : in.Items("list")) {
        const std::vector<int> numbers = ReplyReader::Numbers(entry, 2);  // "chapter:state"
        if (ReplyReader::HasFailed()) return;
        states[numbers[0]] = CrazyChapterState(numbers[1]);
        crazyList.push_back(numbers[0]);
    }
}

void DCrazyLobby::UpdateCurrent(const JsonValue& chapter) {
    ReplyReader in(chapter);
    if (in.Has("id")) {
        in.Read("id", id);
        UserStorage::Game::lastPlacedCrazyChapterID = id;  // the lobby starts at this chapter
    }
    in.Read("total", stageLimit);
    in.Read("step", stageToClear);
    in.Read("pstep", lastFailedStage);
    if (in.Has("reward")) reward = std::make_shared<DReward>(chapter["reward"]);
    if (in.Has("map")) map = DMap::Read(chapter["map"]);
    if (in.Has("stage")) {
        // Starts from an empty stage, so a value missing from the reply is 0 and not that of the
        // previous stage.
        stage = std::make_shared<DCrazyStage>();
        stage->UpdateByJson(chapter["stage"]);
    }
    UpdateInfo();
}

void DCrazyLobby::UpdateInfo() {
    const RowCrazyChapter* chapter = TableCrazy::instance().GetChapterInfo(id);
    name = chapter ? chapter->name() : "";
}

// A chapter that was never listed gives None, which differs from Lock.
CrazyChapterState DCrazyLobby::GetState(int crazyId) const {
    auto found = states.find(crazyId);
    return found == states.end() ? CrazyChapterState::None : found->second;
}

}  // namespace pimlo

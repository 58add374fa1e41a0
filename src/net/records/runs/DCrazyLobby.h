#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>
#include "net/records/goods/DReward.h"
#include "net/records/runs/DMap.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

enum class CrazyChapterState { None = -1, Lock = 0, Play = 1, Clear = 2 };

struct DCrazyStage {
    DCrazyStage() = default;
    explicit DCrazyStage(int id) : id(id) {}
    void UpdateByJson(const engine::JsonValue& stage);

    int id = 0;
    int heart = 0;
    std::shared_ptr<DMap> map;
};

/// A chapter that was just completed, for the celebration in the lobby.
struct DCrazyCompleteInfo {
    int chapterID = 0;
    int stageID = 0;
    DReward reward;
};

/// The player's progress in the crazy chapters.
struct DCrazyLobby {
    /// Reads the current chapter, and the list of all chapters if the reply has one.
    void UpdateByJson(const engine::JsonValue& cra);
    void UpdateCurrent(const engine::JsonValue& chapter);
    void UpdateInfo();
    CrazyChapterState GetState(int crazyId) const;
    bool IsComplete(int crazyId) const { return GetState(crazyId) == CrazyChapterState::Clear; }
    bool IsComplete() const { return IsComplete(id); }
    bool hasNextStage() const { return stageToClear < stageLimit; }
    static bool IsCrazyComplete() { return completeInfo != nullptr; }

    // Set by the game for the lobby.
    inline static std::shared_ptr<DCrazyCompleteInfo> completeInfo;
    inline static bool IsCrazyFailed = false;
    inline static bool Continue = false;
    inline static int FailedCrazyID = 0;

    std::vector<int> crazyList;  // chapters, in the server's order
    int id = 0;                  // the current chapter, which the next fields describe
    std::string name;
    int stageLimit = 0;
    int stageToClear = 0;
    int lastFailedStage = 0;
    std::shared_ptr<DReward> reward;
    std::shared_ptr<DMap> map;  // map of the cube
    std::shared_ptr<DCrazyStage> stage;
    std::map<int, CrazyChapterState> states;
};

}  // namespace pimlo

#pragma once
#include <memory>
#include <string>
#include "net/records/runs/FinalGameScore.h"

namespace pimlo {

/// The result of a game. Filled by the game mode and sent to the server.
struct DGameResult {
    void Init(std::shared_ptr<FinalGameScore> finalScore, float time, int coin, int heartNum);
    void AppendActionLog(const std::string& text);
    int score() const { return finalScore ? finalScore->Score() : 0; }

    std::shared_ptr<FinalGameScore> finalScore;
    float time = 0;  // seconds
    int coin = 0;
    int remainHeartNum = 0;
    int star = 0;
    std::string mission;
    std::string ghost;  // the recorded run, when a race was finished
    int rank = 1;
    bool isDead = false;
    int comboMax = 0;
    std::string reviveMoney = "N";  // "Y" after a revive that was paid for; reviveWatch: by watching an ad
    std::string reviveWatch = "N";
    std::string actionLog;
    std::string logCount;
};

}  // namespace pimlo

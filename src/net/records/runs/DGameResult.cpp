/*
 * Stores the final values of a game and joins its action log into one text.
 */
#include "net/records/runs/DGameResult.h"

namespace pimlo {

void DGameResult::Init(std::shared_ptr<FinalGameScore> score, float seconds, int coins, int heartNum) {
    finalScore = std::move(score);
    time = seconds;
    coin = coins;
    remainHeartNum = heartNum;
}

// Separates entries only: "a" and then "b" give "a[/]b".
void DGameResult::AppendActionLog(const std::string& text) { actionLog += actionLog.empty() ? text : "[/]" + text; }

}  // namespace pimlo

#pragma once
#include <algorithm>
#include "engine/base/Object.h"

namespace pimlo {

class GameModeBase;
enum class TYPE_SCORE;
struct EActionEvent;
struct EGameEvent;
struct EHitItemEvent;
struct EHitObstacleEvent;

/// Score and coins of one run. Converts game events to points by the table that the server sent.
class ScoreManager : public engine::Object {
public:
    explicit ScoreManager(GameModeBase& ctlGame);

    void IncrScore(int points, bool isBig);  // for points that no event reports
    void CountBossHits(int damage);
    int Score() const { return baseScoreF + actionScoreF + comboScoreF + itemScoreF + bonusScoreF; }
    int Coin() const { return coinF + int(coinBonusF); }
    int Combo() const { return comboF; }
    int ComboMax() const { return comboMaxF; }

    bool doubleScore = false;  // while the score2x item is active

private:
    enum class Kind { normal, big, combo };
    static int Table(TYPE_SCORE type);
    int Doubled(int points) const { return doubleScore ? points * 2 : points; }
    void Announce(int points, Kind kind);

    void OnTurn(EActionEvent& e);
    void OnCombo(EActionEvent& e);
    void OnScoreItem(EHitItemEvent& e);
    void OnCoin(EHitItemEvent& e);
    void OnBattery(EHitItemEvent& e);
    void OnFieldItem(EHitItemEvent& e);
    void OnPressObstacle(EHitObstacleEvent& e);
    void OnSignResult(EGameEvent& e);

    GameModeBase& ctlGame;
    int baseScoreF = 0, actionScoreF = 0, comboScoreF = 0, itemScoreF = 0, bonusScoreF = 0;
    int coinF = 0;
    float coinBonusF = 0;  // bonus of the car's ability, including fractions of a coin
    int comboF = 0, comboMaxF = 0;
    int finishBonusF = 0;  // part of the final bonus that the banner at the finish shows already
};

}  // namespace pimlo

/*
 * Turns game events into points and coins. Most handlers look up a row of the score table, double
 * it while doubleScore is set, add it to one of the partial sums and announce it. The sum has to
 * change before Announce, because the dispatched event carries the new total from Score. The bonus
 * at the finish is only counted up for display and does not enter Score.
 */
#include "modes/counting/ScoreManager.h"
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DScore.h"

namespace pimlo {

ScoreManager::ScoreManager(GameModeBase& ctlGame) : ctlGame(ctlGame) {
    using enum PimloEventType;
    G::ED->AddEventListener(TURN, this, &ScoreManager::OnTurn);
    G::ED->AddEventListener(COMBO, this, &ScoreManager::OnCombo);
    for (PimloEventType type : {SCORE, BIG_SCORE}) G::ED->AddEventListener(type, this, &ScoreManager::OnScoreItem);
    for (PimloEventType type : {COIN, BIG_COIN}) G::ED->AddEventListener(type, this, &ScoreManager::OnCoin);
    G::ED->AddEventListener(BATTERY, this, &ScoreManager::OnBattery);
    G::ED->AddEventListener(FIELD_ITEM, this, &ScoreManager::OnFieldItem);
    G::ED->AddEventListener(PRESS_OBSTACLE, this, &ScoreManager::OnPressObstacle);
    G::ED->AddEventListener(FIRE_SIGN_RESULT, this, &ScoreManager::OnSignResult);
}

/// Returns the points for an event from the server's table, or 0 if the server sent no such row.
int ScoreManager::Table(TYPE_SCORE type) {
    const auto row = Game::scores.find(type);
    return row == Game::scores.end() ? 0 : row->second->score;
}

void ScoreManager::Announce(int points, Kind kind) {
    // Without a player's car the message appears at the origin.
    const engine::Vec3 at = ctlGame.ctlCar ? ctlGame.ctlCar->Position() : engine::Vec3(0);
    if (kind == Kind::normal) ctlGame.SpawnNormalScoreMessage(points, at);
    if (kind == Kind::big) ctlGame.SpawnBigScoreMessage(points, at);
    if (kind == Kind::combo) ctlGame.SpawnComboScoreMessage(points, at);
    G::DispatchEvent(EventCreator::ScoreEvent(at, Score(), points));
}

void ScoreManager::IncrScore(int points, bool isBig) {
    // Doubles gains but not deductions. With a base score of 30, a deduction of 50 is cut to 30,
    // and the cut value is also the one announced.
    if (points > 0) points = Doubled(points);
    points = std::max(points, -baseScoreF);  // keeps the base score at 0 or above
    baseScoreF += points;
    Announce(points, isBig ? Kind::big : Kind::normal);
}

void ScoreManager::CountBossHits(int damage) {
    const int points = Table(TYPE_SCORE::bossAttack) * damage;
    // A missing table row gives 0 points, and then nothing is announced.
    if (points > 0) IncrScore(points, true);
}

void ScoreManager::OnTurn(EActionEvent& e) {
    const auto result = ACTION_RESULT(e.result);
    // Results other than great and good fall through to turn1.
    const TYPE_SCORE row = result == ACTION_RESULT::great  ? TYPE_SCORE::turn3
                           : result == ACTION_RESULT::good ? TYPE_SCORE::turn2
                                                           : TYPE_SCORE::turn1;
    // Only the table's points are doubled: a row of 100 with result10 at 5 gives 205 while
    // doubleScore is set.
    const int points = Doubled(Table(row)) + e.result10;
    if (points < 1) return;
    actionScoreF += points;
    Announce(points, Kind::normal);
}

void ScoreManager::OnCombo(EActionEvent& e) {
    ctlGame.SpawnComboMessage(e.combo);
    comboF = e.combo;
    comboMaxF = std::max(comboMaxF, e.combo);
    // The cap applies before the doubling: a row of 10, a limit of 150 and a combo of 20 give 150,
    // or 300 when doubled. A missing comboLimit row makes the cap 0, so combos then earn nothing.
    const int points = Doubled(std::min(Table(TYPE_SCORE::combo) * std::max(e.combo, 0), Table(TYPE_SCORE::comboLimit)));
    if (points < 1) return;
    comboScoreF += points;
    Announce(points, Kind::combo);
}

void ScoreManager::OnScoreItem(EHitItemEvent& e) {
    const int points = Doubled(Table(e.isBig ? TYPE_SCORE::itemScore2 : TYPE_SCORE::itemScore1));
    itemScoreF += points;
    Announce(points, Kind::normal);
}

void ScoreManager::OnCoin(EHitItemEvent& e) {
    // A coin also earns the points of a score item of the same size.
    OnScoreItem(e);
    const int before = Coin(), coins = e.isBig ? 10 : 1;
    coinF += coins;
    // Fractions add up until they make a whole coin. With a scale of 0.25, the fourth small coin
    // lifts the bonus from 0.75 to 1, and the event below reports 2 new coins.
    coinBonusF += float(coins) * std::max(ctlGame.ctlCar->ctlParam->setting->coinGetScale, 0.f);
    G::DispatchEvent(EventCreator::CoinEvent(ctlGame.ctlCar->Position(), Coin(), Coin() - before));
}

void ScoreManager::OnBattery(EHitItemEvent& e) {
    const ParamControl& param = *ctlGame.ctlCar->ctlParam;
    const int missing = param.setting->energyMax - param.energy->remains;
    // A big battery supplies all the missing energy, or 4 if no more than 2 is missing.
    int charge = !e.isBig ? 2 : missing > 2 ? missing : 4;
    if (param.setting->IsDoubleEnergy()) charge *= 2;
    const int charged = param.energy->Incr(charge);
    G::DispatchEvent(EventCreator::BatteryChargeEvent(charged));
    // Each 2 units of surplus pay one heart row, and the integer division drops an odd unit: a
    // charge of 4 with 1 used leaves 3, which pays one row.
    const int points = Doubled((charge - charged) / 2 * Table(TYPE_SCORE::heart));  // for energy beyond the maximum
    if (points < 1) return;
    itemScoreF += points;
    Announce(points, Kind::big);
}

void ScoreManager::OnFieldItem(EHitItemEvent& e) {
    if (e.itemType != TYPE_ITEM::none) ctlGame.ShowItemAlert(e.itemType, e.effDuration);
    const int points = Doubled(Table(TYPE_SCORE::itemRandom));
    itemScoreF += points;
    Announce(points, Kind::normal);
}

void ScoreManager::OnPressObstacle(EHitObstacleEvent&) {
    const int points = Doubled(Table(TYPE_SCORE::npcPress));
    bonusScoreF += points;
    Announce(points, Kind::normal);
}

/// Counts up the bonus at the finish: each event adds the points of one great turn, the last one all that is still missing.
void ScoreManager::OnSignResult(EGameEvent& e) {
    const int total = e.isFinal ? Game::result->finalScore->bonusScore : finishBonusF + Table(TYPE_SCORE::turnFinal);
    // The exchange stores the new total and yields the old one, so added is the step since the
    // last event. With steps of 50 and a final bonus of 180, the totals 50, 100 and 180 give the
    // steps 50, 50 and 80.
    const int added = total - std::exchange(finishBonusF, total);
    G::DispatchEvent(EventCreator::BonusScoreEvent(total, added, e.isFirst, e.isFinal));
}

}  // namespace pimlo

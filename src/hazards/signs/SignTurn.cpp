/*
 * Grades a tap by the car's distance from the sign's centre, shows the result on the sign and
 * passes it to the car with the points. The car's settings can widen the ranges, and a fever or a
 * lucky draw lifts a lesser grade to great.
 */
#include "hazards/signs/SignTurn.h"
#include <algorithm>
#include "core/Game.h"
#include "core/extensions/MathUtil.h"
#include "engine/template/Describe.h"
#include "engine/text/Numbers.h"
#include "modes/car/CarActor.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/FeverParam.h"
#include "net/records/runs/DScore.h"

namespace pimlo {

DESCRIBE(SignTurn) { FIELDS(turn, hasDamage); }

bool SignTurn::IsCorrectDirection(int heading) {
    // With turn 1 and dirIdx 2, a car with heading 1 fits. Turn 0 accepts every heading, and
    // values outside -1 to 2 accept none.
    return turn == 0 || (turn >= -1 && turn <= 2 && MathUtil::AddDirectionIndex(heading, turn) == dirIdx);
}

ACTION_RESULT SignTurn::Grade(float score, float widening) const {
    // With the default distGreat, a widening of 0.1 moves the limit for great from 0.3 to 0.33.
    if (score < distGreat * (1 + widening)) return ACTION_RESULT::great;
    return score < distGood * (1 + widening) ? ACTION_RESULT::good : ACTION_RESULT::bad;
}

void SignTurn::OnSignAction(CarActor& car) {
    touchCount++;
    const ParamControl& param = *car.ctlParam;
    const float score = GetTouchScore(car.Owner(), param.move->useX);
    const ACTION_RESULT graded = Grade(score, param.setting->actionScale);
    // Stays false for a turn that was great by itself, so the car can tell the two apart.
    const bool isPerfect = graded != ACTION_RESULT::great && (param.fever->active || MathUtil::Chance01(param.setting->actionPerfectProb));
    const ACTION_RESULT result = isPerfect ? ACTION_RESULT::great : graded;
    ChangeActionState(int(result));

    const auto accuracy = Game::scores.find(TYPE_SCORE::turnAccuracy);
    const int points = accuracy == Game::scores.end() ? 0 : std::min(100, engine::RoundToInt(score * 10) * accuracy->second->score);
    car.OnSign_Turn(*this, result, points, isPerfect);
    // Tests the lifted result, so a bad turn raised to great costs no energy.
    if (result == ACTION_RESULT::bad && hasDamage) car.OnEffect_Damage(1);
}

}  // namespace pimlo

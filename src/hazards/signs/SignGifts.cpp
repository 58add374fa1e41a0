/*
 * Turns the car's distance from the sign's centre into a gift of fever or energy; the align sign
 * passes its position to the car instead.
 */
#include "hazards/signs/SignGifts.h"
#include "engine/template/Describe.h"
#include "modes/car/CarActor.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"

namespace pimlo {

DESCRIBE(SignFever) {}
DESCRIBE(SignBatteryCharge) {}
DESCRIBE(SignAlignCenter) {}

/// Returns the reward for the car's distance from the sign's centre: 2, 1 or 0.
static int GiftFor(const SignBase& sign, const CarActor& car) {
    const float score = sign.GetTouchScore(car.Owner(), car.ctlParam->move->useX);
    // 0.1 blocks off scores 0.2 and earns 2, 0.3 blocks scores 0.6 and earns 1, 0.4 blocks scores
    // 0.8 and earns 0.
    return score < 0.3f ? 2 : score < 0.75f ? 1 : 0;
}

void SignFever::OnSignAction(CarActor& car) {
    touchCount++;
    if (const int gift = GiftFor(*this, car)) car.OnSign_Fever(float(gift));
}

void SignBatteryCharge::OnSignAction(CarActor& car) {
    touchCount++;
    if (const int gift = GiftFor(*this, car)) car.OnSign_EnergyCharge(gift);
}

void SignAlignCenter::OnSignAction(CarActor& car) {
    touchCount++;
    car.OnSign_Align(Position(), 0);
}

}  // namespace pimlo

/*
 * Counts the coins up from 0 or sets the final number at once, and hides a light by moving it
 * aside instead of deactivating it.
 */
#include "results/acts/ResultCoin.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "ui/widgets/NumberPlusActor.h"

namespace pimlo {

DESCRIBE(ResultCoin) { FIELDS(coinActor); }
DESCRIBE(ResultLight) { FIELDS(lightObj); }

void ResultCoin::Init(int coins) {
    coin = coins;
    coinActor->Init(0);
}

void ResultCoin::PlayAct(Done onEnd) { coinActor->Plus(coin, 0.2f, std::move(onEnd)); }

void ResultCoin::SkipAct(Done onEnd) {
    UpdateCoin();
    onEnd();
}

void ResultCoin::UpdateCoin() {
    coinActor->Stop();
    coinActor->SetNumberDirectly(coin);
}

// Has to run before the first Hide(), or the far position would be remembered and Show() would
// leave the light there.
void ResultLight::Awake() { originLocalPos = lightObj->LocalPosition(); }
void ResultLight::Hide() { lightObj->SetLocalPosition({10000, 0, 0}); }
void ResultLight::Show() { lightObj->SetLocalPosition(originLocalPos); }

}  // namespace pimlo

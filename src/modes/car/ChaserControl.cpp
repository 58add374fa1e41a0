/*
 * Turns two optional objects on or off by picture quality, once in Start() and again on each
 * quality event.
 */
#include "modes/car/ChaserControl.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/extensions/MathUtil.h"
#include "data/storage/UserStorage.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ChaserControl) { FIELDS(effect, shadow); }

void ChaserControl::Start() {
    // Without an event dispatcher, the quality is applied just once, by the next line.
    if (G::ED) G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY, this, &ChaserControl::OnChangeGameQuality);
    Apply(G::gameQuality);
}

void ChaserControl::OnChangeGameQuality(EUIEvent& e) { Apply(e.quality); }

void ChaserControl::Apply(float quality) {
    if (shadow) shadow->SetActive(quality >= UserStorage::QUALITY_NORMAL);
    // Unlike the shadow, which has a lower bound, the effect needs a value that matches
    // QUALITY_HIGH.
    if (effect) effect->SetActive(MathUtil::IsSame(quality, UserStorage::QUALITY_HIGH));
}

}  // namespace pimlo

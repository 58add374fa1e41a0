/*
 * Adapts decorations to the picture quality in three separate ways: by their sun shadows, their
 * effects, and lists of objects for the quality levels. Each component applies G::gameQuality once
 * at its start and afterwards the quality carried by the CHANGE_GAME_QUALITY event. It registers
 * for that event only if G::ED exists at its start.
 */
#include "world/stage/DecoControl.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/extensions/MathUtil.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/BlobShadow.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::SceneObject;
using enum PimloEventType;

DESCRIBE(DecoControl) {}

void DecoControl::Init() {
    if (G::ED) G::ED->AddEventListener(CHANGE_GAME_QUALITY, this, &DecoControl::OnChangeGameQuality);
    SetShadowActive(G::gameQuality);
}

// Only records the models. Their castsShadow is changed by SetShadowActive(), which Init() and the
// quality event call.
void DecoControl::Add(SceneObject& deco) {
    // Discs replace the sun shadows at low picture qualities, at which decorations have none.
    for (auto* disc : deco.GetAllBelow<engine::BlobShadow>(true)) disc->SetEnabled(false);
    for (auto* model : deco.GetAllBelow<engine::MeshRenderer>(true)) {
        // Models without a shadow are left out, because SetShadowActive() would switch theirs on
        // at the best quality.
        if (model->castsShadow) shadows.push_back(model);
    }
}

void DecoControl::SetShadowActive(float gameQuality) {
    for (const auto& model : shadows) {
        if (model) model->castsShadow = gameQuality == UserStorage::QUALITY_HIGH;
    }
}
void DecoControl::OnChangeGameQuality(EUIEvent& e) { SetShadowActive(e.quality); }

// ----

DESCRIBE(HeavyDeco) { FIELDS(effects); }

void HeavyDeco::Start() {
    if (G::ED) G::ED->AddEventListener(CHANGE_GAME_QUALITY, this, &HeavyDeco::OnChangeGameQuality);
    SetEffectActive(G::gameQuality);
}
void HeavyDeco::SetEffectActive(float gameQuality) {
    ObjectLevelControl::SetActive(MathUtil::IsSame(gameQuality, UserStorage::QUALITY_HIGH), effects);
}
void HeavyDeco::OnChangeGameQuality(EUIEvent& e) { SetEffectActive(e.quality); }

// ----

DESCRIBE(ObjectLevelControl) { FIELDS(objectsHigh, objectsNormal, objectsLow, objectsVeryLow); }

void ObjectLevelControl::Start() {
    if (G::ED) G::ED->AddEventListener(CHANGE_GAME_QUALITY, this, &ObjectLevelControl::OnChangeGameQuality);
    SetLevel(G::gameQuality);
}

void ObjectLevelControl::SetLevel(float gameQuality) {
    auto is = [&](float quality) { return MathUtil::IsSame(gameQuality, quality); };
    // The level runs from 3, the best quality, down to 0, which also covers a value that matches
    // none. QUALITY_NORMAL gives 2, so objectsLow and objectsVeryLow are shown and objectsNormal
    // is hidden.
    const int level = is(UserStorage::QUALITY_HIGH) ? 3 : is(UserStorage::QUALITY_NORMAL) ? 2 : is(UserStorage::QUALITY_LOW) ? 1 : 0;
    // The order matters for an object in several lists: the last call that contains it decides.
    SetActive(false, objectsHigh);
    SetActive(level > 2, objectsNormal);
    SetActive(level > 1, objectsLow);
    SetActive(level > 0, objectsVeryLow);
}
void ObjectLevelControl::OnChangeGameQuality(EUIEvent& e) { SetLevel(e.quality); }

void ObjectLevelControl::SetActive(bool active, const Objects& list) {
    for (const auto& object : list) {
        if (object) object->SetActive(active);
    }
}

}  // namespace pimlo

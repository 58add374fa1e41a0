/*
 * Keeps the skill icons and the names on a ready panel up to date. Both widgets subscribe in Awake
 * and, on each change event, rerun the same method that fills them at the start.
 */
#include "ingame_ui/ready/MyUnit.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "ingame_ui/ready/SkillIcons.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using enum PimloEventType;

DESCRIBE(SkillIconControl) { FIELDS(skillIconList); }
DESCRIBE(MyUnitName) { FIELDS(lbCharacterName, lbPetName); }

/// Calls the operation whenever the player chooses another character or pet.
template <class C>
static void Listen(C* who, void (C::*operation)(EUIEvent&)) {
    if (!G::ED) return;
    for (PimloEventType event : {CHANGE_MY_PIMLO_ON_UI, CHANGE_MY_PET_ON_UI}) G::ED->AddEventListener(event, who, operation);
}

void SkillIconControl::Awake() { Listen(this, &SkillIconControl::OnChange); }

void SkillIconControl::Set() {
    for (auto& icon : skillIconList) {
        // An icon's enabled flag decides whether its object is visible, and disabled icons are not
        // filled.
        icon->Owner().SetActive(icon->IsEnabled());
        if (icon->IsEnabled()) icon->Set();
    }
}

void MyUnitName::Awake() { Listen(this, &MyUnitName::OnChange); }

void MyUnitName::Init() {
    // Either label may be absent from a layout. Without a car or pet the text is emptied, so no
    // old name remains.
    if (lbCharacterName) lbCharacterName->SetText(G::ME->car ? G::ME->car->name : "");
    if (lbPetName) lbPetName->SetText(G::ME->pet ? G::ME->pet->name : "");
}

}  // namespace pimlo

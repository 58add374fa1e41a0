/*
 * Switches the light and the character views of a lost run together, and offers this as an act
 * that waits for a moment before it makes them appear.
 */
#include "results/acts/ResultActFailBase.h"
#include "engine/template/Describe.h"
#include "results/acts/ResultCoin.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

DESCRIBE(ResultActFailBase) { FIELDS(resultLight, characterViewList); }

void ResultActFailBase::SetCharacterActive(bool enabled) {
    resultLight->SetActive(enabled);
    for (const auto& view : characterViewList) enabled ? view->Show() : view->Hide();
}

void ResultActFailBase::HideCharacters() { SetCharacterActive(false); }

Schedule ResultActFailBase::ShowCharacters() {
    return MakeAct(this, &ResultActFailBase::PlayAct_ShowCharacter, &ResultActFailBase::SkipAct_ShowCharacter);
}

// The switch comes after 0.5 s and onEnd 0.2 s later, so the next act begins after about 0.7 s.
void ResultActFailBase::PlayAct_ShowCharacter(Done onEnd) {
    DoAfterDelay(0.5f, [this, onEnd] {
        SetCharacterActive(true);
        DoAfterDelay(0.2f, onEnd);
    });
}

void ResultActFailBase::SkipAct_ShowCharacter(Done onEnd) {
    SetCharacterActive(true);
    onEnd();
}

}  // namespace pimlo

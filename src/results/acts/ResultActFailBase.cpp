#include "results/acts/ResultActFailBase.h"
#include "engine/template/Describe.h"
#include "engine/ui/tween/UiTween.h"
#include "results/acts/ResultCoin.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

DESCRIBE(ResultActFailBase) { FIELDS(resultLight, characterViewList, tweenListEnemy); }

void ResultActFailBase::SetCharacterActive(bool enabled) {
    resultLight->SetActive(enabled);
    for (const auto& view : characterViewList) enabled ? view->Show() : view->Hide();
}

Schedule ResultActFailBase::ShowCharacters() {
    SetCharacterActive(false);
    for (const auto& tween : tweenListEnemy) tween->StandAtStart();
    return MakeAct(this, &ResultActFailBase::PlayAct_ShowCharacter, &ResultActFailBase::SkipAct_ShowCharacter);
}

void ResultActFailBase::PlayAct_ShowCharacter(Done onEnd) {
    for (const auto& tween : tweenListEnemy) tween->Run();
    const bool isAlone = tweenListEnemy.empty();
    DoAfterDelay(isAlone ? 0.5f : tweenListEnemy[0]->duration, [this, isAlone, onEnd] {
        SetCharacterActive(true);
        isAlone ? DoAfterDelay(0.2f, onEnd) : onEnd();
    });
}

void ResultActFailBase::SkipAct_ShowCharacter(Done onEnd) {
    SetCharacterActive(true);
    for (const auto& tween : tweenListEnemy) tween->StandAtEnd();
    onEnd();
}

}  // namespace pimlo

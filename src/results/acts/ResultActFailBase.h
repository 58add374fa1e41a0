#pragma once
#include "results/acts/ResultActBase.h"

namespace pimlo {

class Base3DView;
class ResultLight;

/// Base of the sequences after a lost run. They begin in the dark; then a light goes on and shows the characters.
class ResultActFailBase : public ResultActBase {
protected:
    struct Description;

    Schedule ShowCharacters();  // hides the characters until this act begins

private:
    void SetCharacterActive(bool enabled);
    void PlayAct_ShowCharacter(Done onEnd);
    void SkipAct_ShowCharacter(Done onEnd);

    engine::Ref<ResultLight> resultLight;
    std::vector<engine::Ref<Base3DView>> characterViewList;
    Tweens tweenListEnemy;  // move in the winner, before the characters appear
};

}  // namespace pimlo

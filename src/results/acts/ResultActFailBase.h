#pragma once
#include "results/acts/ResultActBase.h"

namespace pimlo {

class Base3DView;
class ResultLight;

/// A run that was lost: for a moment it is dark, then a light goes on, and there they sit.
class ResultActFailBase : public ResultActBase {
protected:
    struct Description;

    Schedule ShowCharacters();  // until this act they are out of sight

private:
    void SetCharacterActive(bool enabled);
    void PlayAct_ShowCharacter(Done onEnd);
    void SkipAct_ShowCharacter(Done onEnd);

    engine::Ref<ResultLight> resultLight;
    std::vector<engine::Ref<Base3DView>> characterViewList;
    Tweens tweenListEnemy;  // whoever has won comes first
};

}  // namespace pimlo

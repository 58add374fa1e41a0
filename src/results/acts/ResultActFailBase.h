#pragma once
#include "results/acts/ResultActBase.h"

namespace pimlo {

class Base3DView;
class ResultLight;

/// A run that was lost: for a moment it is dark, then a light goes on, and there they sit.
class ResultActFailBase : public ResultActBase {
protected:
    struct Description;

    void HideCharacters();
    Schedule ShowCharacters();

private:
    void SetCharacterActive(bool enabled);
    void PlayAct_ShowCharacter(Done onEnd);
    void SkipAct_ShowCharacter(Done onEnd);

    engine::Ref<ResultLight> resultLight;
    std::vector<engine::Ref<Base3DView>> characterViewList;
};

}  // namespace pimlo

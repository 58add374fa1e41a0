#pragma once
#include "core/GameTypes.h"
#include "results/PanelResultBase.h"

namespace pimlo {

class Character3DView;
class Pet3DView;
class ResultCoin;
class RetryButton;

/// A stage or a step is lost. The player's character cries, and its pet keeps it company; before anything else is shown they step aside.
class PanelGameFailBase : public PanelResultBase {
protected:
    struct Description;

public:
    void HideModels() { SetModelsActive(false); }
    void ShowModels() { SetModelsActive(true); }

protected:
    PanelGameFailBase(LobbySceneType part) : part(part) {}
    void Fill(int coins);
    void Leave() override;
    virtual engine::SceneObject* Extra() = 0;  // what more there is to win steps aside, too; none if nothing
    virtual void OnRetry() {}

private:
    void SetModelsActive(bool enabled);
    void HideExtra();

    const LobbySceneType part;
    engine::Ref<RetryButton> btnRetry;
    engine::Ref<Character3DView> pimloView;
    engine::Ref<Pet3DView> petView;
    engine::Ref<ResultCoin> coin;
};

}  // namespace pimlo

#pragma once
#include "core/GameTypes.h"
#include "results/PanelResultBase.h"

namespace pimlo {

class Character3DView;
class Pet3DView;
class ResultCoin;
class RetryButton;

/// Common part of the panels after a lost stage. Shows the player's character, crying, with its pet. These 3D models are hidden before
/// anything else is shown.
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
    virtual engine::SceneObject* Extra() = 0;  // additional reward, hidden together with the models; may be null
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

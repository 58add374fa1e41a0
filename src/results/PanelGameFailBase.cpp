/*
 * Fills the panel after a lost stage with the coins, the crying character and its pet, and wires
 * the retry button. Both ways out, retry and Leave(), hide the 3D models and the extra reward
 * before the scene changes.
 */
#include "results/PanelGameFailBase.h"
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "engine/template/Describe.h"
#include "net/records/people/DUserMe.h"
#include "results/RetryButton.h"
#include "results/acts/ResultCoin.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

DESCRIBE(PanelGameFailBase) {
    FIELDS(btnRetry, pimloView, petView, coin);
    OPERATIONS(HideModels, ShowModels);
}

void PanelGameFailBase::Fill(int coins) {
    btnRetry->onBeforeRetry = [this] { HideModels(); };
    btnRetry->onClick = [this] {
        // OnRetry() runs while the extra reward is still visible, and after onBeforeRetry has
        // hidden the models.
        OnRetry();
        HideExtra();
        SceneChanger::ChangeIntoLobbyAndOpenReady();
    };
    coin->Init(coins);
    // Unlike the pet, the car is not checked, so G::ME must have one by now.
    pimloView->CreateModel(G::ME->car->mid, false);
    pimloView->SetAnimation("Cry");
    if (!G::ME->pet) return;  // a new player has none
    petView->CreateModel(G::ME->pet->mid, false);
    petView->SetAnimation("Stop");
}

void PanelGameFailBase::Leave() {
    HideModels();
    HideExtra();
    SceneChanger::ChangeIntoLobby(part);
}

void PanelGameFailBase::SetModelsActive(bool enabled) {
    pimloView->SetActive(enabled);
    petView->SetActive(enabled);
}

void PanelGameFailBase::HideExtra() {
    if (engine::SceneObject* extra = Extra()) extra->SetActive(false);
}

}  // namespace pimlo

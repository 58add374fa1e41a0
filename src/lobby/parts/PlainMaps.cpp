/*
 * Stage and crazy parts that work without a map or a walking character. Their acts do their small
 * work and call the callback before they return, so a chain of acts runs straight through. Both
 * share OpenReady, which tests the battery and puts a key offer before the ready panel if needed.
 * Init must run before SetActive, since it sets uiRoot.
 */
#include "lobby/parts/PlainMaps.h"
#include "core/G.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/Camera.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "net/records/goods/DBattery.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "ui/doors/PanelKeyDoor.h"

namespace pimlo {

DESCRIBE(PlainStageMgr) { OPERATIONS(OnClick_Play); }
DESCRIBE(PlainCrazyMgr) { OPERATIONS(OpenReadyPopup); }

// `key` is the battery to test, `keys` the popup that offers a refill when it cannot be used. In
// that case `open` is handed to the offer, and if no offer panel comes up, nothing opens.
static void OpenReady(TYPE_BATTERY key, TYPE_POPUP keys, BasePanel* (*open)()) {
    if (G::BATTERY->CanUse(key)) return void(open());
    if (auto* panel = PopupControl::OpenPopup<PanelKeyDoor>(keys)) panel->Init([open] { open(); });
}

void PlainStageMgr::Init(int, SceneObject& allUi, MapPtr, engine::Camera& camera, Action onComplete) {
    uiRoot = allUi.Child("Stage");
    cam = &camera;
    SetSceneModel(Owner());
    GatherDetails();
    InitCenter();
    uiRoot->Child("BtnStageWorld")->Get<engine::Button>()->onClick.Set({this, &PlainStageMgr::OnClick_Play});
    // Nothing is built, so completion is reported before Init returns.
    onComplete();
}

void PlainStageMgr::SetActive(bool enabled) {
    uiRoot->SetActive(enabled);
    ShowModel(!enabled);
}

void PlainStageMgr::Ready(int stage, const Action& onEnd) {
    // Both ids are set before the panel opens, so code that reads them from there on finds the new
    // stage. onEnd does not wait for what the player does in the panel.
    G::stageId = stage;
    UserStorage::Game::lastPlacedStageId = stage;
    OpenPanel_GameReady();
    onEnd();
}

void PlainStageMgr::OnClick_Play() {
    Ready(G::ME->lastUnlockStageID(), [] {});
}
void PlainStageMgr::OpenPanel_GameReady() { OpenReady(TYPE_BATTERY::normal, TYPE_POPUP::batteryNormal, &PanelGameReadyControl::OpenAdv); }

void PlainStageMgr::PlayNewStageOpenAct(int targetStageID, bool openReadyPopup, Action onEnd) {
    if (openReadyPopup) return Ready(targetStageID, onEnd);
    // Without the ready panel only the stored place changes, and G::stageId keeps its value.
    UserStorage::Game::lastPlacedStageId = targetStageID;
    onEnd();
}

void PlainStageMgr::PlayAdvChapterClearAct(bool, Action onEnd) {
    PopupControl::CloseLoadingPopup();
    onEnd();
}

void PlainCrazyMgr::Init(SceneObject& allUi, MapPtr, int, engine::Camera& camera, Action onComplete) {
    uiRoot = allUi.Child("Crazy");
    cam = &camera;
    SetSceneModel(Owner());
    GatherDetails();
    InitCenter();
    uiRoot->Child("Center/BtnCrazyWorld")->Get<engine::Button>()->onClick.Set({this, &PlainCrazyMgr::OpenReadyPopup});
    onComplete();
}

void PlainCrazyMgr::SetActive(bool enabled) {
    uiRoot->SetActive(enabled);
    ShowModel(!enabled);
}

void PlainCrazyMgr::PlayGameReadyAct(Action onEnd) {
    OpenReadyPopup();
    onEnd();
}

void PlainCrazyMgr::PlayFailAct(bool gameReady, Action onEnd) {
    // The flag decides only about the panel. onEnd runs in both cases, so the caller can go on.
    if (gameReady) OpenReadyPopup();
    onEnd();
}

void PlainCrazyMgr::OpenReadyPopup() { OpenReady(TYPE_BATTERY::crazy, TYPE_POPUP::batteryCrazy, &PanelGameReadyControl::OpenCrazy); }

}  // namespace pimlo

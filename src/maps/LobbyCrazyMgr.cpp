/*
 * Runs the crazy part of the lobby: it replaces the map, wires the 3D buttons and plays the acts
 * that move the character and the blocks. Init collects the UI and the helper components, then
 * CreateCrazyMap removes the old map and either shows a cube or starts a build that ends in
 * OnComplete_BuildCrazyMap. There the new map goes to the character, the block mover and the
 * unlock actor, on which the acts rely. Both ways end with the caller's callback. Init must come
 * first, since the other methods use what it sets.
 */
#include "maps/LobbyCrazyMgr.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/scenes/BaseScene.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "data/storage/UserStorage.h"
#include "data/tables/TableCrazy.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/Tweens.h"
#include "maps/crazy/CharacterOnCrazyMap.h"
#include "maps/crazy/CrazyActors.h"
#include "maps/crazy/CrazyMapBlockMover.h"
#include "maps/crazy/CrazyMapBuilder.h"
#include "maps/holders/CrazyMapHolderManager.h"
#include "maps/panels/PanelCrazyWorld.h"
#include "net/records/goods/DBattery.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "ui/doors/PanelKeyDoor.h"
#include "ui/lobby/TG.h"
#include "ui/objects/ObjectButton.h"

namespace pimlo {

using engine::Ref;
using engine::SceneObject;
using engine::world;

DESCRIBE(LobbyCrazyMgr) {}

static constexpr const char* REWARD_OBJ_PATH = "_Moving/Moving_5/P_a00_Btn_CrazyChest";
static constexpr const char* REWARD_OBJ_PATH_OLD = "_Deco/P_a00_Btn_CrazyChest";  // older map files, in which it cannot be tapped
static constexpr const char* CRAZY_MAP_BOTTOM_OBJ_PATH = "_Deco/P_a00_Magma_Top";

static bool IsOpen() { return TG::IsLocked(LOCK_NAV::Crazy); }

void LobbyCrazyMgr::Awake() {
    if (!G::ED) return;
    G::ED->AddEventListener(PimloEventType::CLICK_CHARACTER_ON_CRAZY_MAP, this, &LobbyCrazyMgr::OnClickCharacter);
    G::ED->AddEventListener(PimloEventType::CHANGE_LOBBY_SCENE, this, &LobbyCrazyMgr::OnChangeLobbyScene);
    G::ED->AddEventListener(PimloEventType::CLOSE_PANEL_CRAZY_WORLD, this, &LobbyCrazyMgr::OnClosePanelCrazyWorld);
}

void LobbyCrazyMgr::Init(SceneObject& ui, MapPtr map, int stageId, engine::Camera& camera, Action then) {
    // The static GetCharacter reaches the part through this. The part initialised last is the one
    // it finds.
    instance = this;
    uiRoot = ui.Child("Crazy");
    chapterNameTween = uiRoot->Child("TopRight/ChapterName")->Get<engine::TweenPosition>();
    cam = &camera;
    character = &Owner().GetOrAdd<CharacterOnCrazyMap>();
    character->Init();
    crazyMapBlockMover = &Owner().GetOrAdd<CrazyMapBlockMover>();
    unlockActor = &Owner().GetOrAdd<CrazyUnlockActor>();
    InitCenter();
    // Comes last, because it uses uiRoot and the block mover and may call `then` before it
    // returns.
    CreateCrazyMap(std::move(map), stageId, std::move(then));
}

void LobbyCrazyMgr::SetActive(bool enabled) {
    SetCurrent(enabled);
    ShowModel(!enabled);
    if (IsOpen()) SetObjectButtons(enabled);
}

SceneObject* LobbyCrazyMgr::GetCharacter() { return instance && instance->character ? instance->character->GetCharacter() : nullptr; }

void LobbyCrazyMgr::OnChangeLobbyScene(EUIEvent& e) {
    // The listener is registered in Awake but the tween is found in Init, so an event between the
    // two finds it null.
    if (e.lobbySceneType != LobbySceneType::Crazy || !chapterNameTween) return;
    chapterNameTween->ResetToBeginning();
    chapterNameTween->PlayForward();
}

// ---- the map

void LobbyCrazyMgr::ShowName(bool on) { uiRoot->Child("TopRight/ChapterName")->SetActive(on); }

void LobbyCrazyMgr::CreateCrazyMap(MapPtr map, int stageId, Action then) {
    stageIdForPimloPos = stageId;
    // The old map must be gone before InitObjectButtons runs below, because that takes its buttons
    // from crazyMap when there is one.
    for (const Ref<SceneObject>& old : {crazyMap, cube}) {
        if (old) world.DestroyNow(*old);
    }
    // The mover was given the blocks of the map that has just been destroyed.
    crazyMapBlockMover->Clear();
    if (SceneObject* lock = uiRoot->Child("Lock")) lock->SetActive(!IsOpen());
    InitObjectButtons();  // without a map this hides the buttons' signs
    if (!map || !IsOpen()) return ShowCube(then);
    // Kept for OnComplete_BuildCrazyMap, which the builder's callback leads to. The cube's path
    // calls `then` directly instead.
    onComplete = std::move(then);
    // The Ref turns the callback into a no-op if this part is destroyed before the build is done.
    CrazyMapBuilder::Build(Owner(), *map, [self = Ref(this)](SceneObject& built) {
        if (self) self->OnComplete_BuildCrazyMap(built);
    });
}

void LobbyCrazyMgr::ShowCube(const Action& then) {
    cube = ResourceAssetService::CreateGameObject(PrefabUtil::GetStagePrefabPath("P_SM_CrazyCube"));
    if (cube) cube->SetParent(&Owner(), engine::Placing::Reset);
    SetSceneModel(Owner());
    ShowName(false);
    then();
}

void LobbyCrazyMgr::OnComplete_BuildCrazyMap(SceneObject& map) {
    // Set first, because InitObjectButtons below looks for the buttons in crazyMap.
    crazyMap = &map;
    character->Create(map, stageIdForPimloPos, *cam);
    InitObjectButtons();
    ShowName(true);
    const RowCrazyChapter* chapter = TableCrazy::instance().GetChapterInfo(G::LOBBY_CRA->id);
    // A chapter that the table does not know gets an empty name.
    uiRoot->Child("TopRight/ChapterName/Text")->Get<engine::Label>()->SetText(chapter ? chapter->name() : "");
    // The mover gets its blocks before the unlock actor gets the mover.
    TakeBlocks(map);
    unlockActor->Init(*character, *crazyMapBlockMover);
    GatherDetails();
    for (SceneObject* holder : CrazyMapHolderManager::GetHolderList()) AddDetail(*holder);
    // The buttons are new, so they take over the state that the last SetActive left in isCurrent.
    SetObjectButtons(isCurrent);
    SetSceneModel(Owner());
    // onComplete is emptied before the call. If the callback starts another map, the callback
    // stored for that one is not wiped afterwards.
    if (const Action then = std::exchange(onComplete, {})) then();
}

static std::vector<SceneObject*> ChildrenOf(SceneObject* group) {
    std::vector<SceneObject*> children;
    if (!group) return children;
    for (SceneObject& child : group->Children()) children.push_back(&child);
    return children;
}

void LobbyCrazyMgr::TakeBlocks(SceneObject& map) {
    // Maps come in two layouts. If there is a "_Moving" group, its children are the blocks.
    // Otherwise the children of "_Map" and "_Road" are taken together: 5 and 3 of them make 8
    // blocks. A missing group adds none.
    SceneObject *chest = map.Child(REWARD_OBJ_PATH_OLD), *lava = map.Child(CRAZY_MAP_BOTTOM_OBJ_PATH), *moving = map.Child("_Moving");
    std::vector<SceneObject*> blocks = ChildrenOf(moving ? moving : map.Child("_Map"));
    if (!moving) std::ranges::copy(ChildrenOf(map.Child("_Road")), std::back_inserter(blocks));
    // One unit below the lava, or below the map's own origin if it has no lava: lava at height -4
    // gives -5.
    const float bottom = (lava ? lava->Position().y : map.Position().y) - 1;
    crazyMapBlockMover->Init(CrazyMapHolderManager::GetHolderList(), chest ? chest : map.Child(REWARD_OBJ_PATH), blocks, bottom);
}

/// Without a map there is nothing to tap: the signs of the 3D buttons are hidden.
void LobbyCrazyMgr::InitObjectButtons() {
    // Runs before and after a build, so the earlier buttons are dropped first and do not pile up.
    ForgetObjectButtons();
    SceneObject& from = crazyMap ? *crazyMap : Owner();
    const auto openList = [] {
        if (auto* panel = PopupControl::OpenPopup<PanelCrazyWorld>(TYPE_POPUP::crazyWorld)) panel->Init();
    };
    const auto openPreview = [] { PopupControl::OpenPopup(TYPE_POPUP::crazyRewardPreview); };
    InitObjectBtn<ObjectButton>(from, "_Deco/P_a00_Btn_Crazymap", "Center/BtnCrazyWorld", {0, 0}, openList, true);
    // The older path is not tried here, so on such maps there may be no button to tag.
    if (auto* chest = InitObjectBtn<ObjectButton>(from, REWARD_OBJ_PATH, "Center/BtnCrazyReward", {0, -145}, openPreview, true))
        chest->Owner().tag = "CrazyRewardBox";
}

// ---- ready panel

void LobbyCrazyMgr::OpenReadyPopup() {
    // If the battery cannot be used, the panel is left to the callback of the key offer.
    if (G::BATTERY->CanUse(TYPE_BATTERY::crazy)) {
        PanelGameReadyControl::OpenCrazy();
    } else if (auto* offer = PopupControl::OpenPopup<PanelKeyDoor>(TYPE_POPUP::batteryCrazy)) {
        offer->Init([] { PanelGameReadyControl::OpenCrazy(); });
    }
}

// ---- acts

void LobbyCrazyMgr::HideCharacter() { character->Hide(); }

void LobbyCrazyMgr::ResetHolders(int failedCrazyID) {
    // Without a holder manager there is nothing to reset.
    if (CrazyMapHolderManager::instance) CrazyMapHolderManager::instance->SetHolder(failedCrazyID);
}

void LobbyCrazyMgr::PlayGameReadyAct(Action onEnd) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // The character is put back to the previous stage, waits there for 0.2 seconds and then walks
    // to the current one. The screen stays blocked until it arrives, and onEnd comes after the
    // ready panel or key offer has been asked for.
    character->SetPosToPrevStage();
    StartFreeRoutine(BaseScene::DoAfterDelay(0.2f, [this, onEnd = std::move(onEnd)] {
        character->MoveToCurStage([this, onEnd] {
            PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
            OpenReadyPopup();
            onEnd();
        });
    }));
}

void LobbyCrazyMgr::PlayCompleteAct(Action onEnd) {
    // Each act adds an actor of its own, and the callback destroys it, so actors do not collect on
    // this object. The Ref covers the case that it is already gone.
    auto& actor = Owner().Add<CrazyCompleteActor>();
    actor.Play(*character, 0.3f, [actor = Ref(&actor), onEnd = std::move(onEnd)] {
        if (actor) world.Destroy(*actor);
        onEnd();
    });
}

void LobbyCrazyMgr::PlayFailAct(bool gameReady, Action onEnd) {
    auto& actor = Owner().Add<CrazyFailActor>();
    actor.Play(*character, *crazyMapBlockMover, [this, gameReady, actor = Ref(&actor), onEnd = std::move(onEnd)] {
        // The panel is opened before onEnd, so whatever onEnd starts comes after it.
        if (gameReady) OpenReadyPopup();
        if (actor) world.Destroy(*actor);
        onEnd();
    });
}

/// Plays the unlock act once for every chapter, when the player first looks at its map.
void LobbyCrazyMgr::OnClosePanelCrazyWorld(EUIEvent& e) {
    std::vector<int> seen = UserStorage::Game::unlockCrazyList;
    if (!crazyMap || std::ranges::find(seen, e.chapterID) != seen.end()) return;
    // The chapter is stored before the act plays, so closing the panel again does not repeat the
    // act.
    seen.push_back(e.chapterID);
    UserStorage::Game::unlockCrazyList = seen;
    // The starting state of the unlock act: all blocks down and no character in sight.
    crazyMapBlockMover->MoveDownAllDirectly();
    character->Hide();
    unlockActor->Play([] {});
}

}  // namespace pimlo

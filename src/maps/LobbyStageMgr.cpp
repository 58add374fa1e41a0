/*
 * Runs the stage part of the lobby: it shows a chapter's map, walks the character to a stage and
 * opens the ready panel there. CreateStageMap starts a build, and OnBuilt wires the result to the
 * buttons, friends and reward boxes. MoveCharacter sends a move event and keeps the next step in
 * onArrive until OnMoveEnd runs it. Taps, tutorial moves and the acts that walk block the screen
 * first, and StandOn lifts that block on arrival. Init must come before the map and tap methods,
 * since it sets uiRoot and the camera.
 */
#include "maps/LobbyStageMgr.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/scenes/BaseScene.h"
#include "data/pools/AutoRecycleAfterSecond.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "data/storage/UserStorage.h"
#include "data/tables/TableStage.h"
#include "engine/draw/Camera.h"
#include "engine/physics/Physics.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/Tweens.h"
#include "maps/holders/LobbyStageMapBlock.h"
#include "maps/holders/StageMapHolderManager.h"
#include "maps/panels/PanelStageWorld.h"
#include "maps/stage/AdvClearRewardActor.h"
#include "maps/stage/AdvNewChapterOpenActor.h"
#include "maps/stage/ReactionObjOnStageMapMgr.h"
#include "maps/stage/StageMapBuilder.h"
#include "maps/stage/StageMapFriendInfoManager.h"
#include "net/records/goods/DBattery.h"
#include "net/records/people/PimloUtil.h"
#include "net/records/runs/DAdventureLobby.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "ui/doors/PanelKeyDoor.h"
#include "ui/objects/ObjectButton.h"
#include "world/maps/ItemStageMapBlock.h"

namespace pimlo {

using engine::SceneObject;
using engine::world;

DESCRIBE(LobbyStageMgr) {}

static constexpr const char* SELECTION_EFFECT = "LobbyKit/Effect/CFXM4_LobbyAdvStateSelection";

static void Block(bool on) {
    on ? PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal) : PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

// Added this early so that it exists when OnBuilt hands it the reward boxes.
void LobbyStageMgr::Awake() { advClearRewardActor = &Owner().Add<AdvClearRewardActor>(); }

void LobbyStageMgr::Init(int stageID, SceneObject& ui, MapPtr map, engine::Camera& camera, Action then) {
    uiRoot = ui.Child("Stage");
    chapterNameTween = uiRoot->Child("TopRight/ChapterName")->Get<engine::TweenPosition>();
    cam = &camera;
    if (G::ED) {
        G::ED->AddEventListener(PimloEventType::MOVE_CHARACTER_ON_STAGE_MAP_TO, this, &LobbyStageMgr::OnMoveCharacterTo);
        G::ED->AddEventListener(PimloEventType::CHANGE_LOBBY_SCENE, this, &LobbyStageMgr::OnChangeLobbyScene);
    }
    // Prepares the effect that OnClick plays on the tapped stage.
    ObjectPool::CreatePool(ResourceAssetService::Load<engine::Template>(SELECTION_EFFECT), 1);
    CreateStageMap(stageID, std::move(map), std::move(then));
}

void LobbyStageMgr::SetActive(bool enabled) {
    SetCurrent(enabled);
    ShowModel(!enabled);
    // Null until the first map is built. OnBuilt makes up for it by applying isCurrent.
    if (friendInfoManager) friendInfoManager->SetActive(enabled);
    SetObjectButtons(enabled);
}

void LobbyStageMgr::OnChangeLobbyScene(EUIEvent& e) {
    if (e.lobbySceneType != LobbySceneType::Stage || !chapterNameTween) return;
    // Rewound first, so that the name slides in again on each later visit too.
    chapterNameTween->ResetToBeginning();
    chapterNameTween->PlayForward();
}

// ---- the map

void LobbyStageMgr::CreateStageMap(int stageID, MapPtr map, Action then) {
    if (stageMap) world.DestroyNow(*stageMap);
    // Kept for OnBuilt, which places the character by it once the map stands.
    characterStageID = stageID;
    onComplete = std::move(then);
    UserStorage::Game::lastPlacedStageId = stageID;
    // A null map is replaced by an empty DMap, so the builder gets one in both cases. The Ref
    // makes the callback do nothing if this part is gone by then.
    StageMapBuilder::Build(Owner(), map ? *map : DMap(), [self = engine::Ref(this)](SceneObject& built, MapHolders::Blocks blocks) {
        if (self) self->OnBuilt(built, std::move(blocks));
    });
}

void LobbyStageMgr::OnBuilt(SceneObject& map, MapHolders::Blocks blocks) {
    G::LOBBY_ADV->SetStage(characterStageID);
    stageMap = &map;
    // Must be filled before GetStagePathOrder is called on the next line. That searches this list
    // and would otherwise work with the old blocks.
    stageBlockList = std::move(blocks);
    reactionObj = &ReactionObjOnStageMapMgr::Create(map, GetStagePathOrder(characterStageID));
    // The buttons belonged to the previous map, so they are dropped before the new globe is wired.
    ForgetObjectButtons();
    if (auto* globe = InitObjectBtn<ObjectButton>(
            map, "_Deco/P_a00_Btn_WorldMap", "BtnStageWorld", {0, 0}, [this] { OnClick_StageWorld(); }, true))
        globe->Owner().tag = "StageWorldBtn";
    InitCenter();
    if (SceneObject* name = uiRoot->Child("TopRight/ChapterName/Text"))
        name->Get<engine::Label>()->SetText(TableStage::instance().GetChapterInfo(G::chapterId).chapterName);
    friendInfoManager = &StageMapFriendInfoManager::Init(map, stageBlockList, *cam, *uiRoot);
    friendInfoManager->MakeRoomAt(characterStageID);
    advClearRewardActor->SetRewardBoxes(stageBlockList);
    GatherDetails();
    for (SceneObject* holder : StageMapHolderManager::GetHolderList()) AddDetail(*holder);
    // The buttons and the friends' pictures are new and do not know about earlier SetActive calls,
    // so both get the current state here.
    SetObjectButtons(isCurrent);
    friendInfoManager->SetActive(isCurrent);
    SetSceneModel(Owner());
    // Emptied before the call, so a callback that starts another map keeps the one it stores.
    if (const Action then = std::exchange(onComplete, {})) then();
}

int LobbyStageMgr::GetStagePathOrder(int stageID) const {
    // An empty entry counts as stage 0, so the search for a real stage passes over it.
    const auto block = std::ranges::find(stageBlockList, stageID, [](const auto& one) { return one ? one->StageID() : 0; });
    if (block == stageBlockList.end()) return stageID;
    // The stage ID stands in where a block has no order of its own. Stage 12 with order 3 gives 3,
    // with order 0 it gives 12.
    return (*block)->PathOrder() ? (*block)->PathOrder() : stageID;
}

int LobbyStageMgr::ConvertToValidStageID(int stageID) {
    const int first = PimloUtil::GetFirstStageID(G::chapterId);
    // Both ends belong to the chapter. If it runs from 21 to 40, then 40 stays, while 20 and 41
    // become 21.
    return stageID < first || stageID > PimloUtil::GetFinalStageID(G::chapterId) ? first : stageID;
}

void LobbyStageMgr::OnClick_StageWorld() {
    if (auto* panel = PopupControl::OpenPopup<PanelStageWorld>(TYPE_POPUP::stageWorld)) panel->Init();
}

// ---- taps

/// Returns the stage that was hit, or null if there is none or it is locked.
static const ItemStageMapBlock* OpenStageAt(SceneObject& hit) {
    // The ray may hit the stage's object or a direct child of it. Higher ancestors are not tried.
    auto* place = hit.Get<ItemStageMapBlock>();
    if (!place && hit.Parent()) place = hit.Parent()->Get<ItemStageMapBlock>();
    if (!place || place->stageNum == 0) return nullptr;
    // A stage without this component counts as locked.
    const auto* block = place->Owner().GetBelow<LobbyStageMapBlock>(true);
    return block && block->Usable() ? place : nullptr;
}

void LobbyStageMgr::OnClick(engine::Vec2 screenPos) {
    const engine::Camera::Line line = cam->RayThrough(screenPos);
    const engine::RayHit hit = engine::Physics::Ray(line.from, line.direction);
    // A tap into the void ends here and does not reach the base class either.
    if (!hit) return;
    if (const ItemStageMapBlock* place = OpenStageAt(*hit.object)) {
        // Keeps further taps away during the walk. OnCharacterMoveEnd lifts the block through
        // StandOn.
        Block(true);
        if (const auto* effect = ResourceAssetService::Load<engine::Template>(SELECTION_EFFECT))
            PrefabUtil::CreateGfx(*effect, place->Owner().Position())->RecycleAfter(0.5f);
        G::DispatchEvent(EventCreator::ClickLobbyAdvStage());
        // Copied, so that the callback does not need `place` after the walk.
        const int stage = place->stageNum;
        MoveCharacter(place->pathOrder, stage, [this, stage] { OnCharacterMoveEnd(stage); });
    }
    LobbyStagePart::OnClick(screenPos);
}

/// Sent by tutorials. `e.num` is the stage's number on this map, from 1.
void LobbyStageMgr::OnMoveCharacterTo(EUIEvent& e) {
    // Numbers off the map are ignored. With 20 blocks, 1 to 20 are taken, and 20 reads index 19.
    if (e.num < 1 || std::size_t(e.num) > stageBlockList.size()) return;
    const int stage = stageBlockList[std::size_t(e.num - 1)]->StageID();
    Block(true);
    MoveCharacterTo(stage, [this, stage] { OnCharacterMoveEnd(stage); });
}

// ---- walks

void LobbyStageMgr::MoveCharacter(int pathOrder, int stageID, Action then) {
    // Without a map or a real stage nobody walks, but `then` still runs, so the block set by the
    // caller is lifted and its act goes on.
    if (!reactionObj || stageID <= 0) return then();
    G::stageId = stageID;
    // There is one slot. A walk that starts before the last one has arrived replaces that one's
    // next step.
    onArrive = std::move(then);
    G::DispatchEvent(EventCreator::MoveCharacterOnStageMap(pathOrder, stageID, true, false, {this, &LobbyStageMgr::OnMoveEnd}));
}

void LobbyStageMgr::OnMoveEnd(int) {
    // Emptied first, because the callback may start a new walk that fills it again.
    if (const Action then = std::exchange(onArrive, {})) then();
}

void LobbyStageMgr::OnCharacterMoveEnd(int stageID) {
    // Comes before the panel, so the block is off and the stage is stored when the panel opens.
    StandOn(stageID);
    OpenPanel_GameReady();
}

void LobbyStageMgr::StandOn(int stageID) {
    Block(false);
    UserStorage::Game::lastPlacedStageId = stageID;
    G::DispatchEvent(EventCreator::MoveEndCharacterOnStageMap(stageID));
}

void LobbyStageMgr::OpenPanel_GameReady() {
    // If the battery cannot be used, the key offer comes up instead and gets the opening of the
    // panel as its callback.
    if (G::BATTERY->CanUse(TYPE_BATTERY::normal)) {
        PanelGameReadyControl::OpenAdv();
    } else if (auto* offer = PopupControl::OpenPopup<PanelKeyDoor>(TYPE_POPUP::batteryNormal)) {
        offer->Init([] { PanelGameReadyControl::OpenAdv(); });
    }
}

// ---- acts

void LobbyStageMgr::PlayAfterDelay(float delay, Action action) { StartFreeRoutine(BaseScene::DoAfterDelay(delay, std::move(action))); }

void LobbyStageMgr::PlayGameReadyAct(int targetStageID, Action onEnd) {
    // Set before the pause, so the player cannot tap during the half second before the walk
    // either.
    Block(true);
    PlayAfterDelay(0.5f, [this, targetStageID, onEnd = std::move(onEnd)] {
        MoveCharacterTo(targetStageID, [this, targetStageID, onEnd] {
            OnCharacterMoveEnd(targetStageID);
            onEnd();
        });
    });
}

void LobbyStageMgr::PlayNewStageOpenAct(int targetStageID, bool openReadyPopup, Action onEnd) {
    const auto setGlory = [](bool on) {
        StageMapHolderManager::SetLastStageEffectActive(on);
        StageMapHolderManager::SetNewStageOpenEffectActive(on);
    };
    const auto arrive = [this, targetStageID, openReadyPopup, onEnd = std::move(onEnd)] {
        // Both ways go through StandOn and lift the block. The flag decides only whether the ready
        // panel follows.
        openReadyPopup ? OnCharacterMoveEnd(targetStageID) : StandOn(targetStageID);
        onEnd();
    };
    Block(true);
    // The effects are off for 0.5 seconds and then shown for 1 second before the walk, which so
    // begins 1.5 seconds after the call.
    setGlory(false);
    PlayAfterDelay(0.5f, [this, setGlory, targetStageID, arrive] {
        setGlory(true);
        PlayAfterDelay(1, [this, targetStageID, arrive] { MoveCharacterTo(targetStageID, arrive); });
    });
}

void LobbyStageMgr::PlayAdvChapterClearAct(bool, Action onEnd) {
    // The act plays on the map's objects. Without them it ends at once, so the caller is not left
    // waiting.
    if (!reactionObj) return onEnd();
    auto& actor = Owner().Add<AdvNewChapterOpenActor>();
    actor.Play(*reactionObj, [actor = engine::Ref(&actor), onEnd = std::move(onEnd)] {
        // The actor was added for this act alone and is removed before onEnd lets the next one
        // start.
        if (actor) world.Destroy(*actor);
        onEnd();
    });
}

void LobbyStageMgr::PlayAct_AdvClearReward(Action onEnd) {
    // Takes the stage played last, which can differ from lastPlacedStageId, where the character
    // stands.
    advClearRewardActor->Play(UserStorage::Game::lastPlayedStageId, std::move(onEnd));
}

void LobbyStageMgr::PlayAct_FallNextRewardBox(float delay, Action onEnd) {
    advClearRewardActor->FallNextRewardBox(delay, std::move(onEnd));
}

}  // namespace pimlo

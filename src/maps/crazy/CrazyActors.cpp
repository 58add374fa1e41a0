/*
 * Plays the acts of the crazy map as chains of callbacks and delays, with input blocked on the
 * way. After a complete chapter, the walk leads to the reward popup; closing that requests a map,
 * and the event for the new map opens the chapter list. The other two acts move the blocks and let
 * the character drop in by a timer, without waiting for the blocks to finish rising.
 */
#include "maps/crazy/CrazyActors.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/scenes/BaseScene.h"
#include "engine/template/Describe.h"
#include "maps/crazy/CharacterOnCrazyMap.h"
#include "maps/crazy/CrazyMapBlockMover.h"
#include "maps/holders/CrazyMapHolderManager.h"
#include "maps/panels/CrazyRewardPanels.h"
#include "maps/panels/PanelCrazyWorld.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Ref;

DESCRIBE(CrazyCompleteActor) {}
DESCRIBE(CrazyFailActor) {}
DESCRIBE(CrazyUnlockActor) {}

static void Block(bool on) {
    on ? PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal) : PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

/// Returns the last step of an act: the character drops in, then input is released and `onEnd` called.
static std::function<void()> DropIn(Ref<CharacterOnCrazyMap> character, std::function<void()> onEnd) {
    return [character, onEnd = std::move(onEnd)] {
        const auto end = [onEnd] {
            // Input is released first, so that a block set by `onEnd` is not undone here.
            Block(false);
            onEnd();
        };
        // Without a model there is nothing to drop, so the act ends at once.
        character && character->GetCharacter() ? character->DropIn(end) : end();
    };
}

// ---- a chapter is complete

void CrazyCompleteActor::Awake() {
    if (G::ED) G::ED->AddEventListener(PimloEventType::CREATE_CRAZY_MAP, this, &CrazyCompleteActor::OnCreateCrazyMap);
}

void CrazyCompleteActor::Play(CharacterOnCrazyMap& who, float delay, Action then) {
    character = &who;
    onEnd = std::move(then);
    Block(true);
    StartFreeRoutine(BaseScene::DoAfterDelay(delay, [this] {
        if (!character || !character->GetCharacter()) return OnReachReward();
        character->MoveToRewardStage([self = Ref(this)] {
            if (self) self->OnReachReward();
        });
    }));
}

void CrazyCompleteActor::OnReachReward() {
    Block(false);
    // If there is no reward to show, or the popup does not open, the act goes on as if the reward
    // had been closed.
    rewardView = DCrazyLobby::completeInfo ? PopupControl::OpenPopup<PanelCrazyRewardView>(TYPE_POPUP::crazyRewardView) : nullptr;
    if (!rewardView) return OnCloseReward();
    rewardView->onClickClose = [self = Ref(this)] {
        if (self) self->OnCloseReward();
    };
}

/// The reward popup stays open until the chapter list covers it, so the button can be pressed more than once.
void CrazyCompleteActor::OnCloseReward() {
    // The flag also lets OnCreateCrazyMap() through. It is not set back, which is why an object
    // serves one act only.
    if (std::exchange(isRewardClosed, true)) return;
    DCrazyLobby::completeInfo = nullptr;
    // Has to come before the request, since the answer to it, OnCreateCrazyMap(), lifts this
    // block.
    Block(true);
    G::DispatchEvent(EventCreator::RequestCreatingCrazyMap(G::LOBBY_CRA->id));
}

void CrazyCompleteActor::OnCreateCrazyMap(EUIEvent&) {
    // The actor listens from Awake() on, so maps created before the reward was closed are passed
    // over.
    if (!isRewardClosed) return;
    Block(false);
    character = nullptr;
    const DCrazyLobby& lobby = *G::LOBBY_CRA;
    int next = 0;
    for (int id : lobby.crazyList) {
        // Finds the lowest id that is open for play, in whatever order the list is: 12, then 9
        // gives 9. If `next` stays 0, the list opens at the lobby's own chapter.
        if (lobby.GetState(id) == CrazyChapterState::Play && (next == 0 || id < next)) next = id;
    }
    auto* list = PopupControl::OpenPopup<PanelCrazyWorld>(TYPE_POPUP::crazyWorld);
    if (!list) return End();
    list->Init(next ? next : lobby.id, [self = Ref(this)] {
        if (self) self->End();
    });
}

void CrazyCompleteActor::End() {
    if (rewardView) rewardView->DestroyWithoutTween();
    rewardView = nullptr;
    // The callback is emptied before the call, so a repeated End() does not call it again.
    if (const Action then = std::exchange(onEnd, {})) then();
}

// ---- a game was lost

void CrazyFailActor::Play(CharacterOnCrazyMap& who, CrazyMapBlockMover& mover, Action then) {
    Block(true);
    character = &who;
    crazyMapBlockMover = &mover;
    onEnd = std::move(then);
    mover.MoveDownAll([self = Ref(this)] {
        if (self) self->Rise();
    });
}

void CrazyFailActor::Rise() {
    // The plates are updated between the two moves, while the blocks are down.
    if (CrazyMapHolderManager::instance && G::LOBBY_CRA->stage) CrazyMapHolderManager::instance->SetHolder(G::LOBBY_CRA->stage->id);
    StartFreeRoutine(BaseScene::DoAfterDelay(0.1f, [this] { crazyMapBlockMover->MoveUpAll([] {}); }));
    // The blocks start at 0.1 seconds and need about 0.7, so the last arrives near 0.8. The
    // character drops from 0.5 to 0.85 and lands just after it.
    StartFreeRoutine(BaseScene::DoAfterDelay(0.5f, DropIn(character, std::exchange(onEnd, {}))));
}

// ---- a chapter opens

void CrazyUnlockActor::Init(CharacterOnCrazyMap& who, CrazyMapBlockMover& mover) {
    character = &who;
    crazyMapBlockMover = &mover;
}

void CrazyUnlockActor::Play(Action onEnd) {
    Block(true);
    // The blocks should already be down: each waits for its turn where it is, and one still up
    // would first jump to the bottom.
    if (crazyMapBlockMover) crazyMapBlockMover->MoveUpAll([] {});
    StartFreeRoutine(BaseScene::DoAfterDelay(0.4f, DropIn(character, std::move(onEnd))));
}

}  // namespace pimlo

/*
 * Runs the chapter-unlock act as a chain in which the end of one step starts the next. Play hides
 * the character, creates the pumpkin and opens the panel; the world-init event shows the panel and
 * starts its unlock act; the pumpkin's hide event brings the character back, and End lifts the
 * screen block and calls the stored callback. Awake must have registered both listeners before
 * Play, or the chain stops halfway.
 */
#include "maps/stage/AdvNewChapterOpenActor.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/template/Describe.h"
#include "maps/holders/StageMapHolderManager.h"
#include "maps/panels/PanelStageWorld.h"
#include "maps/stage/ReactionObjOnStageMapMgr.h"
#include "ui/PopupControl.h"

namespace pimlo {

DESCRIBE(AdvNewChapterOpenActor) {}

void AdvNewChapterOpenActor::Awake() {
    if (!G::ED) return;
    G::ED->AddEventListener(PimloEventType::COMPLETE_STAGE_WORLD_INIT, this, &AdvNewChapterOpenActor::OnCompleteStageWorldInit);
    G::ED->AddEventListener(PimloEventType::HIDE_PUMPKIN_AFTER_SEND_PIMLO_STONE, this, &AdvNewChapterOpenActor::OnHidePumpkin);
}

void AdvNewChapterOpenActor::SetGlory(bool on) {
    StageMapHolderManager::SetLastStageEffectActive(on);
    StageMapHolderManager::SetNewStageOpenEffectActive(on);
}

void AdvNewChapterOpenActor::Play(ReactionObjOnStageMapMgr& objects, Action then) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    onEnd = std::move(then);
    reactionObj = &objects;
    objects.HideCharacter();
    objects.CreatePumpkin();
    SetGlory(false);
    panelStageWorld = PopupControl::OpenPopup<PanelStageWorld>(TYPE_POPUP::stageWorld);
    // Without a panel there is no unlock act to wait for, so the chain goes straight on to the
    // pumpkin.
    if (!panelStageWorld) {
        PopupControl::CloseLoadingPopup();
        return OnUnlocked();
    }
    panelStageWorld->InitWithHide();
    panelStageWorld->HideCloseButton();
}

void AdvNewChapterOpenActor::OnCompleteStageWorldInit(EUIEvent&) {
    PopupControl::CloseLoadingPopup();
    if (!panelStageWorld) return;
    panelStageWorld->Show();
    panelStageWorld->PlayFocusedChapterUnlockAct([self = engine::Ref(this)] {
        if (self) self->OnUnlocked();
    });
}

void AdvNewChapterOpenActor::OnUnlocked() {
    // The member is cleared before Close, so a later world-init event finds null and does not
    // start the act again.
    if (panelStageWorld) std::exchange(panelStageWorld, nullptr)->Close();
    reactionObj ? reactionObj->PlayPimloStoneSendAct() : End();
}

void AdvNewChapterOpenActor::OnHidePumpkin(EUIEvent&) {
    SetGlory(true);
    if (!reactionObj) return End();
    reactionObj->ShowCharacter();
    reactionObj->FallCharacter([self = engine::Ref(this)] {
        if (self) self->End();
    });
}

void AdvNewChapterOpenActor::End() {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // Taken out of the member first, so it runs once per Play and may itself call Play.
    if (const Action then = std::exchange(onEnd, {})) then();
}

}  // namespace pimlo

/*
 * Lists the adventure's chapters from 1 to chapterLimit, plus a closing card without a chapter,
 * and plays the unlock act of the current one. The panel fills the list from G::LOBBY_ADV once it
 * is open, hides itself if asked, and then dispatches CompleteStageWorldInit. The unlock act is
 * handed from the list to the card and on to its actor; where a card or an actor is absent, onEnd
 * is called at once so that the caller's sequence goes on.
 */
#include "maps/panels/PanelStageWorld.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/scenes/BaseScene.h"
#include "data/resources/PrefabUtil.h"
#include "data/tables/TableStage.h"
#include "data/texts/Localization2.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "net/records/runs/DAdventureLobby.h"
#include "ui/PopupControl.h"
#include "world/timing/ParticleEndChecker.h"

namespace pimlo {

using engine::Format;

DESCRIBE(StageWorldUnlockActor) { FIELDS(particleList, endChecker); }
DESCRIBE(ItemStageWorld) { FIELDS(starObj, starNumLabel, lblChapterName, unlockActor); }
DESCRIBE(StageWorldList) { FIELDS(unlockSfx); }
DESCRIBE(PanelStageWorld) { FIELDS(stageWorldList); }

// ---- a card

void StageWorldUnlockActor::Awake() {
    for (const auto& particles : particleList) particles->Stop();
}

void StageWorldUnlockActor::Play(float delay, Action onEnd) {
    StartRoutine(BaseScene::DoAfterDelay(delay, [this, onEnd = std::move(onEnd)] {
        for (const auto& particles : particleList) particles->Play();
        // The end is watched only after the particles have been started, so the delay before them
        // isn't taken for the end.
        endChecker->Check(onEnd);
    }));
}

void ItemStageWorld::Awake() {
    ItemChapterBase::Awake();
    if (unlockActor) unlockActor->Owner().SetActive(false);
}

bool ItemStageWorld::IsCurChapter() const { return GetChapterID() == G::chapterId; }

std::string ItemStageWorld::Picture(int chapterID) const { return "lobbykit/adventure/" + PrefabUtil::GetAdventureWorldImg(chapterID); }

void ItemStageWorld::Show(ItemChapterBase::Data& shown) {
    const Data& chapter = static_cast<Data&>(shown);
    starObj->SetActive(chapter.open);
    if (chapter.notReady) return;
    nameLabel->SetText(Localization2::Get(Format("@AD_0404|{0}", chapter.chapterID)));
    lblChapterName->SetText(chapter.chapterName);
    lblChapterName->Owner().SetActive(chapter.open);
    // With 12 stars the label reads "12 / 30".
    starNumLabel->SetText(Format("{0} / {1}", chapter.starNum, MAX_STAR));
    // The condition names the chapter before this one: the card of chapter 3 shows 2.
    lblCondition->SetText(Localization2::Get(Format("@AD_0159|[F3E52C]{0}[-]", chapter.chapterID - 1)));
}

void ItemStageWorld::TellClick(bool isOpen) {
    G::DispatchEvent(isOpen ? EventCreator::ClickStageWorldItem(GetDataID()) : EventCreator::ClickStageWorldItemLock(GetDataID()));
}

void ItemStageWorld::PlayUnlockAct(Action onEnd) {
    if (!unlockActor) return onEnd();
    // Undoes Awake(), which keeps the actor switched off on cards that have nothing to unlock.
    unlockActor->Owner().SetActive(true);
    unlockActor->Play(0.5f, std::move(onEnd));
}

// ---- the list

void StageWorldList::Init() {
    DataList cards;
    const DAdventureLobby& lobby = *G::LOBBY_ADV;
    for (int id = 1; id <= lobby.chapterLimit; id++) {
        // Indexes start at 0 but chapter IDs at 1: chapter 3 has index 2. The closing card below
        // takes chapterLimit, the next free index.
        auto card = std::make_shared<ItemStageWorld::Data>(id - 1);
        card->chapterID = id;
        card->chapterName = TableStage::instance().GetChapterInfo(id).chapterName;
        card->starNum = lobby.GetChapterStar(id);
        // Chapters open in order, so an openedChapterId of 2 opens 1 and 2 and leaves 3 locked.
        card->open = lobby.openedChapterId >= id;
        cards.push_back(std::move(card));
    }
    auto more = std::make_shared<ItemStageWorld::Data>(lobby.chapterLimit);
    more->notReady = true;
    cards.push_back(std::move(more));
    Begin(std::move(cards), G::chapterId);
}

void StageWorldList::PlayUnlockAct(Action onEnd) {
    const auto card = std::ranges::find_if(
        itemList, [](const auto& item) { return item && static_cast<ItemStageWorld&>(*item).GetChapterID() == G::chapterId; });
    // Entries of itemList can be empty. If no card shows the current chapter, there is no act and
    // no sound.
    if (card == itemList.end()) return onEnd();
    // The sound comes 1.1 s after the call, which is 0.6 s after the particles, as the card starts
    // them at 0.5 s.
    StartRoutine(BaseScene::DoAfterDelay(1.1f, [this] {
        if (unlockSfx) unlockSfx->Play();
    }));
    static_cast<ItemStageWorld&>(**card).PlayUnlockAct(std::move(onEnd));
}

// ---- the panel

void PanelStageWorld::Init(bool hideAfterInit) {
    stageWorldList->onChoose = &GoToChapter;
    Open([this, hideAfterInit] {
        stageWorldList->Init();
        // Has to come before the event: a listener may answer it with Show(), which a later Hide()
        // would undo.
        if (hideAfterInit) Hide();
        G::DispatchEvent(EventCreator::CompleteStageWorldInit());
    });
}

void PanelStageWorld::ShowSample() {
    DAdventureLobby& lobby = *G::LOBBY_ADV;
    lobby.chapterLimit = 3;
    // Chapters 1 and 2 are open and 3 is locked, so the sample has both looks as well as the
    // closing card.
    lobby.openedChapterId = G::chapterId = 2;
    lobby.chapterStarList = {{1, 27}, {2, 12}};
    Init();
}

/// SceneLobby builds the map and then dispatches COMPLETE_STAGE_MAP_CREATION.
void PanelStageWorld::GoToChapter(int chapterID) {
    PopupControl::ToggleMiniLoadingPopup(true);
    G::DispatchEvent(EventCreator::ClickStageChapter(chapterID));
}

}  // namespace pimlo

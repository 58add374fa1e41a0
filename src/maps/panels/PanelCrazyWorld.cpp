/*
 * Fills the list of crazy chapters from G::LOBBY_CRA and turns a choice into an event. The panel's
 * Init gives Open a callback that builds the card data and passes it to Begin with the chapter to
 * focus; Show then draws a card from its data. G::LOBBY_CRA is used without a check, so it has to
 * be set before the panel is opened.
 */
#include "maps/panels/PanelCrazyWorld.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/resources/PrefabUtil.h"
#include "data/tables/TableCrazy.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Format;

DESCRIBE(ItemCrazyWorld) { FIELDS(nameObj, clearObj); }
DESCRIBE(CrazyWorldList) {}
DESCRIBE(PanelCrazyWorld) { FIELDS(lblAmtStar, crazyWorldList); }

// ---- a card

bool ItemCrazyWorld::IsCurChapter() const { return GetChapterID() == G::LOBBY_CRA->id; }

std::string ItemCrazyWorld::Picture(int chapterID) const { return "lobbykit/crazy/" + PrefabUtil::GetCrazyWorldImg(chapterID); }

void ItemCrazyWorld::Show(ItemChapterBase::Data& shown) {
    // The cast relies on CrazyWorldList::Init(), which creates just this type of data.
    const Data& chapter = static_cast<Data&>(shown);
    nameObj->SetActive(!chapter.notReady && chapter.state != CrazyChapterState::None);
    clearObj->SetActive(chapter.state == CrazyChapterState::Clear);
    // This card has no chapter, so its texts stay as they are; nameObj and clearObj have been set
    // above.
    if (chapter.notReady) return;
    nameLabel->SetText(chapter.chapterName);
    const RowCrazyChapter* row = TableCrazy::instance().GetChapterInfo(chapter.chapterID);
    // An unlockParam of 30 gives "@AD_0160|[F3E52C]30[-]". A chapter without a row in the table
    // shows 0.
    lblCondition->SetText(Localization2::Get(Format("@AD_0160|[F3E52C]{0}[-]", row ? row->unlockParam : 0)));
}

void ItemCrazyWorld::TellClick(bool isOpen) {
    G::DispatchEvent(isOpen ? EventCreator::ClickCrazyWorldItem(GetDataID()) : EventCreator::ClickCrazyWorldItemLock(GetDataID()));
}

// ---- the list

void CrazyWorldList::Init(int chapterID) {
    DataList cards;
    for (int id : G::LOBBY_CRA->crazyList) {
        auto card = std::make_shared<ItemCrazyWorld::Data>(int(cards.size()));
        const RowCrazyChapter* row = TableCrazy::instance().GetChapterInfo(id);
        card->chapterID = id;
        card->chapterName = row ? row->name() : "";
        card->state = G::LOBBY_CRA->GetState(id);
        // Any state but Lock counts as open, None included.
        card->open = card->state != CrazyChapterState::Lock;
        cards.push_back(std::move(card));
    }
    // The closing card takes the next index: after five chapters with 0 to 4 it gets 5.
    auto more = std::make_shared<ItemCrazyWorld::Data>(int(cards.size()));
    more->notReady = true;
    cards.push_back(std::move(more));
    Begin(std::move(cards), chapterID);
}

// ---- the panel

void PanelCrazyWorld::Init() { Init(G::LOBBY_CRA->id, {}); }

void PanelCrazyWorld::Init(int focusChapterID, Action onOpen) {
    lblAmtStar->SetText(std::to_string(G::ME ? G::ME->totalStar : 0));
    crazyWorldList->onChoose = &GoToChapter;
    // onOpen runs after the list's Init(), so it can count on the cards having been handed over.
    Open([this, focusChapterID, onOpen = std::move(onOpen)] {
        crazyWorldList->Init(focusChapterID);
        if (onOpen) onOpen();
    });
}

void PanelCrazyWorld::ShowSample() {
    // Overwrites the shared lobby data with one cleared, one playable and three locked chapters;
    // the playable one gets the focus.
    G::LOBBY_CRA->crazyList = {1, 2, 3, 4, 5};
    G::LOBBY_CRA->states = {{1, CrazyChapterState::Clear},
                            {2, CrazyChapterState::Play},
                            {3, CrazyChapterState::Lock},
                            {4, CrazyChapterState::Lock},
                            {5, CrazyChapterState::Lock}};
    G::LOBBY_CRA->id = 2;
    Init();
}

/// SceneLobby builds the map and then dispatches CREATE_CRAZY_MAP.
void PanelCrazyWorld::GoToChapter(int chapterID) {
    PopupControl::ToggleMiniLoadingPopup(true);
    G::DispatchEvent(EventCreator::ClickCrazyChapter(chapterID));
}

/// LobbyCrazyMgr hears this event and plays the unlock act if the chapter is new.
void PanelCrazyWorld::Close() {
    DestroyWithTween();
    // Carries the chapter of the lobby, which can differ from the focusChapterID given to Init().
    G::DispatchEvent(EventCreator::ClosePanelCrazyWorld(G::LOBBY_CRA->id));
}

}  // namespace pimlo

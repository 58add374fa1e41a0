/*
 * Runs a sideways list of chapter cards and the panel around it. Begin() picks the starting card;
 * from then on the focus changes in OnFocusItem(), which updates the cards, the move buttons and
 * the dots. Cards report taps as events. The list answers by centring the card or, for an open one
 * already in the middle, by playing its animation and then calling onChoose. The panel fills
 * itself after its opening tween and closes by its button or on the map event.
 */
#include "maps/panels/ChapterList.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/scenes/BaseScene.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ModelPhoto.h"
#include "engine/ui/tween/Tweens.h"
#include "ui/PopupControl.h"
#include "ui/widgets/UIHitSoundPlayer.h"

namespace pimlo {

using engine::Colour;
using engine::SceneObject;

DESCRIBE(FocusStageNavigation) { FIELDS(naviOffList, naviOn); }
DESCRIBE(ItemChapterBase) {
    FIELDS(ready, notReady, chapterNotReady, condition, lockObj, focusObj, vfxSelect, curChapterMarkWhenFocus, curChapterMarkWhenFocusOut);
    FIELDS(play, pivot, pivotNotReady, textureMap, nameLabel, lblCondition, tweenScaleForFocus, tweenAlphaForFocus, tweenScaleClick);
    OPERATIONS(OnClick);
}
DESCRIBE(ChapterListBase) {
    FIELDS(itemSelectSfx, dragSoundPlayer, btnPrev, btnNext, dragStop, focusNavi);
    OPERATIONS(OnClick_Prev, OnClick_Next);
}
DESCRIBE(PanelChapterListBase) { FIELDS(btnClose, focusTween); }

static void Toggle(const engine::Ref<SceneObject>& object, bool on) {
    if (object) object->SetActive(on);
}

template <class Tween>
static void Restart(const engine::Ref<Tween>& tween) {
    if (!tween) return;
    tween->SetEnabled(true);
    tween->ResetToBeginning();
    tween->PlayForward();
}

// ---- dots

/// The first and the last entry have dots of their own. The others are spread over the dots between, by their position in the list.
int FocusStageNavigation::DotOf(int focusIndex, int entries) {
    if (focusIndex <= 0) return 0;
    const int share = (focusIndex + 1) * 10;  // in integers, since 3 of 10 has to be exactly the third tenth
    if (share >= 10 * entries) return 9;
    // Takes the first dot whose upper bound reaches the entry. With 30 entries, indices 1 to 5
    // share dot 1, 6 to 8 get dot 2, and 24 to 28 are left for dot 8.
    for (int dot = 1; dot < 8; dot++) {
        if (share <= (dot + 1) * entries) return dot;
    }
    return 8;
}

void FocusStageNavigation::SetFocus(int focusIndex) {
    const std::size_t dot = std::size_t(DotOf(focusIndex, totalStageNum));
    if (dot < naviOffList.size()) naviOn->SetPosition(naviOffList[dot]->Position());
}

// ---- a card

void ItemChapterBase::Awake() {
    Toggle(curChapterMarkWhenFocus, false);
    Toggle(curChapterMarkWhenFocusOut, false);
    if (tweenScaleClick) tweenScaleClick->SetEnabled(false);
}

/// A card without data counts as a card of no chapter.
const ItemChapterBase::Data& ItemChapterBase::Entry() const {
    // Chapter 0 and not open, so a tap on such a card is reported as one on a locked card.
    static const Data blank(-1);
    return data ? static_cast<const Data&>(*data) : blank;
}

void ItemChapterBase::SetData(DataBase& shown) {
    Data& chapter = static_cast<Data&>(shown);
    Toggle(ready, !chapter.notReady);
    Toggle(notReady, chapter.notReady);
    Toggle(chapterNotReady, chapter.notReady);
    Toggle(vfxSelect, false);
    if (chapter.notReady) {
        Toggle(lockObj, false);
        Toggle(curChapterMarkWhenFocus, false);
    } else {
        textureMap->SetModel(Picture(chapter.chapterID));
        textureMap->SetColour(chapter.open ? Colour(1, 1, 1) : Colour(0, 0, 0));
        Toggle(lockObj, !chapter.open);
        Toggle(condition, !chapter.open);
        Toggle(play, chapter.open);
        Toggle(curChapterMarkWhenFocus, IsCurChapter());
    }
    Show(chapter);
    // A card starts without focus; OnFocusItem() gives it later. SetFocus() reads Entry(), so
    // `data` must already refer to the entry passed in.
    SetFocus(false);
}

SceneObject& ItemChapterBase::GetScaleTarget() { return Entry().notReady ? *pivotNotReady : *pivot; }

void ItemChapterBase::SetFocus(bool focus) {
    Toggle(focusObj, focus);
    Toggle(curChapterMarkWhenFocusOut, !focus && !Entry().notReady && IsCurChapter());
    if (!focus) return;
    Restart(tweenScaleForFocus);
    Restart(tweenAlphaForFocus);
}

void ItemChapterBase::OnClick() { TellClick(Entry().open); }

// Without a tween `onEnd` runs before this returns, so the caller has to finish its preparations
// first.
void ItemChapterBase::PlayAct_Select(Action onEnd) {
    if (!tweenScaleClick) return onEnd();
    onSelected = std::move(onEnd);
    tweenScaleClick->onFinished.Set({this, &ItemChapterBase::OnSelected});
    Restart(tweenScaleClick);
    Toggle(vfxSelect, true);
}

void ItemChapterBase::OnSelected() {
    // Empties onSelected before the call, so another finish of the tween does not repeat the
    // choice.
    if (const Action then = std::exchange(onSelected, {})) then();
}

// ---- the list

void ChapterListBase::Awake() {
    if (G::ED) {
        G::ED->AddEventListener(GetKind().clicked, this, &ChapterListBase::OnClickItem);
        G::ED->AddEventListener(GetKind().clickedLocked, this, &ChapterListBase::OnClickItemLock);
    }
    btnPrev->onClick.Set({this, &ChapterListBase::OnClick_Prev});
    btnNext->onClick.Set({this, &ChapterListBase::OnClick_Next});
}

// The size and the position are read before `entries` is moved away, and onFocusItem is set before
// Init() so that a focus reported during it is handled. A chapter that is not in the list gives
// NONE.
void ChapterListBase::Begin(DataList entries, int chapterID) {
    focusNavi->Init(int(entries.size()));
    const auto chosen =
        std::ranges::find(entries, chapterID, [](const auto& entry) { return static_cast<ItemChapterBase::Data&>(*entry).chapterID; });
    const int centred = chosen == entries.end() ? NONE : int(chosen - entries.begin());
    onFocusItem = [this](ScrollViewItemBase& item) { OnFocusItem(static_cast<ItemChapterBase&>(item)); };
    Init(GetKind().card, std::move(entries), centred, true);
}

void ChapterListBase::OnFocusItem(ItemChapterBase& item) {
    // Handling the same card again would restart its tweens.
    if (item.GetDataID() == curFocusDataID) return;
    for (const auto& other : itemList) {
        if (other) static_cast<ItemChapterBase&>(*other).SetFocus(false);
    }
    curFocusDataID = item.GetDataID();
    curFocusChapterID = item.GetChapterID();
    item.SetFocus(true);
    const int index = GetDataIndex(curFocusDataID);
    ShowMoveButtons(index);
    focusNavi->SetFocus(index);
    // Goes on only at the first focus change, when the sound player gets the cards and the one
    // then in the middle. Later changes stop here.
    if (std::exchange(initDragSoundPlayer, true) || !dragSoundPlayer) return;
    std::vector<engine::Ref<SceneObject>> cards;
    for (const auto& other : itemList) cards.push_back(&other->Owner());
    dragSoundPlayer->Init(std::move(cards), &item.Owner());
    dragSoundPlayer->Play();
}

void ChapterListBase::ShowMoveButtons(int index) {
    btnPrev->Owner().SetActive(index > 0);
    btnNext->Owner().SetActive(index + 1 < int(itemDataList.size()));
}

void ChapterListBase::OnClickItemLock(EUIEvent& e) {
    // A locked card can be centred but not chosen: a tap on it in the middle does nothing here.
    if (e.id != curFocusDataID) CenterOn(e.id);
}

void ChapterListBase::OnClickItem(EUIEvent& e) {
    if (e.id != curFocusDataID) return CenterOn(e.id);
    auto* item = static_cast<ItemChapterBase*>(GetItem(e.id));
    if (!item) return;
    // Has to come before PlayAct_Select(), which may run the callback at once; the block would
    // then be closed before it was opened.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    if (itemSelectSfx) itemSelectSfx->Play();
    // Copies the chapter, so a later change of focus does not alter the choice. The block is
    // lifted even if the list is gone by then, or the screen would stay blocked.
    item->PlayAct_Select([self = engine::Ref(this), chapter = curFocusChapterID] {
        if (self && self->onChoose) self->onChoose(chapter);
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    });
}

void ChapterListBase::GoTo(int step) {
    PreventRecenter();
    const int index = GetDataIndex(curFocusDataID) + step;
    if (index < 0 || index >= int(itemDataList.size())) return;
    // The buttons already match the target while the list still moves; curFocusDataID changes in
    // OnFocusItem(), not here.
    ShowMoveButtons(index);
    CenterOn(itemDataList[std::size_t(index)]->dataID);
}

/// Blocks touches for a moment: touching the list while it moves would centre the old card again.
void ChapterListBase::PreventRecenter() {
    if (!dragStop) return;
    // The earlier timer would otherwise end the new block too soon.
    StopRoutine(dragPanelActiveRoutine);
    dragStop->SetActive(true);
    dragPanelActiveRoutine = StartFreeRoutine(BaseScene::DoAfterDelay(0.3f, [this] { dragStop->SetActive(false); }));
}

// ---- the panel

void PanelChapterListBase::InitPanel() {
    // Open() starts the opening tween itself. focusTween rests until a CHANGE_CHAPTER_FOCUS event
    // restarts it.
    autoStartTween = false;
    if (focusTween) focusTween->SetEnabled(false);
    BasePanel::InitPanel();
}

// The close button and the events are connected in the callback of the delayed start, while `fill`
// waits for the end of the tween. Without a dispatcher the close button is still connected.
void PanelChapterListBase::Open(Action fill) {
    StartTweenDelay([this] {
        btnClose->onClick.Set({this, &BasePanel::Close});
        if (!G::ED) return;
        G::ED->AddEventListener(MapIsThere(), this, &PanelChapterListBase::OnMapIsThere);
        G::ED->AddEventListener(PimloEventType::CHANGE_CHAPTER_FOCUS, this, &PanelChapterListBase::OnChangeChapterFocus);
    });
    DoAfterTweenCompleted(std::move(fill));
}

void PanelChapterListBase::HideCloseButton() { btnClose->Owner().SetActive(false); }

void PanelChapterListBase::OnMapIsThere(EUIEvent&) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Close();
}

void PanelChapterListBase::OnChangeChapterFocus(EUIEvent&) { Restart(focusTween); }

}  // namespace pimlo

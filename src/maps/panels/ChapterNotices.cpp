/*
 * Shows notices about chapters that were opened or cleared. PanelAdvOpen fills itself in the
 * callback of its delayed start and leaves closing to its owner's callback. PanelOpenChapterAll
 * requests the unlocking of stages and closes on success. PanelCrazyOpen works in two steps:
 * Init() prepares it hidden, then PlayAct() shows it and keeps the action that continues once it
 * is closed.
 */
#include "maps/panels/ChapterNotices.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "data/tables/TableCrazy.h"
#include "data/tables/TableStage.h"
#include "data/texts/Localization2.h"
#include "engine/platform/Input.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ModelPhoto.h"
#include "net/GSApi.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Format;

DESCRIBE(PanelAdvOpen) { FIELDS(btnClose, lblTitle, lblChapterName, modelPivot); }
DESCRIBE(PanelClearAll) { OPERATIONS(OnClick_Close, OnClick_Play); }
DESCRIBE(PanelOpenChapterAll) { OPERATIONS(OnClick_Open, OnClick_Close); }
DESCRIBE(PanelCrazyOpen) { FIELDS(btnClose, lblOpenCondition, cubeTexture); }

// ---- a chapter is open

void PanelAdvOpen::InitPanel() {
    autoStartTween = false;
    btnClose->onClick.Set({this, &BasePanel::Close});
    BasePanel::InitPanel();
}

void PanelAdvOpen::Init(int chapter, Action onClick) {
    chapterID = chapter;
    onClickClose = std::move(onClick);
    StartTweenDelay([this] { Fill(); });
}

void PanelAdvOpen::Fill() {
    // The title gets the number of the chapter before: 1 when chapter 2 opens.
    lblTitle->SetText(Localization2::Get(Format("@UI_DYN_REWARD_4|{0}", chapterID - 1)));
    lblChapterName->SetText(TableStage::instance().GetChapterInfo(chapterID).chapterName);
    auto* model = ResourceAssetService::CreateGameObject(nullptr, PrefabUtil::GetAdventureWorldIcon(chapterID), "lobbykit/adventure");
    if (!model) return;
    model->SetParent(&*modelPivot, engine::Placing::Reset);
    model->SetLayerOfAll(modelPivot->Layer());
}

// Does not close the panel itself: the callback has to do that, as ShowSample() does with
// CloseOnly().
void PanelAdvOpen::Close() {
    if (onClickClose) onClickClose();
}

void PanelAdvOpen::ShowSample() {
    Init(2, [this] { CloseOnly(); });
}

void PanelClearAll::LazyStart() {
    BasePanel::LazyStart();
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

void PanelOpenChapterAll::OnClick_Open() {
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl->UnlockAllStage(
        [self = engine::Ref(this)](const engine::JsonValue&) {
            // Comes before the check of `self`, so the loading popup goes away even if the panel
            // is already gone. After a failure the panel stays open.
            PopupControl::ToggleMiniLoadingPopup(false);
            if (self) self->Close();
        },
        [](TYPE_ERROR_MSG) { PopupControl::ToggleMiniLoadingPopup(false); });
}

// ---- a crazy chapter is open

void PanelCrazyOpen::Init(int crazyID) {
    isCrazyOpen = true;
    cubeTexture->SetModel("lobbykit/crazy/" + PrefabUtil::GetCrazyWorldImg(crazyID));
    const RowCrazyChapter* row = TableCrazy::instance().GetChapterInfo(crazyID);
    // A crazy chapter without a row in the table shows 0 as its condition.
    lblOpenCondition->SetText(Localization2::Get(Format("@AD_0160|{0}", row ? row->unlockParam : 0)));
    btnClose->onClick.Set({this, &PanelCrazyOpen::OnClick_Close});
    Owner().SetActive(false);
}

void PanelCrazyOpen::PlayAct(Action then) {
    // With no chapter to announce, the caller's sequence goes on at once and the panel stays
    // hidden.
    if (!isCrazyOpen) return then();
    onEnd = std::move(then);
    Owner().SetActive(true);
}

void PanelCrazyOpen::Update() {
    if (engine::Input::WentDown(engine::Key::Back)) OnClick_Close();
}

void PanelCrazyOpen::OnClick_Close() {
    Owner().SetActive(false);
    // Takes the action out of onEnd first, so closing twice runs it once. The panel is hidden
    // before the action runs, so the action may show it again.
    if (const Action then = std::exchange(onEnd, {})) then();
}

}  // namespace pimlo

/*
 * Builds an error or confirmation popup through chained setters and turns the player's answer into
 * an action. Awake hides the buttons and the callback setters show the ones they need. Init raises
 * a block, which the routine begun in Start lifts after a delay that grows with the retry count.
 * Answers that close the popup run their callback first and then Leave.
 */
#include "ui/notices/CommonErrorPanel.h"
#include <utility>
#include "core/constants/Constants.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/DeviceService.h"
#include "data/texts/Localization2.h"
#include "engine/platform/Application.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(CommonErrorPanel) {
    FIELDS(lblMessage, btnOk, btnYes, btnNo, widBlock);
    OPERATIONS(OnClick_OK, OnClick_Yes, OnClick_No);
}

static const char* MessageOf(TYPE_ERROR_MSG kind) {
    using enum TYPE_ERROR_MSG;
    switch (kind) {
        case offline:
            return "@UI_DYN_ERROR_DESC_2";
        case maintenance:
            return "@UI_DYN_ERROR_DESC_1";
        case server:
        case reqTimeout:
            return "@UI_DYN_ERROR_DESC_3";
        case unauthorized:
            return "@AD_0254";
        case badRequest:
            return "@AD_0255";
        case restart:
            return "@AD_0256";
        case store:
            return "@AD_0253";
        default:
            return "@AD_0257";
    }
}

void CommonErrorPanel::Awake() {
    // Has to run before the setters, because it would hide the buttons they have shown.
    for (engine::Button* button : {btnOk.Get(), btnYes.Get(), btnNo.Get()}) button->Owner().SetActive(false);
    widBlock->Owner().SetActive(false);
}

// ---- set-up

CommonErrorPanel& CommonErrorPanel::SetType(TYPE_ERROR_MSG t) {
    currErrorType = t;
    // A later SetMessage replaces this text, while the stored type still decides what OK does.
    return SetMessage(Localization2::Get(MessageOf(t)));
}

CommonErrorPanel& CommonErrorPanel::SetMessage(const std::string& msg) {
    lblMessage->SetText(msg);
    return *this;
}

CommonErrorPanel& CommonErrorPanel::SetOkCallback(OkCallback callback) {
    okCallback = std::move(callback);
    // The button appears even if the callback is empty; OK then acts by the error type alone.
    btnOk->Owner().SetActive(true);
    return *this;
}

CommonErrorPanel& CommonErrorPanel::SetConfirmCallback(ConfirmCallback callback, bool useOk) {
    confirmCallback = std::move(callback);
    isConfirmPopup = true;
    // Shows either a single OK button or the pair of yes and no. OnClick_OK passes that single
    // button on as a yes.
    btnOk->Owner().SetActive(useOk);
    btnYes->Owner().SetActive(!useOk);
    btnNo->Owner().SetActive(!useOk);
    return *this;
}

CommonErrorPanel& CommonErrorPanel::Init(int count) {
    retryCount = count;
    widBlock->Owner().SetActive(true);
    return *this;
}

void CommonErrorPanel::Start() { StartRoutine(Unblock()); }

engine::Routine CommonErrorPanel::Unblock() {
    // A count of 3 keeps the block for three times WAIT_PER_RETRY seconds; at 0 or below it is
    // lifted without a wait.
    if (retryCount > 0) co_await Seconds{float(retryCount) * WAIT_PER_RETRY};
    widBlock->Owner().SetActive(false);
}

// ---- answers

void CommonErrorPanel::OnClick_OK() {
    using enum TYPE_ERROR_MSG;
    // Comes before the switch, so a confirmation popup of type maintenance answers its callback
    // instead of quitting.
    if (isConfirmPopup) return OnClick_Yes();
    switch (currErrorType) {
        // These don't close the popup: it ends with the program or scene, or is still needed after a visit to the store.
        case maintenance:
            return engine::Application::Quit();
        case unauthorized:
        case restart:
            return SceneChanger::ChangeToSplash();
        case badRequest:
            return SceneChanger::ChangeToTitle();
        case store:
            return DeviceService::impl->OpenUrl(Constants::APP_URL);
        default:
            break;
    }
    // The member is emptied before the call, so the callback cannot run a second time if it leads
    // back to this panel.
    if (OkCallback next = std::exchange(okCallback, {})) next(currErrorType);
    Leave();
}

// Acts like a click on OK, so a confirmation popup takes it as a yes.
void CommonErrorPanel::Pass() {
    // Only the player may quit the program or open the store.
    if (currErrorType != TYPE_ERROR_MSG::maintenance && currErrorType != TYPE_ERROR_MSG::store) OnClick_OK();
}

// An empty callback is allowed: the popup then just closes.
void CommonErrorPanel::Answer(bool yes) {
    if (ConfirmCallback next = std::exchange(confirmCallback, {})) next(yes);
    Leave();
}

void CommonErrorPanel::Leave() {
    PopupControl::CloseErrorPopup(*this, true);
    DestroyWithoutTween();
}

void CommonErrorPanel::ShowSample() { SetType(TYPE_ERROR_MSG::offline).SetConfirmCallback({}).Init(0); }

}  // namespace pimlo

/*
 * Shows why an account cannot play, counts down the time left and tells the login how it ended.
 * Init() stores the account and the callback; after that Update(), the buttons or a server reply
 * lead to Tell(), through which every answer passes. The derived panels differ in whether they
 * count down, which server command they send and what the end of the time means. The notices and
 * the deletion dialogs at the end have no such callback; they close themselves or change to the
 * title.
 */
#include "startup/login/StatePanels.h"
#include <algorithm>
#include <cmath>
#include <utility>
#include "core/scenes/SceneChanger.h"
#include "core/services/DeviceService.h"
#include "core/time/TimeUtil.h"
#include "engine/template/Describe.h"
#include "engine/text/Date.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "net/GSStatus.h"
#include "net/account/GSLogin.h"
#include "net/records/ReplyReader.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Format;
using engine::Seconds;

DESCRIBE(AccountStatePanel) { FIELDS(btnClose, btnCancel, btnFaq, lblDay, lblTime); }
DESCRIBE(PanelLoginUnregist) {}
DESCRIBE(PanelLoginSleep) {}
DESCRIBE(PanelLoginBan) {}
DESCRIBE(PanelLoginSanctionP) {}
DESCRIBE(PanelLoginSanctionE) {}
DESCRIBE(PanelLoginCancelDone) {}
DESCRIBE(PanelUnregist) { OPERATIONS(OnClick_Yes, OnClick_No); }
DESCRIBE(PanelUnregistDone) {}

void AccountStatePanel::InitPanel() {
    autoStartTween = false;
    btnClose->onClick.Set({this, &BasePanel::Close});
    // Not each dialog has these two buttons, so their fields may be empty. The close button is
    // required.
    if (btnCancel) btnCancel->onClick.Set({this, &AccountStatePanel::OnClick_Cancel});
    if (btnFaq) btnFaq->onClick.Set({this, &AccountStatePanel::OnClick_Faq});
    BasePanel::InitPanel();
}

void AccountStatePanel::Init(const DAccount& whose, Answer onConfirmed) {
    account = whose;
    onConfirm = std::move(onConfirmed);
    StartTweenDelay([this] { ShowTime(); });
}

void AccountStatePanel::Update() {
    if (!hasCountdown || !IsTweenCompleted()) return;
    // `expire` is a number of seconds counted from `updated`, not a point in time. With 2 days and
    // 4000 seconds left, the labels show 2 and 01:06:40.
    const int left = std::max(0, int(std::lround(float(account.expire) - (ClockNow() - account.updated))));
    if (account.expire && left > 0) {
        const int rest = left % TimeUtil::DT_DAY;
        lblDay->SetText(std::to_string(left / TimeUtil::DT_DAY));
        lblTime->SetText(Format("{0:00}:{1:00}:{2:00}", rest / TimeUtil::DT_HOUR, rest / TimeUtil::DT_MINUTE % 60, rest % 60));
        return;
    }
    // Cleared first, because Update() keeps running and would otherwise call OnTimeUp() again.
    hasCountdown = false;
    OnTimeUp();
}

// ---- closing

/// Calls back only once, because the time may run out while the player closes the panel.
void AccountStatePanel::Tell(bool isOver) {
    // Also stops the countdown when the player closes the panel, so OnTimeUp() cannot follow
    // during the closing tween.
    hasCountdown = false;
    if (const Answer next = std::exchange(onConfirm, {})) next(isOver);
}

void AccountStatePanel::Close() {
    Tell(false);
    DestroyWithTween();
}

void AccountStatePanel::OnClick_Faq() { DeviceService::OpenUrl(GSStatus::impl->GetFaqUrl(std::to_string(account.uid), "")); }

void AccountStatePanel::ProcCancel(Command command, TYPE_POPUP notice) {
    // Kept in a member, because OnLifted() receives only the reply. If the request fails, Close()
    // answers the login with false.
    doneNotice = notice;
    Ask(this, command, DRequestParam("aid", account.uid), &AccountStatePanel::OnLifted, &AccountStatePanel::Close);
}

void AccountStatePanel::TellAfter(TYPE_POPUP notice) {
    const auto next = [self = engine::Ref(this)] {
        if (!self) return;
        self->Tell(true);
        self->DestroyWithTween();
    };
    BasePanel* panel = PopupControl::OpenPopup(notice);
    // If the notice cannot be opened, nothing would ever call `next` on closing, and the login
    // would wait forever.
    if (!panel) return next();
    panel->OnClosePanel = next;
}

void PanelLoginUnregist::OnTimeUp() {
    // Here the end of the time means that the player can no longer cancel the deletion, so the
    // answer is false. For PanelLoginSanctionP it means that the suspension is over, so the answer
    // is true.
    Tell(false);
    DestroyWithoutTween();
}

void PanelLoginSanctionP::OnTimeUp() {
    Tell(true);
    DestroyWithoutTween();
}

void PanelLoginSleep::ShowTime() {
    const engine::Date last = TimeUtil::ConvertTimeStampToDateTime(account.lastLogin);
    lblTime->SetText(Format("{0:0000}-{1:00}-{2:00} {3:00}:{4:00}", last.year, last.month, last.day, last.hour, last.minute));
}

void AccountStatePanel::ShowSample() {
    DAccount sample;
    sample.uid = 1001;
    sample.expire = 2 * TimeUtil::DT_DAY + 4000;
    sample.lastLogin = 1'700'000'000;
    sample.updated = ClockNow();
    Init(sample, {});
}

// ---- notices

void PanelLoginCancelDone::LazyStart() {
    BasePanel::LazyStart();
    StartRoutine(CloseLater());
}

engine::Routine PanelLoginCancelDone::CloseLater() {
    co_await Seconds{2};
    // Virtual, so PanelUnregistDone can use the same delay but change to the title.
    ProcAutoClose();
}

// ---- deleting an account

void PanelUnregist::OnClick_Yes() {
    // The title follows whatever the result is.
    GSLogin::impl->Logout([](bool) { SceneChanger::ChangeToTitle(); });
}

void PanelUnregistDone::ProcAutoClose() { SceneChanger::ChangeToTitle(); }

}  // namespace pimlo

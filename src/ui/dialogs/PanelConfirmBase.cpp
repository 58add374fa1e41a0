/*
 * Implements a message dialog with one button, a yes/no question and a fixed notice. Each
 * InitPanel() switches off autoStartTween before the base set-up and leaves the start to
 * StartTweenDelay(). The first two call that in Init(), which therefore has to follow; the notice
 * calls it in InitPanel() itself.
 */
#include "ui/dialogs/PanelConfirmBase.h"
#include "engine/base/Log.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace pimlo {

using engine::Button;
using engine::Ref;

DESCRIBE(PanelConfirmBase) { FIELDS(btnClose, lbTitle, lbDesc); }
DESCRIBE(PanelNormalConfirm) {}
DESCRIBE(PanelConfirm2Base) { FIELDS(lbTitle, lbDesc, btnClose, btnConfirm); }
DESCRIBE(PanelSimpleNotice) { FIELDS(btnClose); }

// A missing button is logged and leaves the dialog without this handler. Close() is virtual, so a
// tap reaches the override of the actual dialog.
static void CloseBy(const Ref<Button>& button, BasePanel* panel) {
    if (!button) return engine::Log::Error("btnClose is null");
    button->onClick.Set({panel, &BasePanel::Close});
}

// ---- one button

void PanelConfirmBase::InitPanel() {
    autoStartTween = false;
    CloseBy(btnClose, this);
    BasePanel::InitPanel();
}

void PanelConfirmBase::Init(const std::string& title, const std::string& desc) {
    // The texts are captured as copies, since the caller's strings may be gone when the lambda
    // runs.
    StartTweenDelay([this, title, desc] {
        if (title != KEEP) SetTitle(title);
        if (desc != KEEP) SetDesc(desc);
    });
}

void PanelConfirmBase::SetTitle(const std::string& title) { lbTitle->SetText(title); }
void PanelConfirmBase::SetDesc(const std::string& desc) { lbDesc->SetText(desc); }

void PanelConfirmBase::Close() {
    OnBeforeClosing();
    DestroyWithTween();
}

// ---- yes or no

void PanelConfirm2Base::InitPanel() {
    autoStartTween = false;
    btnClose->onClick.Set({this, &PanelConfirm2Base::OnClick_Close});
    btnConfirm->onClick.Set({this, &PanelConfirm2Base::OnClick_Confirm});
    BasePanel::InitPanel();
}

void PanelConfirm2Base::Init(Answer answer, const std::string& title, const std::string& desc) {
    onConfirm = std::move(answer);
    StartTweenDelay([this, title, desc] {
        // Here an empty text keeps that of the template, whereas PanelConfirmBase uses KEEP for
        // this.
        if (!title.empty()) lbTitle->SetText(title);
        if (!desc.empty()) lbDesc->SetText(desc);
    });
}

void PanelConfirm2Base::Close() {
    OnBeforeClosing();
    DestroyWithTween();
}

void PanelConfirm2Base::Tell(bool yes) {
    // Closing begins before the answer is given, so anything onConfirm opens comes after this
    // dialog has started to go.
    Close();
    if (onConfirm) onConfirm(yes);
}

// ---- notice

void PanelSimpleNotice::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    StartTweenDelay([this] { CloseBy(btnClose, this); });
}

}  // namespace pimlo

/*
 * Connects the network layer to the popups: implements its interface with PopupControl and
 * installs the instance in NetPopups::impl during static initialization.
 */
#include "net/NetPopups.h"
#include "ui/PopupControl.h"
#include "ui/notices/CommonErrorPanel.h"

namespace pimlo {

class NetPopupsHere : public NetPopupsImpl {
    engine::SceneObject* ShowError(Error error) override {
        CommonErrorPanel* panel = PopupControl::OpenErrorPopup();
        if (!panel) return nullptr;
        panel->SetType(error.type);
        if (!error.message.empty()) panel->SetMessage(error.message);
        // onAnswer takes precedence; onOk is used only when there is no onAnswer.
        error.onAnswer ? panel->SetConfirmCallback(std::move(error.onAnswer)) : panel->SetOkCallback(std::move(error.onOk));
        return &panel->Init(error.retryCount).Owner();
    }
    void ShowMessage(const std::string& text, float seconds) override { PopupControl::ShowGameNotification(text, seconds); }
    void HoldTouches(bool on) override {
        on ? PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::zqv) : PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::zqv);
    }
};

// The comma expression exists for its assignment; the value true merely initializes the constant.
static const bool isHere = (NetPopups::impl = std::make_unique<NetPopupsHere>(), true);

}  // namespace pimlo

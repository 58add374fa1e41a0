#pragma once
#include <functional>
#include <string>
#include "net/TYPE_ERROR_MSG.h"
#include "ui/BasePanel.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace pimlo {

/// Error message with the buttons that fit. Opened by PopupControl::OpenErrorPopup() and set up by chained calls that end with Init().
class CommonErrorPanel : public BasePanel {
    struct Description;

public:
    using OkCallback = std::function<void(TYPE_ERROR_MSG)>;
    using ConfirmCallback = std::function<void(bool)>;

    CommonErrorPanel& SetType(TYPE_ERROR_MSG t);  // also sets the message of that type
    CommonErrorPanel& SetMessage(const std::string& msg);
    CommonErrorPanel& SetOkCallback(OkCallback callback);
    /// Shows the buttons Yes and No, or with `useOk` a single OK that counts as yes.
    CommonErrorPanel& SetConfirmCallback(ConfirmCallback callback, bool useOk = false);
    /// Blocks the buttons for WAIT_PER_RETRY seconds per failed try.
    CommonErrorPanel& Init(int retryCount);

    void OnClick_OK();
    /// Answers OK in place of the player, except for errors whose button quits the game or opens the store.
    void Pass();
    void OnClick_Yes() { Answer(true); }
    void OnClick_No() { Answer(false); }
    void ShowSample() override;

    bool isConfirmPopup = false;
    TYPE_ERROR_MSG currErrorType = TYPE_ERROR_MSG::none;

protected:
    void Awake() override;
    void Start() override;

private:
    static constexpr float WAIT_PER_RETRY = 1.1f;
    void Answer(bool yes);
    void Leave();
    engine::Routine Unblock();

    engine::Ref<engine::Label> lblMessage;
    engine::Ref<engine::Button> btnOk, btnYes, btnNo;
    engine::Ref<engine::Widget> widBlock;  // covers the buttons while they are blocked
    OkCallback okCallback;
    ConfirmCallback confirmCallback;
    int retryCount = 0;
};

}  // namespace pimlo

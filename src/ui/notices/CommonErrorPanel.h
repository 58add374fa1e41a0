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

/// Tells the player what went wrong, and offers the way out that fits. Opened by `PopupControl::OpenErrorPopup` and set up by a
/// chain of calls, of which `Init` is the last.
class CommonErrorPanel : public BasePanel {
    struct Description;

public:
    using OkCallback = std::function<void(TYPE_ERROR_MSG)>;
    using ConfirmCallback = std::function<void(bool)>;

    CommonErrorPanel& SetType(TYPE_ERROR_MSG t);  // with its message
    CommonErrorPanel& SetMessage(const std::string& msg);
    CommonErrorPanel& SetOkCallback(OkCallback callback);
    /// Asks yes or no; with `useOk` there is one answer, yes.
    CommonErrorPanel& SetConfirmCallback(ConfirmCallback callback, bool useOk = false);
    /// Each try that has failed makes the player wait longer for the buttons.
    CommonErrorPanel& Init(int retryCount);

    void OnClick_OK();
    /// Closed by the game: who waits behind it goes on as after an OK.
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
    engine::Ref<engine::Widget> widBlock;  // over the buttons
    OkCallback okCallback;
    ConfirmCallback confirmCallback;
    int retryCount = 0;
};

}  // namespace pimlo

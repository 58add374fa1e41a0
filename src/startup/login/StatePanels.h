#pragma once
#include <functional>
#include "net/GSApi.h"
#include "net/records/people/DAccount.h"
#include "ui/BasePanel.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace pimlo {

/// Base of the dialogs for accounts that cannot play at the moment. They show why, for how long, and what the player can do. Calls the
/// login back once, with whether the account can play again.
class AccountStatePanel : public BasePanel {
protected:
    struct Description;

public:
    using Answer = std::function<void(bool isOver)>;

    void InitPanel() override;
    void Init(const DAccount& whose, Answer onConfirmed);
    void Close() override;
    virtual void OnClick_Cancel() {}
    void OnClick_Faq();
    void ShowSample() override;

protected:
    void Update() override;
    virtual void ShowTime() {}
    virtual void OnTimeUp() {}

    using Command = void (GSApiImpl::*)(GSApiImpl::Param, GSApiImpl::Success, GSApiImpl::Failure);
    /// Asks the server to lift the state. After a success, opens `notice`.
    void ProcCancel(Command command, TYPE_POPUP notice);
    void TellAfter(TYPE_POPUP notice);  // opens `notice`, and calls Tell(true) when it closes
    void Tell(bool isOver);             // calls the login back

    DAccount account;
    engine::Ref<engine::Label> lblDay, lblTime;
    bool hasCountdown = false;  // shows the time left, and calls OnTimeUp() at its end

private:
    void OnLifted(const engine::JsonValue&) { TellAfter(doneNotice); }

    engine::Ref<engine::Button> btnClose, btnCancel, btnFaq;
    Answer onConfirm;
    TYPE_POPUP doneNotice = TYPE_POPUP::none;
};

/// The account will be deleted at the player's request, unless the player cancels that in time.
class PanelLoginUnregist : public AccountStatePanel {
    struct Description;

public:
    PanelLoginUnregist() { hasCountdown = true; }
    void OnClick_Cancel() override { ProcCancel(&GSApiImpl::UnregistCancel, TYPE_POPUP::loginUnregistCancelDone); }

protected:
    void OnTimeUp() override;
};

/// The account is dormant, because it was not used for a long time. The player can reactivate it.
class PanelLoginSleep : public AccountStatePanel {
    struct Description;

public:
    void OnClick_Cancel() override { ProcCancel(&GSApiImpl::SleepCancel, TYPE_POPUP::loginSleepCancelDone); }

protected:
    void ShowTime() override;  // the last login
};

/// Banned for some time for breaking the rules.
class PanelLoginBan : public AccountStatePanel {
    struct Description;

public:
    PanelLoginBan() { hasCountdown = true; }

protected:
    void OnTimeUp() override { TellAfter(TYPE_POPUP::loginBanCancelDone); }
};

/// Suspended for some time because of suspicious activity.
class PanelLoginSanctionP : public AccountStatePanel {
    struct Description;

public:
    PanelLoginSanctionP() { hasCountdown = true; }

protected:
    void OnTimeUp() override;
};

/// Closed permanently.
class PanelLoginSanctionE : public AccountStatePanel {
    struct Description;
};

/// Notice that closes by itself.
class PanelLoginCancelDone : public BasePanel {
    struct Description;

public:
    void LazyStart() override;
    void ShowSample() override {}

protected:
    virtual void ProcAutoClose() { DestroyWithTween(); }

private:
    engine::Routine CloseLater();
};

/// Asks for confirmation before deleting the account.
class PanelUnregist : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void ShowSample() override {}
    void OnClick_Yes();
    void OnClick_No() { Close(); }
};

/// Confirms that the account was deleted, then changes to the title.
class PanelUnregistDone : public PanelLoginCancelDone {
    struct Description;

protected:
    void ProcAutoClose() override;
};

}  // namespace pimlo

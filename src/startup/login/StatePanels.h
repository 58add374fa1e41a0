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

/// An account that cannot play now: tells why and for how long, and what can be done. The login hears once whether that is over.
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

    /// Asks the server to lift the state; a notice tells of it.
    using Command = void (GSApiImpl::*)(GSApiImpl::Param, GSApiImpl::Success, GSApiImpl::Failure);
    void ProcCancel(Command command, TYPE_POPUP notice);
    void TellAfter(TYPE_POPUP notice);
    void Tell(bool isOver);

    DAccount account;
    engine::Ref<engine::Label> lblDay, lblTime;
    bool hasCountdown = false;

private:
    void OnLifted(const engine::JsonValue&) { TellAfter(doneNotice); }

    engine::Ref<engine::Button> btnClose, btnCancel, btnFaq;
    Answer onConfirm;
    TYPE_POPUP doneNotice = TYPE_POPUP::none;
};

/// About to be deleted, as the player asked for.
class PanelLoginUnregist : public AccountStatePanel {
    struct Description;

public:
    PanelLoginUnregist() { hasCountdown = true; }
    void OnClick_Cancel() override { ProcCancel(&GSApiImpl::UnregistCancel, TYPE_POPUP::loginUnregistCancelDone); }

protected:
    void OnTimeUp() override;
};

/// Nobody has played for a long time.
class PanelLoginSleep : public AccountStatePanel {
    struct Description;

public:
    void OnClick_Cancel() override { ProcCancel(&GSApiImpl::SleepCancel, TYPE_POPUP::loginSleepCancelDone); }

protected:
    void ShowTime() override;  // when that was
};

class PanelLoginBan : public AccountStatePanel {
    struct Description;

public:
    PanelLoginBan() { hasCountdown = true; }

protected:
    void OnTimeUp() override { TellAfter(TYPE_POPUP::loginBanCancelDone); }
};

class PanelLoginSanctionP : public AccountStatePanel {
    struct Description;

public:
    PanelLoginSanctionP() { hasCountdown = true; }

protected:
    void OnTimeUp() override;
};

/// For good.
class PanelLoginSanctionE : public AccountStatePanel {
    struct Description;
};

/// Says that something is done, and goes by itself.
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

/// Asks whether the account shall really go.
class PanelUnregist : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void ShowSample() override {}
    void OnClick_Yes();
    void OnClick_No() { Close(); }
};

/// The account is gone, and the game begins anew.
class PanelUnregistDone : public PanelLoginCancelDone {
    struct Description;

protected:
    void ProcAutoClose() override;
};

}  // namespace pimlo

#pragma once
#include <functional>
#include <string>
#include "ui/BasePanel.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace pimlo {

/// Dialog with a message and a single button. Texts that are not passed to Init() stay as in the template.
class PanelConfirmBase : public BasePanel {
protected:
    struct Description;

public:
    static constexpr const char* KEEP = "NT";  // in place of a text: keeps that of the template

    void Init() { Init(KEEP, KEEP); }
    void InitWithTitle(const std::string& title) { Init(title, KEEP); }
    void InitWithDesc(const std::string& desc) { Init(KEEP, desc); }
    void Init(const std::string& title, const std::string& desc);
    void SetTitle(const std::string& title);
    void SetDesc(const std::string& desc);

    void Close() override;
    void InitPanel() override;
    void ShowSample() override { InitWithDesc("Your pictures stay on this device, and nobody else sees them."); }
    virtual void OnBeforeClosing() {}

protected:
    engine::Ref<engine::Button> btnClose;
    engine::Ref<engine::Label> lbTitle, lbDesc;
};

/// The standard message dialog, `TYPE_POPUP::normalConfirm`.
class PanelNormalConfirm : public PanelConfirmBase {
    struct Description;
};

/// Dialog with a yes/no question. Calls back with the answer, but not when it is closed by the back key.
class PanelConfirm2Base : public BasePanel {
protected:
    struct Description;

public:
    using Answer = std::function<void(bool)>;
    void Init(Answer onConfirm, const std::string& title = "", const std::string& desc = "");

    void Close() override;
    void InitPanel() override;
    virtual void OnBeforeClosing() {}
    void OnClick_Close() { Tell(false); }
    void OnClick_Confirm() { Tell(true); }

protected:
    engine::Ref<engine::Label> lbTitle, lbDesc;
    engine::Ref<engine::Button> btnClose, btnConfirm;

private:
    void Tell(bool yes);
    Answer onConfirm;
};

/// Notice whose whole content is in its template. Needs no Init().
class PanelSimpleNotice : public BasePanel {
protected:
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    void ShowSample() override {}

protected:
    engine::Ref<engine::Button> btnClose;
};

}  // namespace pimlo

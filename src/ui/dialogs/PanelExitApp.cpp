#include "ui/dialogs/PanelExitApp.h"
#include "engine/platform/Application.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"

namespace pimlo {

DESCRIBE(PanelExitApp) {
    Field("btnCancel", &PanelExitApp::btnCancel);
    Field("btnQuit", &PanelExitApp::btnQuit);
}

void PanelExitApp::InitPanel() {
    autoStartTween = false;
    btnCancel->onClick.Set({this, &PanelExitApp::OnClick_No});
    btnQuit->onClick.Set({this, &PanelExitApp::OnClick_Yes});
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelExitApp::OnClick_Yes() { engine::Application::Quit(); }

}  // namespace pimlo

/*
 * Opens the settings panel and initializes its tabs inside the delayed start, before selecting the
 * requested one.
 */
#include "ui/settings/PanelSetting.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "ui/lists/TabView.h"
#include "ui/settings/AccountSetting.h"
#include "ui/settings/GameSetting.h"
#include "ui/settings/SupportSetting.h"

namespace pimlo {

DESCRIBE(PanelSetting) { FIELDS(btnClose, tabView, gameSetting, accountSetting, supportSetting); }

void PanelSetting::InitPanel() {
    autoStartTween = false;
    btnClose->onClick.Set({this, &BasePanel::Close});
    BasePanel::InitPanel();
}

void PanelSetting::Init(TabType tabType) {
    StartTweenDelay([this, tabType] {
        gameSetting->Init();
        if (accountSetting) accountSetting->Init();
        supportSetting->Init();
        // The enum value is the tab's index: Game 0, Account 1, Support 2. The order of the tabs
        // in the template has to match.
        tabView->Click_Tab(int(tabType));
    });
}

}  // namespace pimlo

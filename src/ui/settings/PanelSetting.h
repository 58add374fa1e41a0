#pragma once
#include "ui/BasePanel.h"

namespace engine {
class Button;
}

namespace pimlo {

class AccountSetting;
class GameSetting;
class SupportSetting;
class TabView;

/// The settings: one component for each of its tabs, which does all that this tab can.
class PanelSetting : public BasePanel {
    struct Description;

public:
    enum class TabType { Game, Account, Support };

    void Init(TabType tabType);
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void ShowSample() override { Init(TabType::Game); }

private:
    engine::Ref<engine::Button> btnClose;
    engine::Ref<TabView> tabView;
    engine::Ref<GameSetting> gameSetting;
    engine::Ref<AccountSetting> accountSetting;  // may be none
    engine::Ref<SupportSetting> supportSetting;
};

}  // namespace pimlo

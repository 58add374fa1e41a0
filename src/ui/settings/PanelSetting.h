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

/// The settings. Each tab is handled by a component of its own.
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
    engine::Ref<AccountSetting> accountSetting;  // optional
    engine::Ref<SupportSetting> supportSetting;
};

}  // namespace pimlo

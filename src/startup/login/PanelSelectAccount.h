#pragma once
#include <functional>
#include <vector>
#include "net/records/people/DAccount.h"
#include "ui/BasePanel.h"

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

namespace pimlo {

/// Row for one account.
class ItemAccount : public engine::Component {
    struct Description;

public:
    using OnSelect = std::function<void(const DAccount&)>;
    void Init(const DAccount& account, bool isCurrent, OnSelect onChoice);
    void OnClick_Select() { onSelect(info); }

private:
    void ShowPlatform();

    engine::Ref<engine::Label> lblName, lblCoin, lblCube;
    engine::Ref<engine::TextureWidget> texFace;
    engine::Ref<engine::SceneObject> widPlatformGuest, widPlatformGameCenter, widPlatformGooglePlay, widPlatformFacebook;
    engine::Ref<engine::SceneObject> sprCurrent;
    DAccount info;
    OnSelect onSelect;
};

/// Lets the player choose an account if the platforms on the device belong to several. Cannot be closed without a choice.
class PanelSelectAccount : public BasePanel {
    struct Description;

public:
    PanelSelectAccount() { autoStartTween = false; }
    void Init(std::shared_ptr<DAccount> current, std::vector<DAccount> accounts, ItemAccount::OnSelect onChoice);
    void OnSelect(const DAccount& account);
    void ShowSample() override;

private:
    void AddRow(const DAccount& account, bool isCurrent);

    engine::Ref<engine::SceneObject> widGrid;
    ItemAccount::OnSelect onSelect;
};

}  // namespace pimlo

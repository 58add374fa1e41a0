#pragma once
#include "shop/trophies/PromotionControl.h"
#include "ui/BasePanel.h"
#include "ui/doors/LobbyPromotionsDoor.h"

namespace engine {
class Button;
class JsonValue;
class Label;
class TextureWidget;
}  // namespace engine

namespace pimlo {

struct DReward;

/// Advertises another app. The button opens the app's page in the store; the panel stays open.
class PanelPromotion : public BasePanel {
    struct Description;

public:
    PanelPromotion() { autoStartTween = false; }
    void Init(const PromotionControl::PromotionData& info);
    void Close() override { DestroyWithTween(); }
    void OnClick_Download();
    void ShowSample() override;

private:
    void OnReported(const engine::JsonValue&) { OpenStore(); }
    void OpenStore();

    engine::Ref<engine::Button> btnClose, btnDownload;
    engine::Ref<engine::TextureWidget> sprTexture;
    PromotionControl::PromotionData info;
};

/// Shows the reward for having installed an advertised app.
class PanelPromotionReward : public BasePanel {
    struct Description;

public:
    void Init(const PromotionControl::PromotionData& info, const DReward& reward);
    void Close() override { DestroyWithTween(); }
    void ShowSample() override;

private:
    engine::Ref<engine::Label> lblAmount;
    engine::Ref<engine::TextureWidget> sprTexture;
};

/// Start-up steps of the lobby that open these two panels.
class LobbyPromotions : public LobbyPromotionsDoor {
    struct Description;

public:
    void OpenReward(Action next) override;
    void OpenOffer(Action next) override;
};

}  // namespace pimlo

#pragma once
#include <string>
#include "net/records/goods/DPrice.h"
#include "ui/BasePanel.h"

namespace engine {
class AudioSource;
class Button;
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

struct DProd;

/// Asks for confirmation of a purchase. `onComplete` has to make it; it is called when the panel closes after a tap on the buy button.
class PanelBuyConfirm : public BasePanel {
    struct Description;

public:
    void Init(TYPE_MONEY moneyType, const std::string& title, const std::string& message, int price, Action onComplete);
    void InitCoin(const DProd& prod, Action onComplete);
    void InitKey(TYPE_MONEY moneyType, int price, Action onComplete);

    void Close() override { DestroyWithTween(); }
    void LazyDestroy() override;
    void ShowSample() override { InitKey(TYPE_MONEY::cube, 3, {}); }
    void OnClick_Buy();
    void OnClick_Close() { Close(); }

private:
    engine::Ref<engine::Button> btnClose, btnBuy;
    engine::Ref<engine::Label> lblTitle, lblMessage, lblPrice;
    engine::Ref<engine::Sprite> sprPrice;
    Action onComplete;
    bool isBought = false;
};

/// Thanks for a purchase, and closes by itself.
class PanelBuyComplete : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void LazyStart() override;
    void ShowSample() override {}  // InitPanel() has opened it already
    void ProcAutoClose();

private:
    engine::Routine CloseLater();
    engine::Ref<engine::AudioSource> openSfx;
    engine::Ref<engine::Label> lblMessage;
};

}  // namespace pimlo

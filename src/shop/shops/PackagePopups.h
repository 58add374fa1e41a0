#pragma once
#include <vector>
#include "shop/shops/EventShopParts.h"
#include "ui/dialogs/PanelConfirmBase.h"
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace engine {
class AudioSource;
class Grid;
}  // namespace engine

namespace pimlo {

/// Shows the content of a box.
class PanelRandomBoxPurchaseResult : public PanelRewardConfirmBase {
    struct Description;
};

/// Warns that the player already owns part of a package. If some of it is new, closing this leads on to the purchase.
class PanelOverlapPurchaseConfirm : public PanelConfirmBase {
    struct Description;

public:
    void Init(const DReward& overlapInfo, const DEventProduct& productInfo, bool canBuy);
    void Close() override;
    void OnBeforeClosing() override;
    void ShowSample() override;

private:
    DEventProduct productInfo;
    bool canBuy = false;
};

/// Base of the panels that show the content of a package, as cards side by side.
class PackagePanel : public BasePanel {
protected:
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void ShowSample() override;
    virtual void Init(const DEventProduct& product) = 0;

protected:
    void ShowRewards();

    DEventProduct data;
    engine::Ref<engine::Button> btnClose;
    engine::Ref<engine::Label> lbName;
    engine::Ref<engine::Grid> itemInfoGrid;
    std::vector<engine::Ref<engine::SceneObject>> objCards;  // the frame around each entry of itemInfoList
    std::vector<engine::Ref<ItemInfo>> itemInfoList;
};

/// Shows the content of a package, with a button to buy it.
class PanelPackagePurchaseConfirm : public PackagePanel {
    struct Description;

public:
    void InitPanel() override;
    void Init(const DEventProduct& product) override;

private:
    void OnClick_Buy();
    void OnBought(const engine::JsonValue&);
    void OnError();

    engine::Ref<engine::Button> btnBuy;
    engine::Ref<EventShopPurchaseWay> purchaseWay;
};

/// Shows the content of a package after its purchase, one card after the other.
class PanelPackagePurchaseResult : public PackagePanel {
    struct Description;

public:
    void Init(const DEventProduct& product) override;
    void Close() override;

protected:
    void OnDestroy() override;

private:
    engine::Routine ShowCardEffects();
    void HoldOn(bool isShowing);

    engine::Ref<engine::AudioSource> sfxCardAppear;
    bool isHeld = false, hasTold = false;
};

}  // namespace pimlo

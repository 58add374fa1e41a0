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

/// What was in the box.
class PanelRandomBoxPurchaseResult : public PanelRewardConfirmBase {
    struct Description;
};

/// Some of a package is there already. Whoever still gets something new may go on.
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

/// The cards of a package, side by side.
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
    std::vector<engine::Ref<engine::SceneObject>> objCards;  // around each of the next
    std::vector<engine::Ref<ItemInfo>> itemInfoList;
};

/// Tells what is in a package, and sells it.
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

/// Unpacks it, one thing after the other.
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

#pragma once
#include <vector>
#include "core/GameTypes.h"
#include "ui/dialogs/PanelConfirmBase.h"
#include "ui/doors/PanelKeyDoor.h"

namespace engine {
class Button;
class JsonValue;
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

class LabelStyleBuyable;
struct DPrice;

/// Popup about the keys that one game mode costs: how many there are, the time until the next one, and buttons to refill them for money or
/// to get one for a video ad.
class PanelKeyBase : public PanelKeyDoor {
protected:
    struct Description;

public:
    void InitPanel() override;
    void Init(Action onFinishPurchasingKey) override;
    void Close() override { DestroyWithTween(); }
    void ShowSample() override { Init({}); }
    void OnClick_Buy();
    void OnClick_AD();

protected:
    virtual TYPE_BATTERY GetKeyType() const = 0;
    void Update() override { SetRemainTime(); }
    void SetMode();
    int GetKeyAmount() const;

private:
    int GetMaxKeyAmount() const;
    const DPrice& GetPrice() const;
    void SetKeyPrice();
    void SetRemainTime();
    void RequestToBuyKey();
    void OnBought(const engine::JsonValue&);
    void ReportWatched();
    void OnWatched(const engine::JsonValue&);
    void Finish(int count);

    engine::Ref<engine::Button> btnClose, btnBuy, btnAD;
    engine::Ref<engine::SceneObject> btnInvailidAd;  // replaces btnAD while no ad is available
    engine::Ref<engine::SceneObject> modeZero, modeLessThanMax, modeFull;
    engine::Ref<engine::Label> lblPrice;
    std::vector<engine::Ref<engine::Label>> lblCountList, lblRemainList;
    engine::Ref<engine::Sprite> moneyIcon;
    engine::Ref<LabelStyleBuyable> labelStyleBuyable;
    Action onFinishPurchasingKey;
    int shownSeconds = -1;
};

/// Adventure keys can also be requested from friends. Updates when a key arrives while the popup is open.
class PanelKeyAdventure : public PanelKeyBase {
    struct Description;

public:
    void InitPanel() override;
    void OnClick_Ask();

protected:
    TYPE_BATTERY GetKeyType() const override { return TYPE_BATTERY::normal; }
    void Update() override;

private:
    engine::Ref<engine::Button> btnAsk;
    int batteryCount = -1;
};

class PanelKeyCrazy : public PanelKeyBase {
    struct Description;

protected:
    TYPE_BATTERY GetKeyType() const override { return TYPE_BATTERY::crazy; }
};

class PanelKeyRace : public PanelKeyBase {
    struct Description;

protected:
    TYPE_BATTERY GetKeyType() const override { return TYPE_BATTERY::race; }
};

/// Confirms how many keys were received.
class PanelKeyPurchaseConfirm : public PanelConfirmBase {
    struct Description;

public:
    void Init(TYPE_BATTERY keyType, int keyCount, Action onClose);
    void ShowSample() override { Init(TYPE_BATTERY::crazy, 5, {}); }

private:
    engine::Ref<engine::Sprite> keyIcon;
    engine::Ref<engine::Label> keyCount;
};

}  // namespace pimlo

#pragma once
#include <functional>
#include "core/GameTypes.h"
#include "ui/BasePanel.h"

namespace engine {
class AudioSource;
class JsonValue;
class Label;
class ProgressBar;
class TweenScale;
}  // namespace engine

namespace pimlo {

class Character3DView;
class LabelStyleBuyable;
struct EUIEvent;

/// Offers to revive a dead car: with a revive that the player owns, for money, or for a video ad. Declines by itself after a countdown.
class PanelGameRollbackBuyConfirm : public BasePanel {
    struct Description;

public:
    /// Exactly one of the two is called, once.
    void Init(std::function<void(TYPE_REVIVE)> onRollback, Action onCancel);

    void InitPanel() override;
    void LazyStart() override;
    void Show() override;
    void Close() override;  // declines the offer
    void OnClick_Close() { Close(); }
    void OnClick_Play();
    void OnClick_Watch();
    void ShowSample() override;

protected:
    void Update() override;

private:
    void InitPrice();
    void InitButtons();
    void ListenToShops();
    void OnOpenShopCube(EUIEvent&) { openShopCube = true; }
    void OnCloseShopCube(EUIEvent&) { openShopCube = false; }
    void OnOpenShopCoin(EUIEvent&) { openShopCoin = true; }
    void OnCloseShopCoin(EUIEvent&) { openShopCoin = false; }

    void StartCount();  // always restarts from the beginning
    void StopCount() { StopRoutine(countRoutine); }
    engine::Routine CountDown();

    void OpenNeedCube();
    void RequestReviveByMoney();
    void ProcBuy();
    void ProcBuy_Complete(const engine::JsonValue&);
    void ProcWatch();
    void ProcWatch_Complete(const engine::JsonValue&);
    void Rollback(TYPE_REVIVE kind);

    int BEGIN_COUNT = 10;                                       // seconds
    engine::Ref<engine::SceneObject> widAdValid, widAdInvalid;  // button for the video ad: available, or failed before
    engine::Ref<engine::Label> countLabel;
    engine::Ref<engine::TweenScale> countHop;
    engine::Ref<engine::ProgressBar> countRing;
    engine::Ref<engine::AudioSource> sfxContinue;           // played at each number
    engine::Ref<engine::SceneObject> freeRoot, noFreeRoot;  // shown if the player owns revives, and if not
    engine::Ref<engine::Label> lblFreeCount, lblPrice;
    engine::Ref<LabelStyleBuyable> lblCubePriceStyle;
    engine::Ref<Character3DView> pimloView;

    engine::RoutineHandle countRoutine;
    double countEnd = 0;                  // engine time
    bool purchaseMoneyForRevive = false;  // buy the revive as soon as the shops are closed
    bool openShopCube = false, openShopCoin = false;
    std::function<void(TYPE_REVIVE)> onRollback;
    Action onCancel;
};

}  // namespace pimlo

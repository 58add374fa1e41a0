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

/// Offers to go on after a death: for a revive that the player owns, for money, or for watching a film. It counts down meanwhile.
class PanelGameRollbackBuyConfirm : public BasePanel {
    struct Description;

public:
    /// One of the two is called, once.
    void Init(std::function<void(TYPE_REVIVE)> onRollback, Action onCancel);

    void InitPanel() override;
    void LazyStart() override;
    void Show() override;
    void Close() override;  // gives up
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

    void StartCount();  // always from the beginning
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
    engine::Ref<engine::SceneObject> widAdValid, widAdInvalid;  // the film's button: while there are films, and when the last one failed
    engine::Ref<engine::Label> countLabel;
    engine::Ref<engine::TweenScale> countHop;
    engine::Ref<engine::ProgressBar> countRing;
    engine::Ref<engine::AudioSource> sfxContinue;           // at each number
    engine::Ref<engine::SceneObject> freeRoot, noFreeRoot;  // what the player owns, or the price
    engine::Ref<engine::Label> lblFreeCount, lblPrice;
    engine::Ref<LabelStyleBuyable> lblCubePriceStyle;
    engine::Ref<Character3DView> pimloView;

    engine::RoutineHandle countRoutine;
    double countEnd = 0;                  // engine time
    bool purchaseMoneyForRevive = false;  // buys it as soon as the shops have closed
    bool openShopCube = false, openShopCoin = false;
    std::function<void(TYPE_REVIVE)> onRollback;
    Action onCancel;
};

}  // namespace pimlo

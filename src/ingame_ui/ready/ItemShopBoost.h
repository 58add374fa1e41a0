#pragma once
#include <memory>
#include "engine/scene/Component.h"
#include "ui/lobby/TG.h"

namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

class BoosterBase;
class LabelStyleBuyable;
struct DProdItemBoost;
struct EUIEvent;

/// One of the three boosters that can be taken into a game, from the player's stock or for a price.
class ItemShopBoost : public engine::Component {
    struct Description;

public:
    void Init(BoosterBase& owner, std::shared_ptr<DProdItemBoost> info);
    void Refresh();
    void OnClickSelect();
    void OnClick_Info();

    bool IsLock() const { return !TG::IsLocked(type); }  // TG::IsLocked() returns true for what is unlocked
    bool IsNoFree() const;                               // the player has none in stock
    /// Selects or deselects a booster from the player's stock.
    void FlipFree();

    TYPE_BOOST type = TYPE_BOOST::None;
    std::shared_ptr<DProdItemBoost> info;  // null until the server has answered
    int count = 0;                         // displayed stock, without the selected one
    bool isSelected = false;

protected:
    void Awake() override;

private:
    void OnClickGameReadyBtnBooster(EUIEvent&);

    engine::Ref<engine::Button> btnInfo;
    engine::Ref<engine::Label> lblFreeCount, lblFreeCountSelected, lblCoin;
    engine::Ref<engine::SceneObject> freeRoot, freeRootSelected;
    engine::Ref<engine::Sprite> sprCoinIcon;
    engine::Ref<engine::SceneObject> sprBgNormal, sprBgSelected, sprCheck, widPriceCoin, widPriceFree, widPriceDone, widBoostLock;
    engine::Ref<BoosterBase> owner;
    engine::Ref<LabelStyleBuyable> labelStyleBuyable;
};

}  // namespace pimlo

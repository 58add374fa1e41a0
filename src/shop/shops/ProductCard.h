#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

struct DProdShown;
enum class TYPE_MONEY;

/// Shows a price and the icon of its currency. It is red while the player cannot afford it.
void ShowPrice(engine::Label& label, engine::Sprite& money, TYPE_MONEY type, int price);

/// What the product cards of all shops share: amount, price, picture, and marks such as "popular".
class ProductCard : public engine::Component {
    struct Description;

public:
    void Show(const DProdShown& product, int picture);  // index in sprIcon; beyond the last one: no picture

private:
    engine::Ref<engine::Label> lblName, lblDesc, lblCount, lblPrice;
    engine::Ref<engine::Sprite> sprPrice;  // icon of the currency
    std::vector<engine::Ref<engine::SceneObject>> sprIcon;
    engine::Ref<engine::SceneObject> widSale, widPupular, widBest;
};

/// Opens the refund policy. Only shown to Korean players.
class RefundInfo : public engine::Component {
    struct Description;

public:
    void OnClick();

protected:
    void Awake() override;
};

}  // namespace pimlo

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

/// Red while the player has less.
void ShowPrice(engine::Label& label, engine::Sprite& money, TYPE_MONEY type, int price);

/// What every card on a shop's shelf shows: how many, for how much, a picture and a mark for what others like.
class ProductCard : public engine::Component {
    struct Description;

public:
    void Show(const DProdShown& product, int picture);  // counted from 0; none beyond the last one

private:
    engine::Ref<engine::Label> lblName, lblDesc, lblCount, lblPrice;
    engine::Ref<engine::Sprite> sprPrice;  // the money
    std::vector<engine::Ref<engine::SceneObject>> sprIcon;
    engine::Ref<engine::SceneObject> widSale, widPupular, widBest;
};

/// Korean players may read how they get their money back.
class RefundInfo : public engine::Component {
    struct Description;

public:
    void OnClick();

protected:
    void Awake() override;
};

}  // namespace pimlo

#pragma once
#include "engine/scene/Component.h"
#include "net/records/goods/DReward.h"

namespace engine {
class Label;
class Sprite;
class TextureWidget;
}  // namespace engine

namespace pimlo {

/// Small view of a reward: picture, name and amount, each optional in the template.
class WidReward : public engine::Component {
    struct Description;

public:
    void Init(const DReward& info, bool withAmount = false);

private:
    engine::Ref<engine::Sprite> sprIcon;
    engine::Ref<engine::TextureWidget> texIconCar, texIconPet;
    engine::Ref<engine::Label> lblName, lblCount;
    DReward info;
};

}  // namespace pimlo

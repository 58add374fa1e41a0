/*
 * Fills a reward view from a DReward. The reward type decides whether the plain sprite, the car
 * texture or the pet texture is active, and the matching picture is then loaded.
 */
#include "ui/rewards/WidReward.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"

namespace pimlo {

DESCRIBE(WidReward) { FIELDS(sprIcon, texIconCar, texIconPet, lblName, lblCount); }

void WidReward::Init(const DReward& reward, bool withAmount) {
    info = reward;
    // A bound texIconCar means the template has all three pictures, because sprIcon and texIconPet
    // are then used unchecked. Without it both flags are false, so cars and pets use the plain
    // sprite.
    const bool isCar = texIconCar && info.type == TYPE_REWARD::car, isPet = texIconCar && info.type == TYPE_REWARD::pet;
    if (texIconCar) {
        sprIcon->Owner().SetActive(!isCar && !isPet);
        texIconCar->Owner().SetActive(isCar);
        texIconPet->Owner().SetActive(isPet);
        if (lblCount) lblCount->Owner().SetActive(!isCar && !isPet);
    }
    if (isCar) ResourceAssetService::SetTexture(*texIconCar, info.texture, "image/car");
    if (isPet) ResourceAssetService::SetTexture(*texIconPet, info.texture, "image/pet");
    if (sprIcon && !isCar && !isPet) sprIcon->SetSprite(info.icon);
    // Amount 3 and name "Gem" give "3 Gem" with withAmount, otherwise just "Gem".
    if (lblName) lblName->SetText(withAmount ? std::to_string(info.amount) + " " + info.name : info.name);
    if (lblCount) lblCount->SetText("×" + std::to_string(info.amount));
}

}  // namespace pimlo

#pragma once
#include "hazards/items/ItemBase.h"

namespace pimlo {

class ItemCoin : public ItemBase {
    struct Description;

public:
    bool isBig = false;

protected:
    void ProcTriggerEnter(CarActor& car) override;
};

/// Fruit: points. The small ones look as the player's character likes them.
class ItemScore : public ItemBase {
    struct Description;

public:
    void ReplaceScoreModel(int id);

    bool isBig = false;
    engine::Ref<engine::SceneObject> baseModel;

protected:
    void Start() override;
    void ProcTriggerEnter(CarActor& car) override;
};

/// Energy.
class ItemBattery : public ItemBase {
    struct Description;

public:
    bool isBig = false;

protected:
    void ProcTriggerEnter(CarActor& car) override;
};

/// What only missions ask for.
class PickableItem : public ItemBase {
    struct Description;

protected:
    void ProcTriggerEnter(CarActor& car) override;
};

}  // namespace pimlo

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

/// Fruit that gives points. The model of small ones depends on the player's car.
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

/// Gives energy.
class ItemBattery : public ItemBase {
    struct Description;

public:
    bool isBig = false;

protected:
    void ProcTriggerEnter(CarActor& car) override;
};

/// Object that only counts for missions.
class PickableItem : public ItemBase {
    struct Description;

protected:
    void ProcTriggerEnter(CarActor& car) override;
};

}  // namespace pimlo

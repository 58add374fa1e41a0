#pragma once
#include "core/GameTypes.h"
#include "engine/base/NamedEnum.h"
#include "hazards/items/ItemBase.h"
#include "world/track/ReviveTarget.h"

namespace pimlo {

/// Content of a random box. Map files store it as a number.
NAMED_ENUM(TYPE_RANDOM_ITEM, random, fever, shield, score2x, magnet, giant);

/// Item that has an effect on the car for a while.
class FieldItemBase : public ItemBase {
    struct Description;

public:
    virtual void OnActionGet(CarActor& car) { Take(car, itemType); }

    TYPE_ITEM itemType = TYPE_ITEM::none;

protected:
    void ProcTriggerEnter(CarActor& car) override { OnActionGet(car); }
};

class FieldItemFever : public FieldItemBase {
    struct Description;

public:
    FieldItemFever() { itemType = TYPE_ITEM::fever; }
};

class FieldItemShield : public FieldItemBase {
    struct Description;

public:
    FieldItemShield() { itemType = TYPE_ITEM::shield; }
};

class FieldItemScore2X : public FieldItemBase {
    struct Description;

public:
    FieldItemScore2X() { itemType = TYPE_ITEM::score2x; }
};

class FieldItemMagnet : public FieldItemBase {
    struct Description;

public:
    FieldItemMagnet() { itemType = TYPE_ITEM::magnet; }
};

/// Restored when the car is revived, because some roads cannot be driven without it.
class FieldItemGiant : public FieldItemBase, public IReviveTarget {
    struct Description;

public:
    FieldItemGiant() { itemType = TYPE_ITEM::giant; }
    void OnRevive() override { Return(); }
};

/// Box that turns into another item when it reaches the car.
class FieldItemRandomBox : public FieldItemBase {
    struct Description;

public:
    FieldItemRandomBox() { itemType = TYPE_ITEM::randomBooster; }
    void OnActionGet(CarActor& car) override;

    TYPE_RANDOM_ITEM randomType = TYPE_RANDOM_ITEM::random;

protected:
    void ProcDestroy() override;

private:
    TYPE_ITEM Draw() const;  // none: the box is empty
    void Give(TYPE_ITEM item);

    engine::Ref<CarActor> ctlCar;  // the car that took it
};

}  // namespace pimlo

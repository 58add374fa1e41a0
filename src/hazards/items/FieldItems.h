#pragma once
#include "core/GameTypes.h"
#include "engine/base/NamedEnum.h"
#include "hazards/items/ItemBase.h"

namespace pimlo {

class CarControl;

/// What a random box holds. Map texts name it by number.
NAMED_ENUM(TYPE_RANDOM_ITEM, random, fever, shield, score2x, magnet, giant);

/// An item that does something to the car for a while.
class FieldItemBase : public ItemBase {
    struct Description;

public:
    virtual void OnActionGet(CarActor&) {}

    TYPE_ITEM itemType = TYPE_ITEM::none;
};

class FieldItemFever : public FieldItemBase {
    struct Description;

protected:
    void Awake() override;
};

class FieldItemShield : public FieldItemBase {
    struct Description;

protected:
    void Awake() override;
};

class FieldItemScore2X : public FieldItemBase {
    struct Description;

protected:
    void Awake() override;
};

class FieldItemMagnet : public FieldItemBase {
    struct Description;

protected:
    void Awake() override;
};

class FieldItemGiant : public FieldItemBase {
    struct Description;

protected:
    void Awake() override;
};

/// Becomes another item when it reaches the car.
class FieldItemRandomBox : public FieldItemBase {
    struct Description;

public:
    TYPE_RANDOM_ITEM randomType = TYPE_RANDOM_ITEM::random;

protected:
    void Awake() override;

private:
    engine::Ref<CarControl> ctlCar;  // the car that took it
};

}  // namespace pimlo

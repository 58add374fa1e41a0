#pragma once
#include "engine/base/NamedEnum.h"

namespace pimlo {

/// When something acts on a car inside it: as it enters, or as long as it stays.
NAMED_ENUM(TYPE_TRIGGER, once = 1, stay);

/// What a start sign can start. A sign takes the first component of a target's object that is one.
class IStartTriggerTarget {
public:
    virtual ~IStartTriggerTarget() = default;
    virtual void OnSignTriggerStart() = 0;
};

/// What a toggle sign can switch.
class IToggleTriggerTarget {
public:
    virtual ~IToggleTriggerTarget() = default;
    virtual void OnSignTriggerToggle(bool isOn) = 0;
};

}  // namespace pimlo

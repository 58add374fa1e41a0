#pragma once
#include "engine/base/NamedEnum.h"

namespace pimlo {

/// When a trigger acts on a car: once, as it enters, or as long as it stays inside.
NAMED_ENUM(TYPE_TRIGGER, once = 1, stay);

/// Component that a SignTriggerStart can start. Only the first one on each target object is used.
class IStartTriggerTarget {
public:
    virtual ~IStartTriggerTarget() = default;
    virtual void OnSignTriggerStart() = 0;
};

/// Component that a SignTriggerToggle can switch. Only the first one on each target object is used.
class IToggleTriggerTarget {
public:
    virtual ~IToggleTriggerTarget() = default;
    virtual void OnSignTriggerToggle(bool isOn) = 0;
};

}  // namespace pimlo

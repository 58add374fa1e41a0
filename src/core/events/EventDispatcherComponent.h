#pragma once
#include "core/events/EventDispatcher.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Events of one object's own, beside those of the scene.
class EventDispatcherComponent : public engine::Component, public EventDispatcher {
    struct Description;
};

}  // namespace pimlo

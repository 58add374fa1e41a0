#pragma once
#include "core/events/EventDispatcher.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Dispatcher for events of a single object, separate from those of the scene.
class EventDispatcherComponent : public engine::Component, public EventDispatcher {
    struct Description;
};

}  // namespace pimlo

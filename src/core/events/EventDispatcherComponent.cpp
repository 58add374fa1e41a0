/*
 * Gives the component its engine description, with an empty body.
 */
#include "core/events/EventDispatcherComponent.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(EventDispatcherComponent) {}

}  // namespace pimlo

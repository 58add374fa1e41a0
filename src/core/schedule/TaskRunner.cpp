/*
 * Gives TaskRunner an empty description through the engine's DESCRIBE macro.
 */
#include "core/schedule/TaskRunner.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(TaskRunner) {}

}  // namespace pimlo

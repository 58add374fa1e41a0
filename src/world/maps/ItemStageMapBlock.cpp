/*
 * Registers the map marker with no template fields of its own.
 */
#include "world/maps/ItemStageMapBlock.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ItemStageMapBlock) {}

}  // namespace pimlo

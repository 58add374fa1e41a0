#include "hazards/signs/SignPause.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignPause) {}

}  // namespace pimlo

#include "hazards/signs/SignTeleport.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignTeleport) { Field("exit", &SignTeleport::exit); }

}  // namespace pimlo

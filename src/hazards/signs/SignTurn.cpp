#include "hazards/signs/SignTurn.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignTurn) {
    Field("turn", &SignTurn::turn);
    Field("hasDamage", &SignTurn::hasDamage);
}

}  // namespace pimlo

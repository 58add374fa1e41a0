#include "hazards/signs/SignAttack.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignAttack) { Field("pivot", &SignAttack::pivot); }

DESCRIBE(SignAttack2) {
    Field("isExit", &SignAttack2::isExit);
    Field("exit", &SignAttack2::exit);
}

}  // namespace pimlo

/*
 * Describes which fields of the start, end and check signs a template can fill. Members such as
 * door and isReady are left out of the lists.
 */
#include "hazards/signs/SignGates.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignStart) {
    Field("holder", &SignStart::holder);
    Field("otherPosList", &SignStart::otherPosList);
}

DESCRIBE(SignEnd) {
    Field("holder", &SignEnd::holder);
    Field("slotCamPos", &SignEnd::slotCamPos);
}

DESCRIBE(SignCheck) {
    Field("aniOn", &SignCheck::aniOn);
    Field("aniOff", &SignCheck::aniOff);
    Field("isLeft", &SignCheck::isLeft);
}

void SignEnd::PlayAni_Wait() {}
void SignCheck::Toggle(bool) {}

}  // namespace pimlo

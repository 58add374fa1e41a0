#include "hazards/signs/SignTriggers.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignTriggerStart) {
    Field("triggerType", &SignTriggerStart::triggerType);
    Field("duration", &SignTriggerStart::duration);
    Field("targetList", &SignTriggerStart::targetList);
}

DESCRIBE(SignTriggerToggle) {
    Field("isOn", &SignTriggerToggle::isOn);
    Field("onState", &SignTriggerToggle::onState);
    Field("offState", &SignTriggerToggle::offState);
    Field("targetList", &SignTriggerToggle::targetList);
}

void SignTriggerStart::InitTriggerTargets() {}
void SignTriggerToggle::InitTriggerTargets() {}

}  // namespace pimlo

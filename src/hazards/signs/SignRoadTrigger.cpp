#include "hazards/signs/SignRoadTrigger.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignRoadTrigger) {
    Field("road", &SignRoadTrigger::road);
    Field("direction", &SignRoadTrigger::direction);
    Field("hitCountMax", &SignRoadTrigger::hitCountMax);
    Field("delay", &SignRoadTrigger::delay);
    Field("duration", &SignRoadTrigger::duration);
    Field("fallDist", &SignRoadTrigger::fallDist);
}

}  // namespace pimlo

#include "world/timing/ParticleTimer.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(ParticleTimer) {
    Field("autoStart", &ParticleTimer::autoStart);
    Field("startDelay", &ParticleTimer::startDelay);
    Field("duration", &ParticleTimer::duration);
    Field("endDelay", &ParticleTimer::endDelay);
    Field("effect", &ParticleTimer::effect);
}

void ParticleTimer::LazyStart() {}

}  // namespace pimlo

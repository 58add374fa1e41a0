#include "results/acts/ResultTally.h"
#include <algorithm>
#include <utility>
#include "engine/audio/AudioSource.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "ui/widgets/NumberPlusActor.h"

namespace pimlo {

using engine::world;

DESCRIBE(ResultTally) { FIELDS(number, notes); }

void ResultTally::Update() {
    constexpr double beat = 60 / 138. / 4;  // seconds of a sixteenth note, at the music's 138 beats per minute
    const double now = number->GetCurNumber();
    if (std::exchange(last, now) >= now || world.time < beatAt) return;
    beatAt = world.time + beat;
    notes[next]->Play();
    next = std::min(next + 1, notes.size() - 1);
}

}  // namespace pimlo

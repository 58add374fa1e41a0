#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

class NumberPlusActor;

/// Lets a number be heard while it counts: one note with each beat, each higher than the last.
class ResultTally : public engine::Component {
    struct Description;

protected:
    void Update() override;

private:
    engine::Ref<NumberPlusActor> number;
    std::vector<engine::Ref<engine::AudioSource>> notes;
    std::size_t next = 0;
    double last = 0;    // the number
    double beatAt = 0;  // engine time of the next note
};

}  // namespace pimlo

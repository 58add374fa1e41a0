#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

class NumberPlusActor;

/// Plays notes in time with the music while a number counts up, each higher than the last one.
class ResultTally : public engine::Component {
    struct Description;

protected:
    void Update() override;

private:
    engine::Ref<NumberPlusActor> number;
    std::vector<engine::Ref<engine::AudioSource>> notes;
    std::size_t next = 0;
    double last = 0;    // number in the last frame
    double beatAt = 0;  // engine time from which the next note can be played
};

}  // namespace pimlo

#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

/// Plays the music of a result panel through the sound manager: first a jingle, then an optional loop.
class GameResultBgmPlayer : public engine::Component {
    struct Description;

public:
    void Play();

private:
    engine::Ref<engine::AudioSource> bgm, bgmLoop;
};

}  // namespace pimlo

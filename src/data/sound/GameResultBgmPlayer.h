#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

/// Hands the music of a result panel over to the sound manager: a jingle, and what goes on after it.
class GameResultBgmPlayer : public engine::Component {
    struct Description;

public:
    void Play();

private:
    engine::Ref<engine::AudioSource> bgm, bgmLoop;
};

}  // namespace pimlo

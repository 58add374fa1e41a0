#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

/// Plays the songs of a panel one after another, independently of the sound manager.
class PanelBgmPlayer : public engine::Component {
    struct Description;

public:
    void Play();

protected:
    void Update() override;

private:
    void PlayCurrent();

    std::vector<engine::Ref<engine::AudioSource>> bgmList;
    float endRate = .8f;     // share of a song after which the next one starts, 0..1
    float volumeSource = 1;  // volume of the current song without the music setting
    std::size_t curBgmIndex = 0;
    bool isPlaying = false;
};

}  // namespace pimlo

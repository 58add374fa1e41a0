#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

/// Plays a panel's own songs one after another, beside the scene's music.
class PanelBgmPlayer : public engine::Component {
    struct Description;

public:
    void Play();

protected:
    void Update() override;

private:
    void PlayCurrent();

    std::vector<engine::Ref<engine::AudioSource>> bgmList;
    float endRate = .8f;  // how much of a song has gone when the next one joins it
    float volumeSource = 1;
    std::size_t curBgmIndex = 0;
    bool isPlaying = false;
};

}  // namespace pimlo

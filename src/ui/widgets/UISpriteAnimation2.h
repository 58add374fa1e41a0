#pragma once
#include <string>
#include <vector>
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}

namespace pimlo {

/// Frame animation made of sprites.
class UISpriteAnimation2 : public engine::Component {
    struct Description;

public:
    void Play() { isPlaying = true; }
    void Stop() { isPlaying = false; }
    void Pause() { Stop(); }
    void Resume() { Play(); }
    void Reset();  // restarts from the first frame
    bool IsReady() const { return ready; }
    bool IsPlaying() const { return isPlaying; }

    engine::Event<> onComplete;  // called at the end of every loop

protected:
    void Awake() override;
    void Update() override;

private:
    void ShowFrame();

    engine::Ref<engine::Sprite> sprTarget;
    int fps = 30;
    bool useLoop = true;
    bool useSnap = true;  // resizes the sprite to the picture of each frame
    bool playOnAwake = true;
    std::vector<std::string> frames;

    bool ready = false, isPlaying = false;
    float frameTime = 0, deltaTime = 0;
    std::size_t idx = 0;
};

}  // namespace pimlo

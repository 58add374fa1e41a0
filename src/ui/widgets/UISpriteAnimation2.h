#pragma once
#include <string>
#include <vector>
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}

namespace pimlo {

/// Shows one sprite after another.
class UISpriteAnimation2 : public engine::Component {
    struct Description;

public:
    void Play() { isPlaying = true; }
    void Stop() { isPlaying = false; }
    void Pause() { Stop(); }
    void Resume() { Play(); }
    void Reset();  // and plays from the first frame
    bool IsReady() const { return ready; }
    bool IsPlaying() const { return isPlaying; }

    engine::Event<> onComplete;  // at the end of every round

protected:
    void Awake() override;
    void Update() override;

private:
    void ShowFrame();

    engine::Ref<engine::Sprite> sprTarget;
    int fps = 30;
    bool useLoop = true;
    bool useSnap = true;  // each frame as large as its picture
    bool playOnAwake = true;
    std::vector<std::string> frames;

    bool ready = false, isPlaying = false;
    float frameTime = 0, deltaTime = 0;
    std::size_t idx = 0;
};

}  // namespace pimlo

/*
 * Steps a sprite through a list of frames at a fixed rate. Awake() turns fps into a frame time,
 * Reset() returns to the first frame and starts playing, and Update() collects elapsed time and
 * spends it on frames.
 */
#include "ui/common/UISpriteAnimation2.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Sprite.h"

namespace pimlo {

DESCRIBE(UISpriteAnimation2) {
    Field("sprTarget", &UISpriteAnimation2::sprTarget);
    Field("fps", &UISpriteAnimation2::fps);
    Field("useLoop", &UISpriteAnimation2::useLoop);
    Field("useSnap", &UISpriteAnimation2::useSnap);
    Field("playOnAwake", &UISpriteAnimation2::playOnAwake);
    Field("frames", &UISpriteAnimation2::frames);
    Field("onComplete", &UISpriteAnimation2::onComplete);
    Operation("Play", &UISpriteAnimation2::Play);
    Operation("Stop", &UISpriteAnimation2::Stop);
    Operation("Reset", &UISpriteAnimation2::Reset);
}

void UISpriteAnimation2::Awake() {
    frameTime = fps > 0 ? 1.f / float(fps) : 0;
    if (playOnAwake) Reset();
    ready = true;
}

void UISpriteAnimation2::Reset() {
    idx = 0;
    deltaTime = 0;
    if (sprTarget && !frames.empty()) ShowFrame();
    isPlaying = true;
}

void UISpriteAnimation2::ShowFrame() {
    sprTarget->SetSprite(frames[idx]);
    if (useSnap) sprTarget->MakePixelPerfect();
}

void UISpriteAnimation2::Update() {
    // With fewer than two frames nothing advances, so onComplete is not called either.
    if (!isPlaying || !sprTarget || frameTime <= 0 || frames.size() < 2) return;
    deltaTime += engine::world.deltaTime;
    // Catches up after a slow frame: at 10 fps, 0.25 seconds advance two frames and leave 0.05 for
    // the next update.
    while (deltaTime > frameTime) {
        deltaTime -= frameTime;
        if (++idx == frames.size()) {
            idx = 0;
            // Set before onComplete(), so that a handler can restart the animation with Reset().
            isPlaying = useLoop;
            onComplete();
        }
        // Without a loop the last frame stays visible, although idx is already 0.
        if (!isPlaying) return;
        ShowFrame();
    }
}

}  // namespace pimlo

/*
 * Update collects the time passed and moves `idx` on once per `frameTime`, which Awake derives
 * from `fps`. Reset starts over, while Play and Stop only switch `isPlaying`.
 */
#include "ui/widgets/UISpriteAnimation2.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Sprite.h"

namespace pimlo {

DESCRIBE(UISpriteAnimation2) {
    FIELDS(sprTarget, fps, useLoop, useSnap, playOnAwake, frames, onComplete);
    OPERATIONS(Play, Stop, Reset);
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
    // A `frameTime` of 0 would keep the loop below from ending.
    if (!isPlaying || !sprTarget || frameTime <= 0 || frames.size() < 2) return;
    deltaTime += engine::world.deltaTime;
    while (deltaTime > frameTime) {
        deltaTime -= frameTime;
        if (++idx == frames.size()) {
            idx = 0;
            // Set before the callback, so that a Play or Stop made there still counts. Without a
            // loop the last picture stays.
            isPlaying = useLoop;
            onComplete();
        }
        if (!isPlaying) return;
        ShowFrame();
    }
}

}  // namespace pimlo

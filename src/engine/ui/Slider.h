#pragma once
#include "engine/ui/ProgressBar.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

/// A progress bar that can be set with a finger.
class Slider : public ProgressBar, public TouchReceiver {
    struct Description;

public:
    void OnPress(bool down) override;
    void OnDrag(Vec2 pixels) override;
    bool KeepsDrags() const override { return true; }

protected:
    void Start() override;
    float Allowed(float wanted) const override;

private:
    void FollowFinger();
    int steps = 0;  // number of positions, both ends included; 0 = any value
};

}  // namespace engine

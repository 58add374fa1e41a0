/*
 * Three concrete tweens, for position, scale and opacity, which differ in the values they hold and
 * in Apply(). UiTween does the timing, direction and looping, and passes Apply() the eased factor.
 */
#pragma once
#include "engine/math/Math.h"
#include "engine/ui/tween/UiTween.h"

namespace engine {

class TweenPosition : public UiTween {
    struct Description;

public:
    Vec3 from{0}, to{0};
    bool inWorld = false;

protected:
    void Apply(float eased) override;
};

class TweenScale : public UiTween {
    struct Description;

public:
    Vec3 from{1}, to{1};

protected:
    void Apply(float eased) override;
};

/// Fades the object's widget or, without one, its panel.
class TweenAlpha : public UiTween {
    struct Description;

public:
    float from = 1, to = 1;

protected:
    void Apply(float eased) override;
};

}  // namespace engine

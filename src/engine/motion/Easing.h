#pragma once
#include "engine/base/NamedEnum.h"

namespace engine {

/// How a value changes from its start to its end. Saved data contains the numbers of these members, so their order must not change: ten
/// families, each as in, out and in-out. Any other number counts as linear.
// clang-format off
NAMED_ENUM(Ease,
    linear,
    sineIn, sineOut, sineInOut,
    quadIn, quadOut, quadInOut,
    cubicIn, cubicOut, cubicInOut,
    quartIn, quartOut, quartInOut,
    quintIn, quintOut, quintInOut,
    expoIn, expoOut, expoInOut,
    circIn, circOut, circInOut,
    elasticIn, elasticOut, elasticInOut,
    backIn, backOut, backInOut,
    bounceIn, bounceOut, bounceInOut)
// clang-format on

/// The progress after `elapsed` of `duration` seconds: 0 at the start, 1 at the end. Back and elastic overshoot in between. Outside the
/// duration, linear goes on, and the others keep their value.
/// `strength` is the overshoot of back (default 1.70158) or the amplitude of elastic (default 1), `period` that of elastic as a part of the
/// duration. 0 = default.
float Eased(Ease ease, float elapsed, float duration, float strength = 0, float period = 0);

}  // namespace engine

#pragma once
#include "engine/base/NamedEnum.h"

namespace engine {

/// How a value travels from its start to its end. The ten families stand in the order in which saved numbers name them: each as in, out,
/// in-out. Any other number counts as linear.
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

/// The share of the way covered after `elapsed` of `duration` seconds: 0 at the start, 1 at the end. Back and elastic overshoot and return.
/// Linear goes on beyond both ends; the others hold them.
/// `strength` is the overshoot of back (usually 1.70158) or the swing of elastic (1), `period` that of elastic as a part of the duration; 0
/// takes the usual.
float Eased(Ease ease, float elapsed, float duration, float strength = 0, float period = 0);

}  // namespace engine

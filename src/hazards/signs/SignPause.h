#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

/// A tap stops the car, the next one lets it go on.
class SignPause : public SignBase {
    struct Description;

    engine::Vec3 sizeOrig{0};  // of its trigger, which is larger while the car stands
};

}  // namespace pimlo

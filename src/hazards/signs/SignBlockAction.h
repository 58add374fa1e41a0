#pragma once
#include <string>
#include <vector>
#include "hazards/signs/SignBase.h"

namespace pimlo {

/// While the car is inside, taps do nothing.
class SignBlockAction : public SignBase {
    struct Description;

public:
    void Init(const std::vector<std::string>& config);  // the sign list of its map record

    engine::Vec3 colliderPos{0}, colliderSize{1};
};

/// Acts on nothing.
class SignDummyBlock : public SignBase {
    struct Description;
};

}  // namespace pimlo

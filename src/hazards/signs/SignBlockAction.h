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

    bool GetCheckDirection() override { return false; }
    void OnSignAction(CarActor& car) override;
    void OnSignActionEnd(CarActor& car) override;

    engine::Vec3 colliderPos{0}, colliderSize{1};

protected:
    void Awake() override;
    void Start() override;
};

/// Acts on nothing.
class SignDummyBlock : public SignBase {
    struct Description;

public:
    bool GetCheckDirection() override { return false; }
    void OnSignAction(CarActor&) override {}

protected:
    void Awake() override;
};

}  // namespace pimlo

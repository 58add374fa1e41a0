#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

class InfoReader;

/// While the car is inside, taps do nothing.
class SignBlockAction : public SignBase {
    struct Description;

public:
    SignBlockAction() : SignBase(Acts::onEntryAndExit) {}
    void Init(InfoReader& config);  // the sign list of its map record

    bool GetCheckDirection() override { return false; }
    void OnSignAction(CarActor& car) override;
    void OnSignActionEnd(CarActor& car) override;

    engine::Vec3 colliderPos{0}, colliderSize{1};

protected:
    void Start() override;
};

/// Acts on nothing.
class SignDummyBlock : public SignBase {
    struct Description;

public:
    SignDummyBlock() : SignBase(Acts::onEntry) {}
    bool GetCheckDirection() override { return false; }
    void OnSignAction(CarActor&) override {}
};

}  // namespace pimlo

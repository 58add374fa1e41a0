#pragma once
#include "hazards/signs/SignBase.h"

namespace pimlo {

class InfoReader;

/// Disables taps while the car is inside.
class SignBlockAction : public SignBase {
    struct Description;

public:
    SignBlockAction() : SignBase(Acts::onEntryAndExit) {}
    void Init(InfoReader& config);  // reads the sign's fields of a map record

    bool GetCheckDirection() override { return false; }
    void OnSignAction(CarActor& car) override;
    void OnSignActionEnd(CarActor& car) override;

    engine::Vec3 colliderPos{0}, colliderSize{1};

protected:
    void Start() override;
};

/// Sign without any effect.
class SignDummyBlock : public SignBase {
    struct Description;

public:
    SignDummyBlock() : SignBase(Acts::onEntry) {}
    bool GetCheckDirection() override { return false; }
    void OnSignAction(CarActor&) override {}
};

}  // namespace pimlo

#pragma once
#include <vector>
#include "hazards/signs/SignBase.h"

namespace pimlo {

class GameModeBase;
class PimloDoor;

/// The gate where a race begins. Once the car is on its way, the end gate takes its place.
class SignStart : public SignBase {
    struct Description;

public:
    SignStart() : SignBase(Acts::onEntryAndExit) {}
    void OnSignAction(CarActor& car) override;
    void OnSignActionEnd(CarActor& car) override;

    engine::Ref<engine::SceneObject> holder;                     // where the door stands
    std::vector<engine::Ref<engine::SceneObject>> otherPosList;  // where the other racers start
    engine::Ref<PimloDoor> door;
    engine::Ref<GameModeBase> ctlGame;
    bool isReady = false;  // the car is on its way

protected:
    void Start() override;
    void Update() override;
};

/// The gate where a race ends.
class SignEnd : public SignBase {
    struct Description;

public:
    SignEnd() : SignBase(Acts::onEntryAndExit) {}
    void PlayAni_Wait();
    void OnSignAction(CarActor& car) override;
    void OnSignActionEnd(CarActor& car) override;

    engine::Ref<engine::SceneObject> holder;      // where the door stands
    engine::Ref<engine::SceneObject> slotCamPos;  // from where the camera watches the end
    engine::Ref<PimloDoor> door;

protected:
    void Awake() override;
};

/// A place to come back to.
class SignCheck : public SignBase {
    struct Description;

public:
    SignCheck() : SignBase(Acts::onEntry) {}
    void Toggle(bool on);
    void OnSignAction(CarActor& car) override;

    engine::Ref<engine::SceneObject> aniOn, aniOff;
    bool isLeft = false;
};

}  // namespace pimlo

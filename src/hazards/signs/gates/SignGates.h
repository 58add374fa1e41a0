#pragma once
#include <vector>
#include "hazards/signs/SignBase.h"

namespace pimlo {

class GameModeBase;
class PimloDoor;

/// Start gate of a race. The end gate replaces it once the car has driven away.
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
    bool isReady = false;  // the car has driven away

protected:
    void Start() override;
    void Update() override;
};

/// End gate of a race.
class SignEnd : public SignBase {
    struct Description;

public:
    SignEnd() : SignBase(Acts::onEntryAndExit) {}
    void PlayAni_Wait();
    void OnSignAction(CarActor& car) override;
    void OnSignActionEnd(CarActor& car) override;

    engine::Ref<engine::SceneObject> holder;      // where the door stands
    engine::Ref<engine::SceneObject> slotCamPos;  // camera position for the end of the race
    engine::Ref<PimloDoor> door;

protected:
    void Awake() override;
};

/// Checkpoint. A revived car continues at the last one it has passed.
class SignCheck : public SignBase {
    struct Description;

public:
    SignCheck() : SignBase(Acts::onEntry) {}
    void Toggle(bool on);  // on: a revived car continues here
    void OnSignAction(CarActor& car) override;

    engine::Ref<engine::SceneObject> aniOn, aniOff;
    bool isLeft = false;
};

}  // namespace pimlo

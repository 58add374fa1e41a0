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
    engine::Ref<engine::SceneObject> holder;                     // where the door stands
    std::vector<engine::Ref<engine::SceneObject>> otherPosList;  // where the other racers start
    engine::Ref<PimloDoor> door;
    engine::Ref<GameModeBase> ctlGame;
    bool isReady = false;
};

/// The gate where a race ends.
class SignEnd : public SignBase {
    struct Description;

public:
    void PlayAni_Wait();

    engine::Ref<engine::SceneObject> holder;      // where the door stands
    engine::Ref<engine::SceneObject> slotCamPos;  // from where the camera watches the end
    engine::Ref<PimloDoor> door;
};

/// A place to come back to.
class SignCheck : public SignBase {
    struct Description;

public:
    void Toggle(bool on);

    engine::Ref<engine::SceneObject> aniOn, aniOff;
    bool isLeft = false;
};

}  // namespace pimlo

#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// The door of a gate. Until the race begins, its own animation carries the car and the pet.
class PimloDoor : public engine::Component {
    struct Description;

public:
    /// The pet may be none.
    void SyncPosition(engine::SceneObject& car, engine::SceneObject* pet) const;
    bool IsSync() const { return syncStarted; }  // the two come out: they can be seen now

    engine::Ref<engine::SceneObject> car, pet;  // their places in the animation
    bool syncStarted = false;
};

}  // namespace pimlo

#pragma once
#include <memory>
#include "engine/base/Object.h"

namespace engine {
class SceneObject;
class Sequence;
}  // namespace engine

namespace pimlo {

/// Scales a car to giant size and back on the game clock, with a slight overshoot.
class GiantSwing : public engine::Object {
public:
    explicit GiantSwing(engine::SceneObject& car);
    ~GiantSwing();
    void Grow();
    void Shrink(bool immediately = false);

private:
    using Swing = std::shared_ptr<engine::Sequence>;
    void Play(const Swing& swing, float from);
    void Stop();

    engine::Ref<engine::SceneObject> car;
    Swing seq;                    // the one that is playing, or null
    Swing seqGiant, seqRollback;  // created once and reused
};

}  // namespace pimlo

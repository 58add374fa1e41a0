#pragma once
#include <memory>
#include "engine/base/Object.h"

namespace engine {
class SceneObject;
class Sequence;
}  // namespace engine

namespace pimlo {

/// Makes a car grow and shrink: a little too far first, then to its size. On the game clock.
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
    Swing seq;                    // the one that plays
    Swing seqGiant, seqRollback;  // played again and again
};

}  // namespace pimlo

/*
 * Animates the scale of one car with two prebuilt sequences that share one slot, seq, for
 * whichever is playing. Growing and shrinking both stop the running sequence before they touch the
 * scale, so the two do not compete for it.
 */
#include "modes/car/looks/GiantSwing.h"
#include "core/time/CTSTween.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/SceneObject.h"

namespace pimlo {

using engine::Ease;
using engine::Tween;
using engine::Vec3;

constexpr float GIANT_SIZE = 1.5f;

static std::shared_ptr<engine::Sequence> CreateSwing(engine::SceneObject& car, float overshoot, float size) {
    auto swing = std::make_shared<engine::Sequence>();
    // Reaches overshoot after 0.4 s and settles at size 0.1 s later: growing goes 1, 1.6, 1.5 and
    // shrinking 1.5, 0.85, 1.
    swing->Insert(0, Tween::Scale(car, Vec3(overshoot), 0.4f, Ease::sineOut));
    swing->Insert(0.4f, Tween::Scale(car, Vec3(size), 0.1f, Ease::sineIn));
    return swing;
}

GiantSwing::GiantSwing(engine::SceneObject& car)
    : car(&car), seqGiant(CreateSwing(car, 1.6f, GIANT_SIZE)), seqRollback(CreateSwing(car, 0.85f, 1)) {}
GiantSwing::~GiantSwing() = default;

void GiantSwing::Play(const Swing& swing, float from) {
    Stop();
    // Forces the start scale, because the previous sequence may have been cut off halfway.
    car->SetLocalScale(Vec3(from));
    seq = swing;
    CTSTween::Add(swing, [this](engine::Sequence&) { seq = nullptr; });
}

void GiantSwing::Stop() {
    if (seq) CTSTween::Stop(*seq);
    seq = nullptr;
}

void GiantSwing::Grow() { Play(seqGiant, 1); }

void GiantSwing::Shrink(bool immediately) {
    if (!immediately) return Play(seqRollback, GIANT_SIZE);
    Stop();
    car->SetLocalScale(Vec3(1));
}

}  // namespace pimlo

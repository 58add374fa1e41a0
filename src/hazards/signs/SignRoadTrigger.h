#pragma once
#include <memory>
#include "engine/base/NamedEnum.h"
#include "hazards/signs/SignBase.h"
#include "world/track/ReviveTarget.h"

namespace engine {
class Sequence;
}

namespace pimlo {

/// Headings that a car may have to trigger the sign: any, the sign's own, or the sign's own and its opposite.
NAMED_ENUM(TYPE_CHECK_DIRECTION, none, dir4, axis);

/// Makes a piece of road fall after the car has passed it. The road is restored when the car is revived.
class SignRoadTrigger : public SignBase, public IReviveTarget {
    struct Description;

public:
    SignRoadTrigger() : SignBase(Acts::onEntry) {}
    bool GetCheckDirection() override { return direction != TYPE_CHECK_DIRECTION::none; }
    bool IsCorrectDirection(int heading) override;
    void OnSignAction(CarActor& car) override;
    void OnRevive() override;

    engine::Ref<engine::SceneObject> road;
    TYPE_CHECK_DIRECTION direction = TYPE_CHECK_DIRECTION::none;
    int hitCountMax = 1;                  // passes until the road falls
    float delay = 0.3f, duration = 0.2f;  // seconds until the fall begins, and of the fall
    float fallDist = 3;                   // blocks
    int hitCount = 0;

private:
    void Fall();

    std::shared_ptr<engine::Sequence> fall;  // null while the road is in place
    engine::Vec3 home{0}, size{1};           // local position and scale of the road before the fall
};

}  // namespace pimlo

#pragma once
#include <memory>
#include "engine/base/NamedEnum.h"
#include "hazards/signs/SignBase.h"
#include "world/track/ReviveTarget.h"

namespace engine {
class Sequence;
}

namespace pimlo {

/// From which side a car may come: any, the sign's own heading, or that and its opposite.
NAMED_ENUM(TYPE_CHECK_DIRECTION, none, dir4, axis);

/// A piece of road that falls once the car has passed it. It is back for who has died and comes again.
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
    int hitCountMax = 1;
    float delay = 0.3f, duration = 0.2f;  // seconds
    float fallDist = 3;                   // blocks
    int hitCount = 0;

private:
    void Fall();

    std::shared_ptr<engine::Sequence> fall;  // none: the road is there
    engine::Vec3 home{0}, size{1};           // of the road before that
};

}  // namespace pimlo

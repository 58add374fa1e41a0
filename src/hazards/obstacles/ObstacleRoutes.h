#pragma once
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

class CTSAnimation;

// Map data about the routes of obstacles. These components only hold it; the classes in obstacles/moving and bosses use it.

NAMED_ENUM(TYPE_PATH, Linear, CatmullRom);
NAMED_ENUM(TYPE_LOOP, Restart, Yoyo, Incremental);

/// Points of an obstacle's route.
class WaypointPath : public engine::Component {
    struct Description;

public:
    bool isRelative = true, isClosed = false;  // no effect; maps contain them
    TYPE_PATH pathType = TYPE_PATH::CatmullRom;
    int loopCount = 1;  // 0 or less: endless
    TYPE_LOOP loopType = TYPE_LOOP::Yoyo;
    float duration = 0;  // seconds for one run
    std::vector<engine::Vec3> points{engine::Vec3(0), engine::Vec3(0)};
};

/// How an obstacle chases the car: it can become faster after bad turns, and slower near the car.
class ObstacleMovingFollow : public engine::Component {
    struct Description;

public:
    engine::Ref<CTSAnimation> anim;
    bool useBerserk = true;
    int actionFailCount = 3;  // bad turns until it may go berserk
    float berserkProb = 0.65f, berserkTimeScale = 2, berserkDuration = 1;
    bool useLazy = true;
    float lazyDistance = 1.4f;  // blocks
    float lazyProb = 0.65f, lazyTimeScale = 0.5f, lazyDuration = 1;
    float lazyDelay = 3;  // seconds until it tries again after lazyProb has failed
};

/// Places on which a boss throws things.
class ObstacleSpawnTargets : public engine::Component {
    struct Description;

public:
    std::vector<engine::Ref<engine::SceneObject>> targets;
};

}  // namespace pimlo

#pragma once
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

class CTSAnimation;

// What the map says about the ways of its obstacles. These only hold it.

NAMED_ENUM(TYPE_PATH, Linear, CatmullRom);
NAMED_ENUM(TYPE_LOOP, Restart, Yoyo, Incremental);

/// Points that an obstacle goes through.
class WaypointPath : public engine::Component {
    struct Description;

public:
    bool isRelative = true;  // to where the obstacle stands
    bool isClosed = false;
    TYPE_PATH pathType = TYPE_PATH::CatmullRom;
    int loopCount = 1;  // 0 or less: for ever
    TYPE_LOOP loopType = TYPE_LOOP::Yoyo;
    float duration = 0;  // seconds for one run
    std::vector<engine::Vec3> points{engine::Vec3(0), engine::Vec3(0)};
};

/// How an obstacle chases the car: faster after bad turns, slower once it is near.
class ObstacleMovingFollow : public engine::Component {
    struct Description;

public:
    engine::Ref<CTSAnimation> anim;
    bool useBerserk = true;
    int actionFailCount = 3;  // bad turns for one chance
    float berserkProb = 0.65f, berserkTimeScale = 2, berserkDuration = 1;
    bool useLazy = true;
    float lazyDistance = 1.4f;  // blocks
    float lazyProb = 0.65f, lazyTimeScale = 0.5f, lazyDuration = 1;
    float lazyDelay = 3;  // seconds until the next chance
};

/// The places at which a boss throws things.
class ObstacleSpawnTargets : public engine::Component {
    struct Description;

public:
    std::vector<engine::Ref<engine::SceneObject>> targets;
};

}  // namespace pimlo

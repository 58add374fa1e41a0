#pragma once
#include <array>
#include <optional>
#include <unordered_map>
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/base/Object.h"
#include "engine/math/Math.h"

namespace pimlo {

class CarActor;
class Obstacle;
class SignBase;
class SignTriggerToggle;

/// Plays as a person would: looks at signs, holes and obstacles in front of the car, and taps on the screen. Knows nothing about stages.
class AutoPlayer {
    using Vec3 = engine::Vec3;

public:
    void Play();  // call before every frame

    enum class Skill { none, turn, jump, secondJump, stop, stomp, fly, rocket };
    Skill missing = Skill::none;  // this player cannot do it
    bool takesShortCuts = true;

    /// careful: taps in the middle of each sign and jumps for coins. middling: does so every other time. reckless: taps signs long before
    /// their middle and ignores coins in the air.
    NAMED_ENUM_IN_CLASS(Habit, careful, middling, reckless)
    Habit habit = Habit::careful;

private:
    /// Something on the road, with the distances from the car to its near and far edge, in blocks.
    struct Ahead {
        enum Kind { hole, low, high, beast } kind;
        float near, far;
    };
    bool WantsTap(const CarActor& car);
    bool WantsSign(const CarActor& car, SignBase& sign) const;
    float Patience(Skill asked) const;
    bool LeadsOn() const;
    bool LeadsNowhere(const SignBase& sign) const;
    bool WantsJump(const CarActor& car);
    bool WantsSecondJump(const CarActor& car);
    bool ComesDownOnRoad(const CarActor& car, float rise) const;
    bool IsRoad(float ahead, float depth) const;  // `depth` blocks at most below its eyes
    std::optional<Ahead> FindHole() const;
    std::optional<Ahead> FindObstacle() const;
    std::optional<Ahead> Look(const Obstacle& obstacle) const;
    std::optional<Ahead> FindLever() const;
    std::optional<Ahead> FindBow() const;  // an arc of coins over the road, worth a jump
    /// Whether no moving obstacle would hit the car if it drove on now. After a stop the car has its full speed at once.
    bool IsClear() const;
    void Watch();  // updates what it knows about obstacles

    struct Seen {
        Vec3 In(float seconds) const;
        engine::Ref<const Obstacle> thing;
        Vec3 position{0}, speed{0};
        std::array<std::optional<Vec3>, 2> turns;  // where it has reversed the last two times
    };
    std::unordered_map<engine::Id, Seen> seen;  // moving things, by the obstacle's id
    std::vector<engine::Ref<const Obstacle>> obstacles;
    std::vector<engine::Ref<const SignTriggerToggle>> levers;
    double lastLook = -1;          // engine time
    Vec3 at{0}, way{0};            // position and direction of the car
    float road = 0;                // height of the road when the car last stood on it
    float speed = 0, forward = 0;  // blocks a second: on the road, and in a jump
    bool jumpsTwice = false;
    int turns = 0;       // number of turn signs taken
    double lastTap = 0;  // engine time
    bool isDown = false;
};

}  // namespace pimlo

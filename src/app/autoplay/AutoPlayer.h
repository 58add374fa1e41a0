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

/// Plays as people do: looks at the sign below the car, at holes and at things in its way, and taps on the screen. It knows no stage.
class AutoPlayer {
    using Vec3 = engine::Vec3;

public:
    void Play();  // before every frame

    enum class Skill { none, turn, jump, secondJump, stop, stomp, fly, rocket };
    Skill missing = Skill::none;  // something that this player has not learned
    bool takesShortCuts = true;

    /// The careful one taps in the middle of each sign and jumps for coins; the middling one does so every other time; the reckless one
    /// taps when a sign comes into sight, and leaves what hangs high.
    NAMED_ENUM_IN_CLASS(Habit, careful, middling, reckless)
    Habit habit = Habit::careful;

private:
    /// Something on the lane, from its near edge to its far one, in blocks before the car.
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
    bool IsRoad(float ahead, float depth) const;  // no deeper than that below its eyes
    std::optional<Ahead> FindHole() const;
    std::optional<Ahead> FindObstacle() const;
    std::optional<Ahead> Look(const Obstacle& obstacle) const;
    std::optional<Ahead> FindLever() const;
    std::optional<Ahead> FindBow() const;  // of coins over the road: worth a jump
    /// Whether nothing crosses the road while the car goes on. It leaves a stop as fast as it came.
    bool IsClear() const;
    void Watch();

    struct Seen {
        Vec3 In(float seconds) const;
        engine::Ref<const Obstacle> thing;
        Vec3 position{0}, speed{0};
        std::array<std::optional<Vec3>, 2> turns;  // where it turned back the last two times
    };
    std::unordered_map<engine::Id, Seen> seen;  // what moves, by the obstacle
    std::vector<engine::Ref<const Obstacle>> obstacles;
    std::vector<engine::Ref<const SignTriggerToggle>> levers;
    double lastLook = -1;          // engine time
    Vec3 at{0}, way{0};            // of the car
    float road = 0;                // the height at which it last stood
    float speed = 0, forward = 0;  // blocks a second: on the road, and in a jump
    bool jumpsTwice = false;
    int turns = 0;       // so far
    double lastTap = 0;  // engine time
    bool isDown = false;
};

}  // namespace pimlo

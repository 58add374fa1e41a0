#pragma once
#include <memory>
#include "engine/math/Math.h"

namespace pimlo {

class CarControl;
class Obstacle;
enum class TYPE_OBSTACLE_CRASH;

/// What a beaten obstacle does until it is removed.
class ObstacleCrash {
public:
    /// Returns null for TYPE_OBSTACLE_CRASH::none: such obstacles never break.
    static std::unique_ptr<ObstacleCrash> Create(Obstacle& obs, TYPE_OBSTACLE_CRASH type);

    explicit ObstacleCrash(Obstacle& obs) : obs(obs) {}
    virtual ~ObstacleCrash() = default;
    virtual void Prepare(CarControl& car) = 0;
    /// Called every frame of the running game after a hit. Obstacles that move come here after any hit, even without Prepare().
    virtual void Proc(float seconds) = 0;
    virtual void Restore() {}  // called when the obstacle is reused from its pool

protected:
    Obstacle& obs;
};

/// Lets the obstacle fly away from the car in a high arc until it lands.
class CrashFlyAway : public ObstacleCrash {
public:
    using ObstacleCrash::ObstacleCrash;
    void Prepare(CarControl& car) override;
    void Proc(float seconds) override;

private:
    bool HasLanded() const;

    engine::Vec3 direction{0};  // on the ground plane
    float forwardSpeed = 0, upSpeed = 0;
    engine::Vec3 spin{0};  // degrees per second
};

/// Lets the obstacle's child "model" blink.
class CrashBlink : public ObstacleCrash {
public:
    explicit CrashBlink(Obstacle& obs);
    void Prepare(CarControl& car) override;
    void Proc(float seconds) override;
    void Restore() override;

private:
    void Show(bool on);

    int count;  // blinks left
    float time = 0;
};

/// Plays the obstacle's crash animation.
class CrashAnimation : public ObstacleCrash {
public:
    using ObstacleCrash::ObstacleCrash;
    void Prepare(CarControl& car) override;
    void Proc(float seconds) override;
    void Restore() override;
};

/// Flattens an obstacle on which a car has landed.
class CrashPress : public ObstacleCrash {
public:
    using ObstacleCrash::ObstacleCrash;
    void Prepare(CarControl& car) override;
    void Proc(float seconds) override;
    void Restore() override;

private:
    float time = 0;
    engine::Vec3 scaleBefore{1}, speed{0};  // speed: change of the scale per second
};

}  // namespace pimlo

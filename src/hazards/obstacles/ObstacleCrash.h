#pragma once
#include <memory>
#include "engine/math/Math.h"

namespace pimlo {

class CarControl;
class Obstacle;
enum class TYPE_OBSTACLE_CRASH;

/// How an obstacle goes when it was beaten.
class ObstacleCrash {
public:
    /// None for those that stand anything.
    static std::unique_ptr<ObstacleCrash> Create(Obstacle& obs, TYPE_OBSTACLE_CRASH type);

    explicit ObstacleCrash(Obstacle& obs) : obs(obs) {}
    virtual ~ObstacleCrash() = default;
    virtual void Prepare(CarControl& car) = 0;
    /// Every frame of the running game from then on. Moving obstacles come here after any hit, with nothing prepared.
    virtual void Proc(float seconds) = 0;
    virtual void Restore() = 0;  // it is back from its pool

protected:
    Obstacle& obs;
};

/// Struck by the car, it flies in a high arc until it meets the ground.
class CrashFlyAway : public ObstacleCrash {
public:
    using ObstacleCrash::ObstacleCrash;
    void Prepare(CarControl& car) override;
    void Proc(float seconds) override;
    void Restore() override {}

private:
    bool HasLanded() const;

    engine::Vec3 direction{0};  // on the ground plane
    float forwardSpeed = 0, upSpeed = 0;
    engine::Vec3 spin{0};  // degrees per second
};

/// Its child "model" comes and goes, and is gone.
class CrashBlink : public ObstacleCrash {
public:
    explicit CrashBlink(Obstacle& obs);
    void Prepare(CarControl& car) override;
    void Proc(float seconds) override;
    void Restore() override;

private:
    void Show(bool on);

    int count;  // how often it still changes
    float time = 0;
};

/// Plays a clip.
class CrashAnimation : public ObstacleCrash {
public:
    using ObstacleCrash::ObstacleCrash;
    void Prepare(CarControl& car) override;
    void Proc(float seconds) override;
    void Restore() override;
};

/// Under a car that has landed on it, it becomes flat and broad.
class CrashPress : public ObstacleCrash {
public:
    using ObstacleCrash::ObstacleCrash;
    void Prepare(CarControl& car) override;
    void Proc(float seconds) override;
    void Restore() override;

private:
    float time = 0;
    engine::Vec3 scaleBefore{1}, speed{0};
};

}  // namespace pimlo

#pragma once
#include <string>
#include "engine/scene/SceneObject.h"
#include "modes/car/TestCar.h"

namespace pimlo {
class Obstacle;
}

/// Fixture with the car of TestCar, at full speed on a long straight road, and obstacles made from template fields:
///
///     Obstacle& cone = Put("crashType=flyAway", "ObDamageValueOnce amount=2");
///     Meet(cone);
struct TestHazards : TestCar {
    TestHazards();

    /// Creates an obstacle far ahead on the road. `fields` belong to Obstacle; `behaviours` are separated by semicolons.
    pimlo::Obstacle& Put(const std::string& fields, const std::string& behaviours = "", int heading = 0);
    /// Puts a sign with a trigger box on the track, without a template.
    template <class Sign>
    Sign& PutSign(Vec3 at, int heading, Vec3 size = Vec3(1)) {
        return PutPlate(at, heading, size).template Add<Sign>();
    }
    /// Moves the car to the obstacle, `height` above its position, and runs one frame.
    void Touch(const pimlo::Obstacle& obstacle, float height = 0);
    /// Places the car in front of the obstacle and drives until it has passed.
    void Meet(const pimlo::Obstacle& obstacle);
    /// Restores the car's initial state.
    void Recover();
    int Energy() const;

private:
    SceneObject& PutPlate(Vec3 at, int heading, Vec3 size);
};

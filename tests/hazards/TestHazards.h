#pragma once
#include <string>
#include "engine/scene/SceneObject.h"
#include "modes/car/TestCar.h"

namespace pimlo {
class Obstacle;
}

/// The car of TestCar, at full speed on a long straight road, and obstacles of any make in its way:
///
///     Obstacle& cone = Put("crashType=flyAway", "ObDamageValueOnce amount=2");
///     Meet(cone);
struct TestHazards : TestCar {
    TestHazards();

    /// Fields of an Obstacle, and its behaviours between semicolons. It stands on the road, far ahead.
    pimlo::Obstacle& Put(const std::string& fields, const std::string& behaviours = "", int heading = 0);
    /// A sign on the road, without a template.
    template <class Sign>
    Sign& PutSign(Vec3 at, int heading, Vec3 size = Vec3(1)) {
        return PutPlate(at, heading, size).template Add<Sign>();
    }
    /// Places the car on it, so high.
    void Touch(const pimlo::Obstacle& obstacle, float height = 0);
    /// Places the car before it, and drives on until it is behind.
    void Meet(const pimlo::Obstacle& obstacle);
    /// The car is as it was at first.
    void Recover();
    int Energy() const;

private:
    SceneObject& PutPlate(Vec3 at, int heading, Vec3 size);
};

#pragma once
#include <gtest/gtest.h>
#include <map>
#include <memory>
#include "core/config/GameRuleInfo.h"
#include "core/events/PimloEventType.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {
class CarActor;
class GameModeBase;
class ParamControl;
}  // namespace pimlo

/// A real car on a track of plain boxes, stepped 60 times a second. Build the road, then `Start`:
///
///     Road({0, 0, 0}, 0, 12);  // twelve blocks towards -z
///     Start();
///     Drive(1.5f);
struct TestCar : testing::Test {
    using Vec3 = engine::Vec3;
    using SceneObject = engine::SceneObject;

    TestCar();
    ~TestCar() override;

    // ---- road, with its surface at the given height; other objects go anywhere below `track`
    SceneObject& Road(Vec3 first, int heading, int blocks);
    SceneObject& Slope(Vec3 lowerEnd, int heading, int grade);
    SceneObject& Wall(Vec3 at);

    /// Places the car at `gate`. The race begins with the next frame.
    void Start(int heading = 0);
    void Frame(int count = 1);
    void Drive(float seconds);
    /// Drives until a condition holds, for ten seconds at most. False if it never did.
    template <class F>
    bool DriveUntil(F isSo) {
        for (int i = 0; i < 600 && !isSo(); ++i) Frame();
        return isSo();
    }
    int Heard(pimlo::PimloEventType type) const;  // number of events since the fixture was created

    Vec3 gate{0};
    SceneObject* track = nullptr;
    engine::Ref<pimlo::CarActor> car;
    pimlo::GameModeBase* game = nullptr;
    pimlo::ParamControl* param = nullptr;
    pimlo::GameRuleItemInfo rule;

private:
    struct Ears;
    std::unique_ptr<Ears> ears;
};

#include "engine/scene/SceneObject.h"
#include "modes/car/CarActor.h"
#include "modes/car/TestCar.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"

using namespace pimlo;

TEST_F(TestCar, DrivesByItself) {
    Road({0, 0, 0}, 0, 12);
    Start();
    Drive(1);
    EXPECT_NEAR(car->Position().z, -2.3f, 0.1f);
}

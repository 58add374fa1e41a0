// How weather and pushes affect a car.
#include "hazards/TestHazards.h"
#include "hazards/environment/EffectEnvironment.h"
#include "modes/car/CarActor.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

using namespace pimlo;
using engine::Vec3;

using Surroundings = TestHazards;

TEST_F(Surroundings, WeatherTakesItsShare) {
    struct {
        TYPE_WEATHER weather;
        bool isIgnored;
        float acc, speedMax;
    } const cases[]{
        {TYPE_WEATHER::none, false, 2, 10},
        {TYPE_WEATHER::rain, false, 1.8f, 10},
        {TYPE_WEATHER::snow, false, 2, 9.5f},
        {TYPE_WEATHER::rain, true, 2, 10},
    };
    CarSetting& setting = *param->setting;
    for (auto [weather, isIgnored, acc, speedMax] : cases) {
        SCOPED_TRACE(int(weather));
        // Set anew for each case, so that the shares are taken from the same round numbers: rain
        // leaves 1.8 of an acceleration of 2, snow 9.5 of a top speed of 10.
        setting.acc = 2;
        setting.speedMax = 10;
        // True means that the car does not mind this weather. The last case has rain and keeps its
        // full 2.
        setting.weatherIgnore = {{weather, isIgnored}};
        EffectEnvironment effect(*param, weather);
        effect.ApplyWeatherEffect();
        EXPECT_FLOAT_EQ(setting.acc, acc);
        EXPECT_FLOAT_EQ(setting.speedMax, speedMax);
        effect.RemoveWeatherEffect();
        // Compared exactly: removing the effect must bring back the old values without a rounding
        // error.
        EXPECT_EQ(setting.acc, 2);
        EXPECT_EQ(setting.speedMax, 10);
    }
}

TEST_F(Surroundings, PushesAddUpUntilTheyEnd) {
    EffectEnvironment& effect = *param->effect;
    // The first argument names the source. Source 1 pushes twice and counts twice, 1 + 1 = 2, and
    // the flag decides which of the two sums a push goes to.
    effect.AddPushOffset(1, {1, 0, 0}, true);
    effect.AddPushOffset(2, {0, 0, 2}, true);
    effect.AddPushOffset(1, {1, 0, 0}, true);
    effect.AddPushOffset(3, {5, 0, 0}, false);
    EXPECT_EQ(effect.pushClampOffset, Vec3(2, 0, 2));
    EXPECT_EQ(effect.pushOffset, Vec3(5, 0, 0));
    // Takes back both pushes of source 1 and leaves that of source 2.
    effect.ClearPushOffset(1);
    EXPECT_EQ(effect.pushClampOffset, Vec3(0, 0, 2));
    effect.Reset();
    EXPECT_EQ(effect.pushClampOffset + effect.pushOffset, Vec3(0));
}

// Behaviours that change the car's speed. `speedMin`, below which they never slow it, is in the server's unit (see ConvertUtil).
#include "core/cipher/ConvertUtil.h"
#include "engine/template/Describe.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"

namespace pimlo {

class ObSpeedPercentOnce : public ObstacleBehaviour {
public:
    struct Description;
    // ObSpeedPercentStay runs this constructor too, so it keeps the speed category while Repeated
    // changes only the trigger type.
    ObSpeedPercentOnce() { effectType = TYPE_OBSTACLE_EFFECT::speed; }
    void DoEnter(Obstacle& obs, CarActor&, ParamControl& param) override {
        const float scale = param.setting->GetObstacleEffectScale(obs.gid, obs.tid);
        // The scale applies to the change but not to the minimum: percent -0.3 at a scale of 0.5
        // passes on -0.15, with speedMin as it stands.
        param.move->IncrSpeedPercent(scale * percent, ConvertUtil::ConvertSpeedH2M(speedMin));
    }

    float percent = 0;  // fraction of the car's speed: -0.3 takes 30 %
    float speedMin = 36;
};
DESCRIBE_RECORD(ObSpeedPercentOnce) { FIELDS(percent, speedMin); }

class ObSpeedPercentStay : public Repeated<ObSpeedPercentOnce> {
public:
    struct Description;
};
DESCRIBE_RECORD(ObSpeedPercentStay) { FIELDS(duration); }

class ObSpeedValueOnce : public ObstacleBehaviour {
public:
    struct Description;
    ObSpeedValueOnce() { effectType = TYPE_OBSTACLE_EFFECT::speed; }
    void DoEnter(Obstacle& obs, CarActor&, ParamControl& param) override {
        const float scale = param.setting->GetObstacleEffectScale(obs.gid, obs.tid);
        // Scaled as a float before the conversion, so fractions survive: an amount of 5 at a scale
        // of 0.5 gives 2.5.
        param.move->IncrSpeed(ConvertUtil::ConvertSpeedH2M(scale * float(amount)), ConvertUtil::ConvertSpeedH2M(speedMin));
    }

    int amount = 0;  // in the server's unit
    float speedMin = 36;
};
DESCRIBE_RECORD(ObSpeedValueOnce) { FIELDS(amount, speedMin); }

class ObSpeedValueStay : public Repeated<ObSpeedValueOnce> {
public:
    struct Description;
};
DESCRIBE_RECORD(ObSpeedValueStay) { FIELDS(duration); }

}  // namespace pimlo

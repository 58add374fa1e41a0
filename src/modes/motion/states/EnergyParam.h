#pragma once

namespace pimlo {

class ParamControl;

/// Energy of the car; two points are one heart. Without energy the car stands still, and dies when MoveParam::speed has dropped to 0.
class EnergyParam {
public:
    static constexpr int HEART_ONE = 2, ENERGY_LIMIT = 18;

    explicit EnergyParam(ParamControl& ctlParam);
    void Reset(int remains);
    int Incr(int point);  // returns the actual change
    void UpdatePercent();
    float Percent() const;  // 0..1 of ENERGY_LIMIT

    int remains = 0;

private:
    ParamControl& ctlParam;
};

}  // namespace pimlo

#pragma once

namespace pimlo {

class ParamControl;

/// What the car drives on. Two make a heart; without any it rolls to a stop.
class EnergyParam {
public:
    static constexpr int HEART_ONE = 2, ENERGY_LIMIT = 18;

    explicit EnergyParam(ParamControl& ctlParam);
    void Reset(int remains);
    int Incr(int point);  // gives what has really changed
    void UpdatePercent();
    float Percent() const;  // of the limit, 0..1

    int remains = 0;

private:
    ParamControl& ctlParam;
};

}  // namespace pimlo

#pragma once

namespace pimlo {

class ParamControl;

/// Great turns in a row. The second makes a combo of one.
class ComboParam {
public:
    explicit ComboParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void CalcCombo(int actionResult, bool isFirstTouch);  // 0 bad, 1 good, 2 great
    void Reset();                                         // the car was hurt

    int count = -1;

private:
    void Fail();

    ParamControl& ctlParam;
};

}  // namespace pimlo

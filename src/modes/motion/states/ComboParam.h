#pragma once

namespace pimlo {

class ParamControl;

/// Counts great turns in a row. The count starts at -1, so the second great turn makes a combo of 1.
class ComboParam {
public:
    explicit ComboParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void CalcCombo(int actionResult, bool isFirstTouch);  // actionResult: 0 bad, 1 good, 2 great
    void Reset();                                         // called when the car is hurt

    int count = -1;

private:
    void Fail();

    ParamControl& ctlParam;
};

}  // namespace pimlo

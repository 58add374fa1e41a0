#pragma once

namespace pimlo {

class ParamControl;

/// Temporary burst of speed with a higher top speed and acceleration.
class FeverParam {
public:
    explicit FeverParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void Reset();
    void Update();  // called each frame

    float Use();  // with the duration and speed of the car's setting; returns the seconds
    float Use(float duration, float speedMax);
    void Toggle(bool on);  // for ghosts, as recorded

    bool Available() const { return !active; }
    float Percent() const;  // remaining fraction, 1..0

    bool active = false;
    float duration = 0, elapsed = 0;
    float speedMax = 0, acc = 0;

private:
    ParamControl& ctlParam;
};

}  // namespace pimlo

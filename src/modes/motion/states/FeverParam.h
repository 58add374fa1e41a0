#pragma once

namespace pimlo {

class ParamControl;

/// A burst of speed.
class FeverParam {
public:
    explicit FeverParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void Reset();
    void Update();  // every frame

    float Use();  // the car's own; gives its seconds
    float Use(float duration, float speedMax);
    void Toggle(bool on);  // of a ghost, as it was recorded

    bool Available() const { return !active; }
    float Percent() const;  // what is left of it, 1..0

    bool active = false;
    float duration = 0, elapsed = 0;
    float speedMax = 0, acc = 0;

private:
    ParamControl& ctlParam;
};

}  // namespace pimlo

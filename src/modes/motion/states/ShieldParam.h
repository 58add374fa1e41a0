#pragma once

namespace pimlo {

class ParamControl;

/// Shields of the car. Each absorbs one hit.
class ShieldParam {
public:
    explicit ShieldParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}
    void Incr() { ++count; }
    void Use() { --count; }
    void Reset();
    bool Active() const { return count > 0; }

    int count = 0;

private:
    ParamControl& ctlParam;
};

}  // namespace pimlo

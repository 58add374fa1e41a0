#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EActionEvent;
struct EBatteryEvent;

/// Detects a perfect run: no energy lost and only great turns.
class PerfectClearChecker : public engine::Component {
    struct Description;

public:
    bool IsPerfectClear() const { return !damage && !fail; }

protected:
    void Awake() override;

private:
    void OnDamage(EBatteryEvent& e);
    void OnTurn(EActionEvent& e);

    bool damage = false, fail = false;
};

}  // namespace pimlo

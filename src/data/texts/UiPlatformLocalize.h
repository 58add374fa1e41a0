#pragma once
#include <string>
#include "engine/scene/Component.h"

namespace pimlo {

/// Sets a label whose text depends on the platform. We always use labelAOS, since this is never an iOS device.
class UiPlatformLocalize : public engine::Component {
    struct Description;

protected:
    void Awake() override;

private:
    std::string labelIOS;
    std::string labelAOS;
};

}  // namespace pimlo

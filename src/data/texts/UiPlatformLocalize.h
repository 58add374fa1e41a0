#pragma once
#include <string>
#include "engine/scene/Component.h"

namespace pimlo {

/// Stands on a label whose words depend on the kind of phone. Ours is never an iPhone.
class UiPlatformLocalize : public engine::Component {
    struct Description;

protected:
    void Awake() override;

private:
    std::string labelIOS;
    std::string labelAOS;
};

}  // namespace pimlo

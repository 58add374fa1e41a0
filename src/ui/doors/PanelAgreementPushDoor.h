#pragma once
#include "engine/base/NamedEnum.h"
#include "ui/BasePanel.h"

namespace pimlo {

/// A change of the player's consent to notifications; "Night" means those sent at night.
NAMED_ENUM(PushType, Push, PushDeny, PushNight, PushNightDeny)

/// `TYPE_POPUP::agreementPush` confirms a change of consent with its date, as required in Korea. Closes by itself.
class PanelAgreementPushDoor : public BasePanel {
public:
    virtual void Init(PushType type) = 0;
};

}  // namespace pimlo

#pragma once
#include "engine/base/NamedEnum.h"
#include "ui/BasePanel.h"

namespace pimlo {

/// What a player in Korea has agreed to, or no longer does.
NAMED_ENUM(PushType, Push, PushDeny, PushNight, PushNightDeny)

/// `TYPE_POPUP::agreementPush` confirms a change of the notification choices, with its date. It closes by itself.
class PanelAgreementPushDoor : public BasePanel {
public:
    virtual void Init(PushType type) = 0;
};

}  // namespace pimlo

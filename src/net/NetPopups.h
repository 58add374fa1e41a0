#pragma once
#include <functional>
#include <memory>
#include <string>
#include "net/TYPE_ERROR_MSG.h"

namespace pimlo {

/// What the net has to tell the player. The popups lie on the floor above, which fills this in (ui/NetPopups.cpp).
class NetPopupsImpl {
public:
    struct Error {
        TYPE_ERROR_MSG type{};
        std::function<void(TYPE_ERROR_MSG)> onOk;
        std::function<void(bool)> onAnswer;  // instead: asks whether to try again
        int retryCount = 0;                  // each makes the player wait a little longer
        std::string message;                 // none: what there is to say of the type
    };
    virtual ~NetPopupsImpl() = default;
    virtual void ShowError(Error error) = 0;
    virtual void ShowMessage(const std::string& text, float seconds) = 0;
    virtual void HoldTouches(bool on) = 0;  // while it is not known where the servers are
};

struct NetPopups {
    inline static constinit std::unique_ptr<NetPopupsImpl> impl;
};

}  // namespace pimlo

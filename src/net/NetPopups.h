#pragma once
#include <functional>
#include <memory>
#include <string>
#include "net/TYPE_ERROR_MSG.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

/// Popups for network errors. Implemented in ui/NetPopups.cpp, because net may not include ui.
class NetPopupsImpl {
public:
    struct Error {
        TYPE_ERROR_MSG type{};
        std::function<void(TYPE_ERROR_MSG)> onOk;
        std::function<void(bool)> onAnswer;  // if set, the popup asks whether to retry and calls this instead
        int retryCount = 0;                  // retries so far; each one makes the player wait a little longer
        std::string message;                 // empty: the default message for the type
    };
    virtual ~NetPopupsImpl() = default;
    virtual engine::SceneObject* ShowError(Error error) = 0;  // returns the popup, or null between scenes
    virtual void ShowMessage(const std::string& text, float seconds) = 0;
    virtual void HoldTouches(bool on) = 0;  // blocks all input during the service status check
};

struct NetPopups {
    inline static constinit std::unique_ptr<NetPopupsImpl> impl;
};

}  // namespace pimlo

#pragma once
#include <string>
#include "ui/BasePanel.h"

namespace engine {
class Label;
}

namespace pimlo {

/// One-line message that closes by itself after some seconds. It is not in the popup stack, so the back key ignores it.
class CommonNotification : public BasePanel {
protected:
    struct Description;

public:
    void InitPanel() override;
    void LazyStart() override;
    void ProcAutoClose();  // starts the time until it closes

protected:
    void Open(std::string msg, float seconds);
    virtual void Leave() = 0;

    engine::Ref<engine::Label> lblMessage;
    float waitDuration = 0;  // seconds

private:
    engine::Routine LeaveLater();
};

class CommonNotificationGame : public CommonNotification {
    struct Description;

public:
    void Init(std::string msg, float waitDuration) { Open(std::move(msg), waitDuration); }
    void OnClickClose() { DestroyWithTween(); }

protected:
    void Leave() override { DestroyWithTween(); }
};

}  // namespace pimlo

#pragma once
#include <string>
#include "ui/BasePanel.h"

namespace engine {
class Label;
}

namespace pimlo {

/// A line that slides in, stays for some seconds and goes. It is no popup: the back key does not meet it.
class CommonNotification : public BasePanel {
protected:
    struct Description;

public:
    void InitPanel() override;
    void LazyStart() override;
    void ProcAutoClose();  // once more

protected:
    void Open(std::string msg, float seconds);
    virtual void Leave() = 0;

    engine::Ref<engine::Label> lblMessage;
    float waitDuration = 0;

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

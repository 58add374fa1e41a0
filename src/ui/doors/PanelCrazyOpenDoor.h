#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace pimlo {

/// Notice of a newly opened crazy chapter, a step of the adventure's result screen. Its template piece is `CrazyOpenNotice`.
class PanelCrazyOpenDoor : public engine::Component {
protected:
    struct Description;

public:
    using Action = std::function<void()>;
    virtual void Init(int crazyID) = 0;      // only called if a chapter has opened
    virtual void PlayAct(Action onEnd) = 0;  // calls `onEnd` when the player closes the notice, or at once without Init()
    virtual void SkipAct(Action onEnd) = 0;  // same as PlayAct(): the notice cannot be skipped
};

}  // namespace pimlo

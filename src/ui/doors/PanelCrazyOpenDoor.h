#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace pimlo {

/// The notice of an opened crazy chapter, as a step of the adventure's result. Its piece is `CrazyOpenNotice`.
class PanelCrazyOpenDoor : public engine::Component {
public:
    using Action = std::function<void()>;
    virtual void Init(int crazyID) = 0;      // there is something to tell
    virtual void PlayAct(Action onEnd) = 0;  // the end comes when the player has read it, or at once
    virtual void SkipAct(Action onEnd) = 0;  // it cannot be skipped
};

}  // namespace pimlo

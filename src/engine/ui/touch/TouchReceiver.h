#pragma once
#include "engine/math/Math.h"

namespace engine {

/// A component that hears the touches of its object. Release, drag and click come to where the press went, wherever the finger is by then.
class TouchReceiver {
public:
    virtual ~TouchReceiver() = default;
    virtual void OnPress(bool /*down*/) {}
    /// Only for a touch that did not become a drag.
    virtual void OnClick() {}
    /// Pixels since the last message.
    virtual void OnDrag(Vec2 /*pixels*/) {}

    /// A list moves under whatever row is touched: it hears presses and drags of all that stands below it ...
    virtual bool HearsBelow() const { return false; }
    /// ... and if the finger has only stopped it, the row is not clicked ...
    virtual bool WasStopped() const { return false; }
    /// ... but for those of things that are dragged themselves, such as sliders.
    virtual bool KeepsDrags() const { return false; }
};

}  // namespace engine

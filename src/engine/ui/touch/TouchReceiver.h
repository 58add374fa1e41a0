#pragma once
#include "engine/math/Math.h"

namespace engine {

/// Interface of components that react to touches. Drags, release and click go to the pressed object, wherever the finger is by then.
class TouchReceiver {
public:
    virtual ~TouchReceiver() = default;
    virtual void OnPress(bool /*down*/) {}
    /// Called when the finger is lifted, unless it has dragged.
    virtual void OnClick() {}
    /// `pixels` is the way since the last call.
    virtual void OnDrag(Vec2 /*pixels*/) {}

    /// True for lists: they also get the presses and drags of everything below them.
    virtual bool HearsBelow() const { return false; }
    /// True if the touch has stopped a moving list. The touched row is then not clicked.
    virtual bool WasStopped() const { return false; }
    /// True for things that are dragged themselves, such as sliders. A list above them then does not get their touches.
    virtual bool KeepsDrags() const { return false; }
};

}  // namespace engine

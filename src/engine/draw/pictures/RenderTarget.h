#pragma once
#include "engine/base/Object.h"
#include "engine/draw/pictures/Picture.h"

namespace engine {

/// A picture that cameras draw into. It belongs to whoever made it; what was drawn stays until it is drawn again.
class RenderTarget : public Object {
public:
    RenderTarget(float width, float height, int samples = 4);  // cut to whole pixels
    ~RenderTarget() override;

    const int width, height, samples;
    Picture Read();
    unsigned Texture();  // of OpenGL; only while drawing

    // For the renderer:
    void Bind();     // what is drawn from now on goes here
    void Flatten();  // makes one pixel of its samples
    void Show();     // copies it to the window

private:
    void Make();
    int context = 0;                            // in which all of this was made
    unsigned frame = 0, colour = 0, depth = 0;  // where it is drawn
    unsigned flatFrame = 0, flat = 0;           // one sample a pixel; without samples, the same
};

}  // namespace engine

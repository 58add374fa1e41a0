#pragma once
#include "engine/base/Object.h"
#include "engine/draw/pictures/Picture.h"

namespace engine {

/// A picture that cameras can draw into. The code that makes it owns it. Its content stays until it is drawn again.
class RenderTarget : public Object {
public:
    RenderTarget(float width, float height, int samples = 4);  // rounded down to whole pixels
    ~RenderTarget() override;

    const int width, height, samples;
    Picture Read();

    // Called by the renderer:
    void Bind();                               // makes it the target of all that is drawn from now on
    void Flatten();                            // merges the samples of each pixel
    unsigned Texture() const { return flat; }  // OpenGL handle of the merged picture

private:
    void Make();
    int context = 0;                            // the OpenGL context that holds the objects below
    unsigned frame = 0, colour = 0, depth = 0;  // what cameras draw into
    unsigned flatFrame = 0, flat = 0;           // with one sample per pixel; `flatFrame` is `frame` if there are no others
};

}  // namespace engine

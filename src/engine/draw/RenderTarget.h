#pragma once
#include "engine/base/Object.h"
#include "engine/draw/Picture.h"

namespace engine {

/// A picture that cameras draw into. It belongs to whoever made it; what was drawn stays until it is drawn again.
class RenderTarget : public Object {
public:
    RenderTarget(float width, float height, int samples = 4);  // cut to whole pixels
    ~RenderTarget() override;

    const int width, height;
    Picture Read() const;

private:
    friend class Renderer;
    int samples;
    unsigned frame = 0, buffers[2]{}, flat = 0, colour = 0;  // flat: the samples of each pixel as one
};

}  // namespace engine

#pragma once
#include "engine/ui/Sprite.h"

namespace engine {

class Texture;

/// Shows a picture that does not come from the atlas, such as a portrait: its middle, where it has another shape. Code may set it frames
/// later; a black colour makes a silhouette.
class TextureWidget : public Widget {
    struct Description;

public:
    Texture* GetTexture() const { return texture.Get(); }
    void SetTexture(Texture* to);  // none keeps the old one
    void Clear();
    Texture* Photo() override { return texture.Get(); }

protected:
    void Paint(Brush& brush) override;

private:
    Ref<Texture> texture;
    float radius = 0;
    Coat rim;
};

}  // namespace engine

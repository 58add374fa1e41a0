#pragma once
#include "engine/ui/Sprite.h"

namespace engine {

class Texture;

/// Shows a picture that is not in the atlas, such as a portrait. If its proportions differ from the widget's, only its middle is visible.
/// The picture can be set frames later. With the colour black, the widget shows a silhouette.
class TextureWidget : public Widget {
    struct Description;

public:
    Texture* GetTexture() const { return texture.Get(); }
    void SetTexture(Texture* to);  // null keeps the old one
    void Clear();
    Texture* Photo() override { return texture.Get(); }

protected:
    void Paint(Brush& brush) override;

private:
    Ref<Texture> texture;
    float radius = 0;
};

}  // namespace engine

#pragma once
#include <array>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/Moved.h"

namespace engine {

/// Widgets that are moved, faded and clipped together. Panels with a greater depth are drawn above others, wherever they are in the tree.
class UiPanel : public Component {
    struct Description;

public:
    int Depth() const { return depth; }
    void SetDepth(int to);
    float Alpha() const { return alpha; }
    void SetAlpha(float to);

    /// Whether everything outside the clip region is cut off. The region's centre and size are in the panel's own units. To scroll, move
    /// the panel one way and the region's centre the other way: the content moves, but the region stays in place.
    bool IsClipping() const { return clips; }
    void SetClipping(bool on);
    Vec2 ClipSize() const;  // if none was set, that of the object's widget or of the screen
    void SetClipSize(Vec2 to);
    Vec2 ClipCentre() const { return clipCentre; }
    void SetClipCentre(Vec2 to);
    /// In world space: bottom left, top left, top right, bottom right.
    std::array<Vec3, 4> ClipCorners() const;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Changed();

    int depth = 0;
    float alpha = 1;
    bool clips = false;
    Vec2 clipCentre{0}, clipSize{0};
    Follower follower;
};

}  // namespace engine

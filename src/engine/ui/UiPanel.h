#pragma once
#include <array>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/Moved.h"

namespace engine {

/// Widgets that move, fade and are cut off together. Panels with a greater depth lie above, wherever they stand in the tree.
class UiPanel : public Component {
    struct Description;

public:
    int Depth() const { return depth; }
    void SetDepth(int to);
    float Alpha() const { return alpha; }
    void SetAlpha(float to);

    /// What lies outside the clip region is cut off. Centre and size are in the panel's own units; moving the panel and its clip
    /// offset against each other scrolls the content under a window that stands still.
    bool IsClipping() const { return clips; }
    void SetClipping(bool on);
    Vec2 ClipSize() const;  // without clipping: the screen
    void SetClipSize(Vec2 to);
    Vec2 ClipCentre() const { return clipCentre + clipOffset; }
    Vec2 ClipOffset() const { return clipOffset; }
    void SetClipOffset(Vec2 to);
    /// Bottom left, top left, top right, bottom right, in the world.
    std::array<Vec3, 4> ClipCorners() const;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Changed();

    int depth = 0;
    float alpha = 1;
    bool clips = false;
    Vec2 clipCentre{0}, clipSize{0}, clipOffset{0};
    Follower follower;
};

}  // namespace engine

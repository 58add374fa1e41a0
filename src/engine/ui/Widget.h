#pragma once
#include <array>
#include <vector>
#include "engine/math/Colour.h"
#include "engine/scene/Component.h"
#include "engine/scene/Moved.h"
#include "engine/ui/Rules.h"
#include "engine/ui/paint/Quad.h"

namespace engine {

class Brush;
class Texture;

/// A rectangle of the user interface, centred on its object's position. Derived classes show something in it; a plain widget only takes
/// space and arranges what is below it.
/// An object may have several widgets: the first determines place and size, the others are drawn over it in the same rectangle.
class Widget : public Component, public LayoutRules {
    struct Description;

public:
    float Alpha() const { return alpha; }  // also applies to everything below
    void SetAlpha(float to);
    Colour GetColour() const { return colour; }
    void SetColour(Colour to);
    /// Within a panel, widgets with a greater depth are drawn above others. The depth of the widgets above it in the tree is added.
    int Depth() const { return depth; }
    void SetDepth(int to);

    Vec2 Size() const { return box; }
    virtual void SetSize(Vec2 to);
    /// In world space: bottom left, top left, top right, bottom right.
    std::array<Vec3, 4> Corners() const;

    /// Keeps the sides at these distances (positive to the right and upwards) from the sides of another object. Null removes the anchor.
    void SetAnchor(SceneObject* to, float left, float bottom, float right, float top);
    /// Updates place and size now, instead of before the next picture.
    void UpdateLayout();

    /// Place in the drawing order; -1 = not drawn yet. Models with this material order + 1 are drawn directly after it, - 1 before it.
    int DrawOrder() const { return drawOrder; }

    /// The texture for quads of the kind Quad::Photo, the only ones that do not come from the atlas.
    virtual Texture* Photo() { return nullptr; }

    /// Drawn in grey, with everything below it, to show that it cannot be used now.
    bool IsGreyed() const { return greyed; }
    void SetGreyed(bool on);

    void RulesChanged();  // to be called after a change to the LayoutRules

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

    /// Adds the quads that show the widget. Called only after a change.
    virtual void Paint(Brush&) {}
    /// The size that the content needs where the rules leave it open. If `width` is not 0, the content may wrap to fit into it.
    virtual Vec2 ContentSize(float /*width*/) { return Vec2(0); }
    /// Called when the layout has changed the widget's size.
    virtual void SizeFound() { LookChanged(); }
    void LookChanged();
    void ContentChanged();  // the look, and perhaps the needed size

private:
    friend class Layout;
    friend class PaintList;

    float alpha = 1;
    Colour colour;
    int depth = 0;
    bool greyed = false;

    // results of the layout
    Vec2 box{0}, base{0};
    Ref<SceneObject> anchor;
    Vec4 anchorOffsets{0};

    // state at the last painting, see PaintList
    struct Shown {
        Vec2 right{1, 0}, up{0, 1}, at{0};
        float alpha = -1;
        bool greyed = false;
    } shown;
    std::vector<Quad> quads;
    bool looksChanged = true;
    int drawOrder = -1, atlasGeneration = -1;
    Follower follower;
};

}  // namespace engine

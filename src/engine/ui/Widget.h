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

/// A rectangle of the user interface, around its object's position. Kinds of widgets show something in it; a plain one only takes
/// room and arranges what stands below it.
/// An object may carry several: the first gives it its place and size, the others are painted over it in the same rectangle.
class Widget : public Component, public LayoutRules {
    struct Description;

public:
    float Alpha() const { return alpha; }  // counts for everything below, too
    void SetAlpha(float to);
    Colour GetColour() const { return colour; }
    void SetColour(Colour to);
    /// Among the widgets of one panel, greater ones lie above. It counts on top of the depth of the widget above it.
    int Depth() const { return depth; }
    void SetDepth(int to);

    Vec2 Size() const { return box; }
    virtual void SetSize(Vec2 to);
    /// Bottom left, top left, top right, bottom right, in the world.
    std::array<Vec3, 4> Corners() const;

    /// The sides keep these distances from the sides of another object, to the right and upwards. None lets go.
    void SetAnchor(SceneObject* to, float left, float bottom, float right, float top);
    /// Lays itself out now, and not only before the next picture.
    void UpdateLayout();

    /// Models whose material has this order + 1 are drawn right after the widget, those with − 1 right before. −1: not drawn yet.
    int DrawOrder() const { return drawOrder; }

    /// What its photos show: the only quads that do not come from the atlas.
    virtual Texture* Photo() { return nullptr; }

    /// Shown as "not now", with everything below.
    bool IsGreyed() const { return greyed; }
    void SetGreyed(bool on);

    void RulesChanged();  // after a change to the layout's rules

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

    /// Puts the widget's quads; called only after a change.
    virtual void Paint(Brush&) {}
    /// The room that the content wants where the rules leave the size open; it may fold itself into a given width, if that is not 0.
    virtual Vec2 ContentSize(float /*width*/) { return Vec2(0); }
    virtual void SizeFound() { LookChanged(); }
    void LookChanged();
    void ContentChanged();  // look, and perhaps the size

private:
    friend class Layout;
    friend class PaintList;

    float alpha = 1;
    Colour colour;
    int depth = 0;
    bool greyed = false;

    // what the layout found
    Vec2 box{0}, base{0};
    Ref<SceneObject> anchor;
    Vec4 anchorOffsets{0};

    // what the painter keeps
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

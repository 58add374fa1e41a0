#pragma once
#include <string>
#include "engine/base/NamedEnum.h"
#include "engine/ui/Widget.h"

namespace engine {

/// A layer of a sprite: its colour and up to two measures. In a template: "D9801F,11", or "3B255333,6,10", or "none".
struct Coat {
    Colour colour{0, 0, 0, 0};
    float length = 0, soft = 0;
};
bool ReadField(Coat& to, const Node& node, Loading& in);

/// A colour gradient from top to bottom. In a template: "FFD84A,FFB921", or a single colour.
struct Gradient {
    Colour top{0, 0, 0, 0}, bottom{0, 0, 0, 0};
};
bool ReadField(Gradient& to, const Node& node, Loading& in);

NAMED_ENUM(FillFrom, left, right, bottom, top, around)

/// The look of a sprite: a solid shape with up to five layers, and a picture on it.
struct SpriteLook {
    Gradient face;
    float radius = 0;
    Coat lip;             // the side of the solid: the same shape in a darker colour, below the face
    Coat rim;             // an edge around the inside of the face
    Coat light;           // along the upper edge; a dark one makes the sprite look sunken
    Coat shadow;          // `length` is how far it falls, `soft` how blurred it is
    Coat rays;            // a sunburst on the face; `length` is its reach, `soft` the height of its centre
    std::string shape;    // another outline instead of a rounded box: "star", "heart", "arrow" ...
    float ring = 0;       // if not 0, a ring of this width instead
    std::string picture;  // on top: a shape, "coin" or an emoji
    float icon = 0;       // size of the picture; 0 = as large as the widget
    Colour ink;           // colour of a picture that is a shape
};

/// Shows a solid shape (block, card, bar, star), a picture, or both. The look is written in the template or found by name: as a template
/// below "Sprites", or as the name of a picture.
class Sprite : public Widget, public SpriteLook {
    struct Description;

public:
    const std::string& Name() const { return name; }
    void SetSprite(const std::string& to);  // an empty or unknown name keeps the old look
    const SpriteLook& Look() const { return *this; }
    void SetLook(SpriteLook to);
    void SetPicture(std::string to);

    void SetFill(float to);
    static constexpr float SINKS = 8;  // layout units that a fully pressed block sinks
    /// For blocks that can be pressed: 0 = at rest, 1 = fully pressed.
    void SetPressed(float to);
    /// Takes the size that its picture is meant to have.
    void MakePixelPerfect();
    /// Whether it completely hides what lies behind it, up to its edges.
    bool LetsNothingThrough() const;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void SizeFound() override;
    void Paint(Brush& brush) override;
    Vec2 ContentSize(float width) override;

private:
    bool ReadLook(const std::string& from);
    void PaintBlock(Brush& brush);
    void PaintRing(Brush& brush);
    void PaintRays(Brush& brush);
    void PaintShape(Brush& brush);
    void PaintPicture(Brush& brush);

    std::string name;
    int times = 1;  // how often the picture is shown side by side, as in a row of hearts; the fill extends over all of them
    float amount = 1;
    FillFrom from = FillFrom::left;  // the side from which it is filled
    float silhouette = 0;            // 0..1: how far a sticker is turned into a silhouette
    float pressed = 0;
};

}  // namespace engine

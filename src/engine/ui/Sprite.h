#pragma once
#include <string>
#include "engine/base/NamedEnum.h"
#include "engine/ui/Widget.h"

namespace engine {

/// A colour and its measures. In a template: "D9801F,11", or "3B255333,6,10", or "none".
struct Coat {
    Colour colour{0, 0, 0, 0};
    float length = 0, soft = 0;
};
bool ReadField(Coat& to, const Node& node, Loading& in);

/// From top to bottom. In a template: "FFD84A,FFB921", or one colour.
struct Gradient {
    Colour top{0, 0, 0, 0}, bottom{0, 0, 0, 0};
};
bool ReadField(Gradient& to, const Node& node, Loading& in);

NAMED_ENUM(FillFrom, left, right, bottom, top, around)

/// How a sprite looks: a solid thing of up to five layers, and a picture on it.
struct SpriteLook {
    Gradient face;
    float radius = 0;
    Coat lip;             // the same shape, darker, hanging below
    Coat rim;             // inside the face, all around
    Coat light;           // along the upper edge; a dark one makes wells, tracks and pressed blocks
    Coat shadow;          // how far it falls, how soft it is
    Coat rays;            // a sunburst on the face; how far it reaches, and how high its middle lies
    std::string shape;    // another outline than a rounded box: "star", "heart", "arrow" ...
    float ring = 0;       // a ring of this width instead
    std::string picture;  // a shape, "coin" or an emoji
    float icon = 0;       // the picture's size; 0: as the widget
    Colour ink;           // of a picture that is a shape
};

/// Shows a solid thing (block, card, bar, star), a sticker, or both. Its look stands in the template, or comes by name from a template
/// below "Sprites", or the name itself is a picture.
class Sprite : public Widget, public SpriteLook {
    struct Description;

public:
    const std::string& Name() const { return name; }
    void SetSprite(const std::string& to);  // an empty or unknown name keeps the old look
    const SpriteLook& Look() const { return *this; }
    void SetLook(SpriteLook to);
    void SetPicture(std::string to);

    float Fill() const { return amount; }
    void SetFill(float to);
    /// Of a block that sinks: 0 at rest, 1 down.
    void SetPressed(float to);
    /// As large as its picture is meant to be.
    void MakePixelPerfect();
    /// Nobody sees what lies behind it, up to its edges.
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
    int times = 1;  // the picture side by side over the whole width, as in a row of hearts; the fill goes through all of them
    float amount = 1;
    FillFrom from = FillFrom::left;
    float silhouette = 0;
    float pressed = 0;
};

}  // namespace engine

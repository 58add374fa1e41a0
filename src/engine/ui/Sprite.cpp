/*
 * Draws a sprite from its look: a background in one of four forms, then a picture on top. Looks
 * are found by name, remembered, and copied over the SpriteLook part of the sprite as a whole.
 * Painting turns them into quads whose fields mean different things for different kinds. Enabling,
 * disabling and new sizes are passed on to Curtains, which can then tell when a sprite covers the
 * screen.
 */
#include "engine/ui/Sprite.h"
#include <algorithm>
#include <map>
#include <optional>
#include <utility>
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/Curtains.h"
#include "engine/ui/atlas/Atlas.h"
#include "engine/ui/paint/Brush.h"

namespace engine {

namespace {

// A box of 90 holds a glyph of 75; MakePixelPerfect() calculates the other way round.
constexpr float PICTURE_IN_BOX = 1 / 1.2f;  // size of a sticker's glyph; the rest is its white edge and shadow
constexpr Colour GREY_TOP = Colour::Hex(0xE9E1E4FF), GREY_BOTTOM = Colour::Hex(0xDBD1D6FF), GREY_LIP = Colour::Hex(0xB9ACB6FF),
                 GREY_INK = Colour::Hex(0x6E6078FF), INK = Colour::Hex(0x3B2553FF);

/// Mixes a colour with dark ink, for blocks that are pressed.
Colour Shaded(Colour colour, float shade) { return Lerp(colour, INK.WithAlpha(colour.a), shade); }

/// Draws a picture of the atlas. `size` is that of an em. If `part` is below 1, draws only that part, beginning at the side `from`.
void PutPicture(Brush& brush, int index, Vec2 at, float size, float thicker, Colour top, Colour bottom, float part = 1,
                FillFrom from = FillFrom::left) {
    const Stamp& picture = Atlas::Get(index);
    Vec2 extent = Vec2(picture.width, picture.height) * size, low = at + Vec2(picture.left, picture.bottom) * size, high = low + extent;
    Vec4 uv{picture.u0, picture.v0, picture.u1, picture.v1};
    // The rectangle and its part of the atlas are cut by the same share, so the picture is
    // cropped, not squeezed. With part 0.25 from the left, a picture 80 wide loses 60 at its right
    // side. The first v belongs to the upper edge.
    float rest = 1 - part, u = (uv.z - uv.x) * rest, v = (uv.w - uv.y) * rest;
    if (from == FillFrom::left) high.x -= extent.x * rest, uv.z -= u;
    if (from == FillFrom::right) low.x += extent.x * rest, uv.x += u;
    if (from == FillFrom::bottom) high.y -= extent.y * rest, uv.y += v;
    if (from == FillFrom::top) low.y += extent.y * rest, uv.w -= v;
    Quad& quad = brush.Add(Quad::Kind(picture.channel), (low + high) * 0.5f, (high - low) * 0.5f);
    quad.picture = uv;
    quad.top = brush.Pack(top);
    quad.bottom = brush.Pack(bottom);
    // Stickers leave out the distance field's values; PaintPicture() uses their radius for
    // `silhouette`.
    if (picture.channel == Stamp::STICKER) return;
    quad.radius = 2 * Atlas::REACH / Atlas::EM * size;
    quad.border = thicker;
}

}  // namespace

DESCRIBE(Sprite) {
    FIELDS(name, face, radius, lip, rim, light, shadow, rays, shape, ring, picture, icon, ink, times, amount, from, silhouette, pressed);
    OPERATIONS(SetSprite);
}

bool ReadField(Coat& to, const Node& node, Loading& in) {
    if (node.value == "none" || node.value.empty()) return to = {}, true;
    int index = 0;
    bool good = true;
    // The order is colour, length, softness. Later items are optional and keep their present
    // values if left out.
    EachItem(node, ',', [&](const Node& part) {
        if (index == 0 && part.value == "none")
            to = {};
        else
            good &= index == 0 ? Read(to.colour, part, in) : Read(index == 1 ? to.length : to.soft, part, in);
        ++index;
    });
    // An invisible coat loses its measures too, so painting may test either the colour or the
    // length.
    if (to.colour.a <= 0) to = {};
    return good && (index <= 3 || in.Fail(node, "a colour and at most two measures"));
}

bool ReadField(Gradient& to, const Node& node, Loading& in) {
    if (node.value == "none" || node.value.empty()) return to = {}, true;
    int index = 0;
    bool good = true;
    EachItem(node, ',', [&](const Node& part) { good &= Read(index++ ? to.bottom : to.top, part, in); });
    // A single colour fills both ends.
    if (index == 1) to.bottom = to.top;
    return good && (index <= 2 || in.Fail(node, "two colours at most"));
}

void Sprite::Awake() {
    Widget::Awake();
    if (!name.empty()) ReadLook(name);
}

void Sprite::OnEnable() {
    Widget::OnEnable();
    Curtains::Note(*this);
}

void Sprite::OnDisable() {
    Widget::OnDisable();
    // Curtains keeps plain pointers, so a sprite must leave its list before it is destroyed.
    Curtains::Forget(*this);
}

void Sprite::SizeFound() {
    Widget::SizeFound();
    // The list depends on the size, so a new size must be reported.
    Curtains::Note(*this);
}

bool Sprite::LetsNothingThrough() const {
    // Rounded corners, other outlines, rings and partial fills leave gaps through which the world
    // can be seen. The picture on top does not count.
    const bool isWhole = shape.empty() && ring <= 0 && radius <= 0 && amount >= 1;
    return isWhole && std::min(face.top.a, face.bottom.a) * GetColour().a >= 1;
}

/// Finds a look by the name of a picture, or by that of a template below "Sprites" with a sprite. Each is read only once.
static const SpriteLook* FindLook(const std::string& name) {
    static std::map<std::string, std::optional<SpriteLook>> known;
    // The entry is made before the search, so a name that leads nowhere is remembered as empty and
    // not searched for again. References into a std::map stay valid even if other names are added
    // meanwhile.
    auto [found, isNew] = known.try_emplace(name);
    std::optional<SpriteLook>& look = found->second;
    if (!isNew) return look ? &*look : nullptr;
    // A picture in the atlas takes precedence over a template of the same name.
    if (Atlas::Find(name) >= 0) {
        look.emplace().picture = name;
    } else if (Template* source = Resources::Load<Template>("Sprites/" + name)) {
        // The look is read from a temporary object and copied before that object is destroyed.
        SceneObject& copy = source->Instantiate();
        if (Sprite* sprite = copy.Get<Sprite>()) look = sprite->Look();
        world.DestroyNow(copy);
    }
    return look ? &*look : nullptr;
}

bool Sprite::ReadLook(const std::string& from) {
    const SpriteLook* look = FindLook(from);
    // Assigns only the look; the other parts of the widget are kept. An unknown name changes
    // nothing.
    if (look) static_cast<SpriteLook&>(*this) = *look;
    return look;
}

void Sprite::SetSprite(const std::string& to) {
    if (to.empty() || to == name) return;
    if (!ReadLook(to)) return Log::Warn("no sprite {}", to);
    // Stored only after success, so a failed name does not count as the present one.
    name = to;
    ContentChanged();
}

void Sprite::SetLook(SpriteLook to) {
    static_cast<SpriteLook&>(*this) = std::move(to);
    ContentChanged();
}

void Sprite::SetPicture(std::string to) {
    if (picture == to) return;
    picture = std::move(to);
    LookChanged();
}

void Sprite::SetFill(float to) {
    to = std::clamp(to, 0.f, 1.f);
    if (amount == to) return;
    amount = to;
    LookChanged();
}

void Sprite::SetPressed(float to) {
    if (pressed == to) return;
    pressed = to;
    LookChanged();
}

// Only a picture without a face asks for space, namely its `icon` size. Blocks get their size from
// the layout rules.
Vec2 Sprite::ContentSize(float) { return picture.empty() || face.top.a > 0 ? Vec2(0) : Vec2(icon); }

void Sprite::MakePixelPerfect() { SetSize(size.x > 0 && size.y > 0 ? size : Vec2(icon > 0 ? icon / PICTURE_IN_BOX : 90)); }

void Sprite::Paint(Brush& brush) {
    // The forms exclude each other, and the first that applies is drawn: a shape, a ring, rays or
    // a block.
    if (!shape.empty())
        PaintShape(brush);
    else if (ring > 0)
        PaintRing(brush);
    else if (rays.colour.a > 0)
        PaintRays(brush);
    else if (face.top.a > 0 || rim.colour.a > 0 || lip.colour.a > 0)
        PaintBlock(brush);
    if (!picture.empty()) PaintPicture(brush);
}

void Sprite::PaintBlock(Brush& brush) {
    Vec2 half = Size() * 0.5f, middle{0};
    if (amount <= 0) return;
    if (amount < 1) {  // the round ends keep their shape
        float round = std::min({radius, half.x, half.y});
        bool level = from == FillFrom::left || from == FillFrom::right;
        float& length = level ? half.x : half.y;
        // `length` is half the bar, and is never less than the corner radius. With half length
        // 100, radius 20 and amount 0.3 it becomes 30, and the centre moves to -70, so the left
        // end stays at -100. At amount 0.1 it would be 20, not 10.
        float whole = std::exchange(length, std::max(length * amount, round));
        float away = from == FillFrom::left || from == FillFrom::bottom ? length - whole : whole - length;
        (level ? middle.x : middle.y) = away;
    }
    Quad& quad = brush.Add(Quad::Block, middle, half);
    // Only blocks with a lip turn grey; flat ones keep their colours.
    bool grey = brush.greyed && lip.colour.a > 0;
    float down = std::clamp(pressed, 0.f, 1.f);
    quad.radius = std::min({radius, half.x, half.y});
    // Pressing takes up to SINKS off the lip, darkens the face by up to a tenth and fades the
    // shadow.
    quad.lip = std::max(lip.length - SINKS * down, 0.f);
    quad.border = rim.length;
    quad.light = light.length;
    quad.drop = shadow.length;
    quad.blur = shadow.soft;
    Colour tint = GetColour();
    quad.top = brush.Pack(Shaded(grey ? GREY_TOP : face.top * tint, 0.1f * down));
    quad.bottom = brush.Pack(Shaded(grey ? GREY_BOTTOM : face.bottom * tint, 0.1f * down));
    quad.lipColour = brush.Pack(grey ? GREY_LIP : lip.colour * tint);
    quad.borderColour = brush.Pack(rim.colour);
    // Beyond half way down, the light edge turns into a faint dark one.
    quad.lightColour = brush.Pack(down > 0.5f && light.length > 0 ? INK.WithAlpha(0.15f) : light.colour);
    quad.shadow = brush.Pack(shadow.colour.WithAlpha(shadow.colour.a * (1 - down)));
    // The shadow's measures need no test, as it is invisible without a colour.
    bool isPlain = !quad.radius && !quad.lip && !quad.border && !quad.light && shadow.colour.a <= 0;
    if (isPlain) quad.kind = Quad::Plain;
}

void Sprite::PaintRing(Brush& brush) {
    if (amount <= 0) return;
    Quad& quad = brush.Add(Quad::Ring, {0, 0}, Size() * 0.5f);
    quad.radius = ring;
    quad.fill = amount;
    quad.top = brush.Pack(face.top * GetColour());
}

void Sprite::PaintRays(Brush& brush) {
    Quad& quad = brush.Add(Quad::Rays, {0, 0}, Size() * 0.5f);
    quad.radius = std::min({radius, quad.half.x, quad.half.y});
    // Rays use a block's fields for other values: `blur` for their length, `lip` for their
    // softness and `light` for an angle. Half a ray of 0.1309 is 7.5 degrees, so a whole one is
    // 15.
    quad.blur = rays.length;
    quad.lip = rays.soft;
    quad.light = 0.1309f;  // radians: half a ray, so that one ray points straight up and no edge is horizontal
    quad.top = brush.Pack(face.top * GetColour());
    quad.bottom = brush.Pack(face.bottom * GetColour());
    quad.lightColour = engine::Pack(rays.colour);
}

/// Draws a solid with any outline. Its shadow, side, rim, light edge and face all come from one distance field in the atlas.
void Sprite::PaintShape(Brush& brush) {
    int index = Atlas::Find(shape);
    if (index < 0) return;
    float size = std::min(Size().x, Size().y);  // shapes fill their em
    auto put = [&](float lower, float thicker, Colour top, Colour bottom) {
        PutPicture(brush, index, {0, -lower}, size, thicker, top, bottom);
    };
    // Drawn from back to front: shadow, side, rim, face. The shadow lies below the lip and is
    // slightly thicker where it is softer.
    if (shadow.colour.a > 0) {
        put(lip.length + shadow.length, shadow.soft * 0.2f, shadow.colour, shadow.colour);
        brush.Last().blur = shadow.soft;
    }
    Colour side = brush.greyed ? GREY_LIP : lip.colour, tint = GetColour();
    if (lip.length > 0)
        for (float lower : {lip.length, lip.length * 0.5f}) put(lower, rim.length, side, side);
    if (rim.length > 0) put(0, rim.length, rim.colour, rim.colour);
    Colour top = brush.greyed ? GREY_TOP : face.top * tint, bottom = brush.greyed ? GREY_BOTTOM : face.bottom * tint;
    put(0, 0, top, bottom);
    // This is the face, because it was put last; it alone gets the light edge.
    Quad& quad = brush.Last();
    quad.light = light.length;
    quad.lightColour = engine::Pack(light.colour);
    quad.lipColour = engine::Pack(side);
}

void Sprite::PaintPicture(Brush& brush) {
    int index = Atlas::Find(picture);
    if (index < 0) return;
    // A given `icon` size wins; otherwise the picture leaves a margin in the shorter side.
    float size = icon > 0 ? icon : std::min(Size().x, Size().y) * PICTURE_IN_BOX;
    bool sticker = Atlas::Get(index).channel == Stamp::STICKER;
    Colour tint = sticker ? GetColour() : ink * GetColour();
    if (brush.greyed) tint = sticker ? Colour(1, 1, 1, 0.5f) : GREY_INK;
    for (int i = 0; i < times; i++) {
        // The amount is spread over the copies in order: 0.5 of 3 gives 1.5, so the first is
        // whole, the second half and the third missing. Later parts are never larger, so the loop
        // can end at the first empty one.
        float part = std::min(amount * float(times) - float(i), 1.f);
        if (part < 0.01f) return;
        // Each copy is centred in an equal share of the width: three in 300 stand at -100, 0 and
        // 100.
        Vec2 at{(float(2 * i + 1 - times) / float(2 * times)) * Size().x, 0};
        PutPicture(brush, index, at, size, 0, tint, tint, part, from);
        if (sticker) brush.Last().radius = silhouette;
    }
}

}  // namespace engine

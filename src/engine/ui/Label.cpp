/*
 * Shapes a label's text, fits it into the widget and draws it as quads. NeedShaped() produces
 * letters measured in em, Fit() chooses the font size and the line breaks, and PaintPass() turns
 * both into places in layout units. The lines in `shaped` and the size in `fitted` are working
 * state that measuring overwrites: ContentSize() breaks the lines anew for the layout. Whatever
 * reads them for display therefore calls Fit() first.
 */
#include "engine/ui/Label.h"
#include <algorithm>
#include <cmath>
#include "engine/template/Describe.h"
#include "engine/ui/Font.h"
#include "engine/ui/atlas/Atlas.h"
#include "engine/ui/paint/Brush.h"

namespace engine {

namespace {

constexpr float LINE = 1.22f;     // distance between lines, in em
constexpr float SMALLEST = 0.8f;  // scale down to which a text may shrink
constexpr float MIDDLE = 0.345f;  // height of the middle of capital letters above the base line, in em
constexpr Colour GREYED = Colour::Hex(0x6E6078FF);

}  // namespace

DESCRIBE(Label) {
    FIELDS(text, font, heavy, align, lines, inset, marks);
    // Templates call this field "effect", although it sets the whole style.
    Field("effect", &Label::style);
    OPERATIONS(SetText);
}

bool ReadField(LabelStyle& to, const Node& node, Loading& in) {
    if (node.value == "none") return true;
    std::vector<std::string> parts;
    // The items are put one after the other into a copy of the node, so that the readers for
    // single values can be used on them.
    EachItem(node, ',', [&](const Node& part) { parts.emplace_back(part.value); });
    Node part = node;
    int effect = 0;
    if (parts.size() != 3) return in.Fail(node, "wanted: outline or shadow, its colour, its width");
    part.value = parts[0];
    if (!ReadEnum(effect, part, in, EnumText(LabelEffect{}))) return false;
    to.effect = LabelEffect(effect);
    part.value = parts[1];
    // The colour "none" switches the effect off, but the width after it must still be readable.
    if (parts[1] == "none")
        to.effect = LabelEffect::none;
    else if (!Read(to.colour, part, in))
        return false;
    part.value = parts[2];
    // One width serves both directions: "outline,1C733C,2.4" gives a distance of 2.4, 2.4.
    return Read(to.distance.x, part, in) && (to.distance.y = to.distance.x, true);
}

void Label::SetText(std::string to) {
    if (text == to) return;
    text = std::move(to);
    // Without this, NeedShaped() would keep the letters of the old text.
    isShaped = false;
    ContentChanged();
}

void Label::SetStyle(LabelStyle to) {
    style = to;
    LookChanged();
}

// The shaped letters stay valid, because they are measured in em; only the space that they need
// changes.
void Label::SetFontSize(float to) {
    if (font == to) return;
    font = to;
    ContentChanged();
}

void Label::NeedShaped() {
    // Letters refer to atlas pictures by index, so they are shaped again when the atlas has a new
    // generation.
    if (isShaped && shaped.generation == Atlas::Generation()) return;
    shaped.Shape(text, GetFace(), marks);
    isShaped = true;
}

Face& Label::GetFace() const { return (heavy ? Font::Header() : Font::Normal())->GetFace(); }

// Only paragraphs are measured with line breaks. Other labels ask for their full unshrunk width,
// and a `width` of 0 means no limit. With font 34, one line needs a height of 34 * (1.22 + 0.03) =
// 42.5; an empty text needs none.
Vec2 Label::ContentSize(float width) {
    NeedShaped();
    float room = (width - 2 * inset) / font;
    shaped.BreakLines(lines || width <= 0 ? 0 : room, 0);
    return {std::ceil(shaped.width * font) + 2 * inset, text.empty() ? 0 : font * (LINE * float(shaped.lines.size()) + 0.03f)};
}

Vec2 Label::PrintedSize() {
    Fit();
    return Vec2(shaped.width, LINE * float(shaped.lines.size())) * fitted;
}

/// Whether the text, at this size, has at most `most` lines and fits into the widget.
bool Label::FitsIn(float size, float room, int most) {
    shaped.BreakLines(room / size, 0);
    int count = int(shaped.lines.size());
    // Stored even if this size fails: after the last attempt, Fit() goes on with the smallest
    // size.
    fitted = size;
    // A single line may be higher than the widget. Several lines must fit, with a tolerance of 0.2
    // em.
    return count <= most && (count == 1 || size * LINE * float(count) <= Size().y + 0.2f * size) && shaped.width * size <= room + 0.1f;
}

/// Numbers and times stay on one line, because in two lines they would look like two numbers.
static bool IsNumber(std::string_view text) { return text.find_first_not_of("0123456789,./:") == text.npos; }

void Label::Fit() {
    NeedShaped();
    float room = Size().x - 2 * Margin();
    // Without a limit, this gives the natural width and the lines that the text itself asks for.
    shaped.BreakLines(0, 0);
    fitted = font;
    if (room <= 0 || text.empty()) return;
    int own = int(shaped.lines.size());  // lines that its own line feeds make
    // One line is enough if shrinking to 80% makes it fit. A text 10 em wide at font 34 needs 340;
    // in a room of 300 it passes, as 272 <= 300, and gets the size 300 / 10 = 30. Numbers may
    // shrink further.
    if (lines == 1 && (shaped.width * font * SMALLEST <= room || IsNumber(text))) {
        fitted = std::min(font, room / shaped.width);
        // With line feeds the height counts too, but it shrinks the text to no less than 80%.
        if (own > 1) fitted = std::min(fitted, std::max(Size().y / (LINE * float(own)), font * SMALLEST));
        return;
    }
    // A label meant for one line may use two from here on.
    int most = lines == 0 ? 100000 : std::max(lines, 2);
    // The largest size that fits wins. Left and right aligned paragraphs keep their lines filled;
    // all others are balanced.
    for (float size : {1.f, 0.94f, 0.87f, SMALLEST})
        if (FitsIn(font * size, room, most)) return lines || align == Align::centre ? Balance(room) : void();
    // Nothing fitted, so as many lines are kept as the height holds at 80%, and at least one. With
    // font 34 and height 80: (80 + 5.44) / 33.18 = 2.57, so two lines.
    int fitting = int((Size().y + 0.2f * fitted) / (fitted * LINE));
    shaped.BreakLines(room / fitted, std::clamp(fitting, 1, most));
}

/// Makes lines equally long, which looks better than long ones followed by a single word.
void Label::Balance(float room) {
    std::size_t count = shaped.lines.size();
    const bool isSplit = shaped.splits;
    float low = 0, high = room / fitted;
    // Searches for the narrowest room that gives no more lines, no overflow and the same `splits`.
    // Eight halvings leave an uncertainty of 1/256 of the room.
    for (int i = 0; i < 8 && count > 1; ++i) {
        float middle = (low + high) / 2;
        shaped.BreakLines(middle, 0);
        (shaped.lines.size() > count || shaped.width > middle || shaped.splits != isSplit ? low : high) = middle;
    }
    // The last attempt may have failed, whereas `high` is the narrowest room known to work.
    shaped.BreakLines(high, 0);
}

// Measured from the widget's centre. With width 200 and margin 10, a line of 60 starts at -90, -30
// or 30 for left, centre or right.
float Label::LineStart(float width) const {
    if (align == Align::left) return Margin() - Size().x / 2;
    return align == Align::right ? Size().x / 2 - Margin() - width : -width / 2;
}

float Label::PenAfter(std::size_t bytes) {
    Fit();
    // Uses the width of the whole text, since that decides where the line starts on screen; the
    // first bytes alone only give the distance from there.
    float start = LineStart(shaped.width * fitted);
    ShapedText part;
    part.Shape(std::string_view(text).substr(0, bytes), GetFace(), marks);
    return start + (part.letters.empty() ? 0 : part.letters.back().end * fitted);
}

/// Draws all shadows, then all outlines, then all letters, so that no outline covers the neighbouring letter.
void Label::Paint(Brush& brush) {
    if (text.empty()) return;
    Fit();
    // The effect shrinks with the text.
    Vec2 distance = style.distance * (fitted / font);
    if (!brush.greyed && style.effect == LabelEffect::shadow) PaintPass(brush, {0, -distance.y}, 0, &style.colour);
    if (!brush.greyed && style.effect == LabelEffect::outline) {
        // A first copy, 0.65 of the width lower, makes the outline heavier at the bottom.
        PaintPass(brush, {0, -0.65f * distance.y}, distance.x, &style.colour);
        PaintPass(brush, {0, 0}, distance.x, &style.colour);
    }
    PaintPass(brush, {0, 0}, 0, nullptr);
}

/// Draws all letters once. With a colour, they form a layer behind the text, which leaves out emoji and other coloured pictures.
void Label::PaintPass(Brush& brush, Vec2 offset, float thicker, const Colour* colour) {
    float size = fitted, height = size * LINE * float(shaped.lines.size() - 1);
    // The base line of the first line, with y pointing up and the lines centred on 0. Two lines of
    // size 30 have theirs at 18.3 - 10.35 = 7.95 and at -28.65.
    float pen = height / 2 - size * MIDDLE;
    for (const ShapedText::Line& line : shaped.lines) {
        float start = LineStart(line.width * size);
        auto paint = [&](const ShapedText::Letter& letter, float x) {
            if (letter.picture < 0) return;
            const Stamp& picture = Atlas::Get(letter.picture);
            bool sticker = picture.channel == Stamp::STICKER;
            if (sticker && colour) return;
            float em = size * letter.scale;
            Vec2 half = Vec2(picture.width, picture.height) * em * 0.5f;
            Vec2 corner{start + x * size + picture.left * em, pen + letter.y * size + picture.bottom * em};
            Quad& quad = brush.Add(Quad::Kind(picture.channel), corner + half + offset, half);
            quad.picture = {picture.u0, picture.v0, picture.u1, picture.v1};
            // The colour of a layer comes first, then a colour mark, which therefore survives
            // greying, then grey or the widget's own colour.
            Colour ink = colour ? *colour : letter.colour ? Colour::Hex(letter.colour) : brush.greyed ? GREYED : GetColour();
            if (sticker) {
                ink = Colour(1, 1, 1, brush.greyed ? 0.5f : 1);
            } else {
                quad.radius = 2 * Atlas::REACH / Atlas::EM * em;
                quad.border = (heavy ? 0.025f * em : 0) + thicker;
            }
            quad.top = quad.bottom = brush.Pack(ink);
        };
        for (int i = line.first; i < line.first + line.count; ++i) paint(shaped.letters[i], shaped.letters[i].x - line.start);
        // The width of a cut line includes the ellipsis, so it is placed to end there.
        if (line.cut) paint(shaped.ellipsis, line.width - shaped.ellipsis.end);
        pen -= size * LINE;
    }
}

}  // namespace engine

#pragma once
#include <string>
#include "engine/base/NamedEnum.h"
#include "engine/ui/Widget.h"
#include "engine/ui/atlas/Text.h"

namespace engine {

NAMED_ENUM(LabelEffect, none, shadow, outline)
NAMED_ENUM(Align, left, centre, right)

/// What is drawn behind a label's letters. In a template: "outline,1C733C,2.4" or "shadow,3B2553,3".
struct LabelStyle {
    LabelEffect effect = LabelEffect::none;
    Colour colour{0, 0, 0};
    Vec2 distance{2};
};
bool ReadField(LabelStyle& to, const Node& node, Loading& in);

/// Shows a text, which may contain emoji, ":coin:" and colour marks "[FF8800]...[-]". If it is too long for its widget, it is shrunk to
/// no less than 80%, then broken into two lines, then cut off with "…". Paragraphs (`lines` 0) are broken into lines first; numbers are
/// only shrunk.
class Label : public Widget {
    struct Description;

public:
    const std::string& Text() const { return text; }
    void SetText(std::string to);

    const LabelStyle& Style() const { return style; }
    void SetStyle(LabelStyle to);
    void SetFontSize(float to);

    /// The text as it is displayed: its size in layout units, and the factor by which it was shrunk.
    Vec2 PrintedSize();
    float Shrinking() { return Fit(), fitted / font; }
    bool IsCut() { return Fit(), shaped.lines.back().cut; }  // it ends in "…"
    /// The x position behind the first bytes of a text on one line, such as for a caret.
    float PenAfter(std::size_t bytes);

protected:
    void Paint(Brush& brush) override;
    Vec2 ContentSize(float width) override;

private:
    Face& GetFace() const;
    float Margin() const { return inset + pad.x; }
    void NeedShaped();
    void Fit();
    bool FitsIn(float size, float room, int most);
    void Balance(float room);
    float LineStart(float width) const;
    void PaintPass(Brush& brush, Vec2 offset, float thicker, const Colour* colour);

    std::string text;
    float font = 34;  // size of an em, in layout units
    bool heavy = false;
    Align align = Align::centre;
    int lines = 1;      // that it should have; 0 = as many as it needs
    float inset = 0;    // kept free at both sides, in layout units
    bool marks = true;  // whether it interprets colour marks
    LabelStyle style;

    ShapedText shaped;
    bool isShaped = false;
    float fitted = 0;  // `font` after shrinking
};

}  // namespace engine

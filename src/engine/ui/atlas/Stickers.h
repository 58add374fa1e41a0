#pragma once
#include <string_view>

namespace engine {

/// Draws an emoji of the colour font with a white edge and a small shadow. −1 when the font lacks it.
int DrawEmoji(std::string_view text);
/// The same for a glyph that shaping has chosen.
int DrawEmojiGlyph(unsigned glyph);

/// No font has our coin: discs and a star. A lying one makes heaps.
int DrawCoin(bool lying);

}  // namespace engine

#pragma once
#include <string_view>

namespace engine {

/// Draws an emoji of the colour font with a white edge and a small shadow. Returns its number in the atlas, or -1 if the font lacks it.
int DrawEmoji(std::string_view text);
/// The same for a glyph from a text that has been shaped.
int DrawEmojiGlyph(unsigned glyph);

/// Draws our coin, which no font has. Lying ones are for heaps.
int DrawCoin(bool lying);

}  // namespace engine

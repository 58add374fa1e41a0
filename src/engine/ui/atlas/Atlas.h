#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// One thing in the atlas. Letters and shapes are distances in one colour channel; stickers are colours.
struct Stamp {
    static constexpr int STICKER = 4;
    float u0 = 0, v0 = 0, u1 = 0, v1 = 0;               // in the atlas, 0..1
    float left = 0, bottom = 0, width = 0, height = 0;  // around the pen or the centre, in em
    int channel = 0;                                    // 0..3: distances; STICKER
};

/// The one picture from which every letter, shape and sticker of the panels is drawn.
/// The content build bakes what our texts use; other letters join while the game runs. When it is full, those are dropped and gathered
/// anew.
class Atlas {
public:
    static constexpr int WIDTH = 2048, HEIGHT = 3072;
    static constexpr int STICKERS = 576;  // where they begin: letters and stickers of our texts take equally many rows
    static constexpr float EM = 48;       // pixels of a letter's em
    static constexpr float REACH = 8;     // pixels in which distances go from the edge to nothing

    /// False when the file is missing or not ours; the atlas then fills itself as texts come.
    static bool Load(const std::string& file);
    static bool Save(const std::string& file);

    /// A picture by its name: a drawn shape ("star"), "coin", or an emoji. −1 when there is none.
    static int Find(std::string_view name);
    static const Stamp& Get(int picture);
    /// Grows when pictures were dropped: whoever keeps their numbers asks for them again.
    static int Generation();
    /// Makes every text look its letters up again, such as after a change of font.
    static void Renew();

    struct Area {
        int x0 = WIDTH, y0 = HEIGHT, x1 = 0, y1 = 0;
    };
    /// What changed since the last call, for the graphics card.
    static Area TakeChanged();
    static void ChangeAll();
    static int Rows();                    // that are in use
    static const std::uint8_t* Pixels();  // RGBA, row by row
    /// The graphics card has them now: gives back the memory of what can come from the baked file again.
    static void Release();

    // ---- for those who draw pictures into it

    /// Room for a picture; −1 when there is none left. `unit`: em per pixel.
    static int Add(int width, int height, int channel, float left, float bottom, float unit);
    static std::uint8_t* Pixel(const Stamp& picture, int x, int y);
    /// A letter of a face, or −1 if it has not been drawn yet.
    static int FindLetter(int face, unsigned glyph);
    static void KeepLetter(int face, unsigned glyph, int picture);
    /// Spreads letters and shapes over the four channels.
    static int NextChannel();
};

}  // namespace engine

#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A picture in the atlas. Letters and shapes are distance fields in one colour channel; stickers have colours.
struct Stamp {
    static constexpr int STICKER = 4;
    float u0 = 0, v0 = 0, u1 = 0, v1 = 0;               // place in the atlas, 0..1
    float left = 0, bottom = 0, width = 0, height = 0;  // relative to the pen or the centre, in em
    int channel = 0;                                    // 0..3 = distance field in that channel; or STICKER
};

/// The texture from which all letters, shapes and stickers of the user interface are drawn. The content build draws what our texts need;
/// other letters are added while the game runs. When the atlas is full, these are dropped, and those still in use are added again.
class Atlas {
public:
    static constexpr int WIDTH = 2048, HEIGHT = 3072;
    static constexpr int STICKERS = 576;  // column where they begin; letters and stickers of our texts then take equally many rows
    static constexpr float EM = 48;       // pixels in an em of letters
    static constexpr float REACH = 8;     // pixels over which distances fall from the edge to zero

    /// Returns false if the file is missing or has another format. The atlas is then filled while the game runs.
    static bool Load(const std::string& file);
    static bool Save(const std::string& file);

    /// Returns the number of a picture: a shape ("star"), "coin", or an emoji; -1 if there is none. It is drawn at its first use.
    static int Find(std::string_view name);
    static const Stamp& Get(int picture);
    /// Incremented when pictures have been dropped. Their numbers must then be looked up again.
    static int Generation();
    /// Makes all texts look up their letters again, such as after a change of font.
    static void Renew();

    struct Area {
        int x0 = WIDTH, y0 = HEIGHT, x1 = 0, y1 = 0;
    };
    /// The area that has changed since the last call and must be uploaded.
    static Area TakeChanged();
    static void ChangeAll();
    static int Rows();                    // number of rows in use
    static const std::uint8_t* Pixels();  // RGBA, row by row
    /// To be called after an upload. Frees the memory of all pixels that can be read from the baked file again.
    static void Release();

    // ---- for functions that draw pictures into the atlas

    /// Reserves space for a picture and returns its number, or -1 if there is none left. `unit` is the size of a pixel in em.
    static int Add(int width, int height, int channel, float left, float bottom, float unit);
    static std::uint8_t* Pixel(const Stamp& picture, int x, int y);
    /// The picture of a letter, or -1 if it has not been drawn yet.
    static int FindLetter(int face, unsigned glyph);
    static void KeepLetter(int face, unsigned glyph, int picture);
    /// The channel with the most free space, for the next letter or shape.
    static int NextChannel();
};

}  // namespace engine

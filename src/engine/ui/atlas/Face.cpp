/*
 * Opens fonts when they are first needed, shapes texts with HarfBuzz and draws glyphs with
 * FreeType. A text usually passes through Writing, which picks a font that has its characters,
 * then Shape, which yields glyph numbers and positions, and then Letter, which turns each glyph
 * number into a picture in the atlas. Whatever needs the font's data gets it through Open, so the
 * order of the calls does not matter.
 */
#include "engine/ui/atlas/Face.h"
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H
#include <hb-ft.h>
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include "engine/ui/atlas/Atlas.h"
#include "engine/ui/atlas/Stickers.h"
#include "engine/ui/atlas/Text.h"

namespace engine {

struct Face::File {
    ~File() {
        // The shaper holds its own reference to the face, so FT_Done_Face gives back just the one
        // from FT_New_Face.
        hb_buffer_destroy(buffer);
        hb_font_destroy(shaper);
        FT_Done_Face(face);
    }
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    hb_buffer_t* buffer = nullptr;
};

namespace {

constexpr const char* EMOJI = "NotoColorEmoji";

/// Font names, and their files in Debian's packages. The first one is the standard font of the game.
constexpr const char* FONTS[][2] = {
    {"NanumSquareRound", "nanum/NanumSquareRoundB.ttf"},
    {"NanumSquareRoundLight", "nanum/NanumSquareRoundR.ttf"},
    {EMOJI, "noto/NotoColorEmoji.ttf"},
    {"Quicksand", "quicksand/Quicksand-Bold.ttf"},
    {"NotoSansThai", "noto/NotoSansThai-Bold.ttf"},
    {"NotoSansCJK", "../opentype/noto/NotoSansCJK-Bold.ttc"},
};

// The library is never closed, so faces that are destroyed when the program ends can still use it.
// Both distance renderers get the same spread, which must equal the REACH that shapes use, or
// letters and shapes would have edges of different softness.
FT_Library Library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        int reach = int(Atlas::REACH);
        FT_Property_Set(made, "sdf", "spread", &reach);
        FT_Property_Set(made, "bsdf", "spread", &reach);
        return made;
    }();
    return library;
}

}  // namespace

std::vector<std::unique_ptr<Face>>& Face::All() {
    // A font's number is its index in FONTS and part of the key under which the atlas keeps
    // letters, also in the baked file. After a change of order, a baked atlas would return letters
    // of the wrong font. Named relies on index 0 and Emoji on index 2.
    static std::vector<std::unique_ptr<Face>> all = [] {
        std::vector<std::unique_ptr<Face>> made;
        for (auto& [name, path] : FONTS)
            made.emplace_back(new Face(name, std::string("/usr/share/fonts/truetype/") + path, int(made.size())));
        return made;
    }();
    return all;
}

bool Face::Exists(std::string_view name) {
    return std::any_of(All().begin(), All().end(), [&](auto& face) { return face->name == name && std::filesystem::exists(face->path); });
}

Face& Face::Named(std::string_view name) {
    for (auto& face : All())
        if (face->name == name && (face->file || std::filesystem::exists(face->path))) return *face;
    return *All()[0];
}

Face& Face::Emoji() {
    static Face& emoji = *All()[2];
    return emoji;
}

Face::File& Face::Open() {
    if (file) return *file;
    file = std::make_shared<File>();
    if (FT_New_Face(Library(), path.c_str(), 0, &file->face)) {
        std::fprintf(stderr, "cannot open the font %s: install what tools/packages.txt names\n", path.c_str());
        std::exit(1);
    }
    // The emoji font has pictures of fixed size, so its first size is selected; other fonts are
    // scaled to 48 pixels per em. This must come before the shaper is created, which takes its
    // scale from the face.
    bool colour = name == EMOJI;
    if (colour)
        FT_Select_Size(file->face, 0);
    else
        FT_Set_Pixel_Sizes(file->face, 0, int(Atlas::EM));
    file->shaper = hb_ft_font_create_referenced(file->face);
    hb_ft_font_set_load_flags(file->shaper, colour ? FT_LOAD_COLOR : FT_LOAD_NO_HINTING);
    file->buffer = hb_buffer_create();
    return *file;
}

bool Face::Has(unsigned character) { return FT_Get_Char_Index(Open().face, character) != 0; }

Face& Face::Writing(std::string_view text) {
    // Characters up to '~' and emoji are not checked, so a plain English text stays with this font
    // without opening it. The loop ends because TakeCharacter shortens `rest`.
    auto writes = [&](Face& face) {
        for (std::string_view rest = text; !rest.empty();)
            if (unsigned character = TakeCharacter(rest); character > '~' && !IsEmoji(character) && !face.Has(character)) return false;
        return true;
    };
    if (writes(*this)) return *this;
    // The file must exist before `writes` is called, since Has opens the font and Open ends the
    // program if that fails.
    for (auto& face : All())
        if (face->name != EMOJI && std::filesystem::exists(face->path) && writes(*face)) return *face;
    return *this;
}

void Face::Shape(std::string_view text, ShapedRun& to) {
    to.letters.clear();
    File& f = Open();
    hb_buffer_clear_contents(f.buffer);
    hb_buffer_add_utf8(f.buffer, text.data(), int(text.size()), 0, -1);
    hb_buffer_guess_segment_properties(f.buffer);
    hb_shape(f.shaper, f.buffer, nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* info = hb_buffer_get_glyph_infos(f.buffer, &count);
    const hb_glyph_position_t* place = hb_buffer_get_glyph_positions(f.buffer, &count);
    // HarfBuzz gives lengths in 1/64 pixel here: an advance of 1536 is 24 pixels, or 0.5 em.
    constexpr float UNIT = 1 / (64 * Atlas::EM);
    for (unsigned i = 0; i < count; ++i)
        to.letters.push_back({info[i].codepoint, info[i].cluster, float(place[i].x_offset) * UNIT, float(place[i].y_offset) * UNIT,
                              float(place[i].x_advance) * UNIT});
}

int Face::Letter(unsigned glyph) {
    // FindLetter returns -1 for a letter not tried yet, so one without a picture is kept as -2. A
    // space is thus not rendered again at each use.
    if (int known = Atlas::FindLetter(number, glyph); known != -1) return known == -2 ? -1 : known;
    int drawn = name == EMOJI ? DrawEmojiGlyph(glyph) : DrawLetter(glyph);
    // Must follow the drawing: Atlas::Add may drop the new pictures and their letters, and an
    // entry made earlier would be lost.
    Atlas::KeepLetter(number, glyph, drawn < 0 ? -2 : drawn);
    return drawn;
}

int Face::DrawLetter(unsigned glyph) {
    FT_Face face = Open().face;
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING)) return -1;
    // Distances are computed from the rendered letter: much faster than from its curves, without a visible difference.
    FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL);
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_SDF)) return -1;
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    // The size includes the spread of 8 pixels on each side: a letter of 20 x 30 pixels takes 36 x
    // 46.
    int width = int(bitmap.width), height = int(bitmap.rows), channel = Atlas::NextChannel();
    if (!width || !height) return -1;
    int index = Atlas::Add(width, height, channel, float(face->glyph->bitmap_left) / Atlas::EM,
                           float(face->glyph->bitmap_top - height) / Atlas::EM, 1 / Atlas::EM);
    if (index < 0) return -1;
    // Writes a single channel, because the other three may hold other letters at the same pixels.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) Atlas::Pixel(Atlas::Get(index), x, y)[channel] = bitmap.buffer[y * bitmap.pitch + x];
    return index;
}

bool Face::DrawColours(unsigned glyph, const std::function<void(int, int, const std::uint8_t*, int)>& use) {
    FT_Face face = Open().face;
    if (FT_Load_Glyph(face, glyph, FT_LOAD_COLOR)) return false;
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || !bitmap.width) return false;
    // The pixels belong to FreeType and last until the next glyph is loaded, so `use` must copy
    // what it wants to keep.
    use(int(bitmap.width), int(bitmap.rows), bitmap.buffer, bitmap.pitch);
    return true;
}

}  // namespace engine

/*
 * Checks which encoded bytes Picture::Read accepts. The limit Picture::MOST is tried from both
 * sides, as a width through PNG and as a height through JPEG; other formats, empty input and bare
 * signatures must give nothing.
 */
#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>
#include "engine/draw/pictures/Picture.h"

namespace engine {

static std::string ToJpeg(int width, int height) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
    std::string bytes(1 << 20, '\0');
    SDL_RWops* out = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    EXPECT_EQ(IMG_SaveJPG_RW(surface, out, 0, 90), 0);
    // The write position is the length of the JPEG, so it cuts the unused rest of the megabyte; it
    // has to be asked before out is closed.
    bytes.resize(std::size_t(SDL_RWtell(out)));
    SDL_RWclose(out);
    SDL_FreeSurface(surface);
    return bytes;
}

/// Pictures also come from other players and foreign hosts, so their format and size are restricted.
TEST(Picture, ReadsPngAndJpegOfABearableSizeOnly) {
    const auto jpeg = Picture::Read(ToJpeg(300, 20));
    ASSERT_TRUE(jpeg);
    EXPECT_EQ(jpeg->width * jpeg->height, 6000);
    EXPECT_TRUE(Picture::Read(Picture(Picture::MOST, 1).ToPng()));
    EXPECT_FALSE(Picture::Read(Picture(Picture::MOST + 1, 1).ToPng()));
    EXPECT_TRUE(Picture::Read(ToJpeg(1, Picture::MOST)));
    EXPECT_FALSE(Picture::Read(ToJpeg(1, Picture::MOST + 1)));

    // The length is given because a string made from the pointer alone would end at the first zero
    // byte.
    const std::string gif("GIF89a\1\0\1\0\x80\0\0\0\0\0\xff\xff\xff,\0\0\0\0\1\0\1\0\0\2\2D\1\0;", 35);
    const std::string svg = "<svg width='9' height='9'/>", xpm = "/* XPM */\nstatic char*a[]={\"1 1 1 1\",\"a c red\",\"a\"};";
    for (const std::string& other : {gif, svg, xpm, std::string(), std::string("\xff\xd8"), std::string("\x89PNG\r\n\x1a\n")})
        EXPECT_FALSE(Picture::Read(other)) << other;
}

}  // namespace engine

#pragma once
#include <cstddef>
#include <span>
#include <vector>
#include "engine/ui/paint/Quad.h"

namespace engine {

/// Draws quads with OpenGL. They stay on the graphics card until they change.
class Canvas {
public:
    static constexpr int MOST_PLACES = 256;

    /// Begins a picture of that size in pixels. Other code may draw between the calls that follow. Returns true if there is a new OpenGL
    /// context: places and quads must then be set again.
    bool Begin(Vec2 size);
    void SetPlaces(std::span<const PanelPlace> places);
    void SetQuads(std::span<const Quad> quads);
    void Draw(QuadProgram program, unsigned photo, std::size_t first, std::size_t count);  // `photo` is an OpenGL texture; 0 = the atlas

private:
    void Open();
    void NeedProgram(int program);
    void Use(int program, unsigned photo, Vec2 halfScreen);
    void TryNext();
    void NeedAtlas();
    void UploadAtlas();
    void UploadRows(int x0, int y0, int x1, int y1);
    void PointTo(std::size_t first);

    unsigned programs[quadPrograms]{}, quadBuffer = 0, placeBuffer = 0, vertexArray = 0, atlas = 0, photoSampler = 0;
    int screen[quadPrograms]{}, atlasRows = 0;
    std::size_t room = 0;
    int pictures = 0, tried = 0, triedIn = 0;
    int context = 0;  // the OpenGL context in which all of the above was made
    Vec2 half{0};
};

}  // namespace engine

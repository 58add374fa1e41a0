#include "engine/ui/paint/Canvas.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <string>
#include <utility>
#include "engine/draw/gl/Context.h"
#include "engine/draw/gl/Program.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/ui/atlas/Atlas.h"
#include "engine/ui/paint/Shaders.h"

namespace engine {

namespace {

GLuint Link(int program) {
    std::string which = "#define PROGRAM " + std::to_string(program) + "\n";
    GLuint made = gl::LinkProgram(which + quadVertexShader, which + quadPixelShader);
    glUniformBlockBinding(made, glGetUniformBlockIndex(made, "Places"), 0);
    return made;
}

const void* Offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

/// Halves width and height by averaging four pixels. `stride` is the number of bytes in a row of the original.
std::vector<std::uint8_t> Halved(const std::uint8_t* from, std::size_t stride, int width, int height) {
    std::vector<std::uint8_t> to(std::size_t(width / 2) * (height / 2) * 4);
    std::uint8_t* next = to.data();
    for (int y = 0; y < height / 2; ++y, from += 2 * stride)
        for (const std::uint8_t *p = from, *below = from + stride, *end = from + std::size_t(width / 2) * 8; p < end; p += 8, below += 8)
            for (int c = 0; c < 4; ++c) *next++ = std::uint8_t((p[c] + p[c + 4] + below[c] + below[c + 4] + 2) / 4);
    return to;
}

}  // namespace

void Canvas::Open() {
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &quadBuffer);
    glGenBuffers(1, &placeBuffer);
    glBindBuffer(GL_UNIFORM_BUFFER, placeBuffer);
    glBufferData(GL_UNIFORM_BUFFER, MOST_PLACES * sizeof(PanelPlace), nullptr, GL_DYNAMIC_DRAW);
    glBindVertexArray(vertexArray);
    for (GLuint i = 0; i < 12; ++i) {
        glEnableVertexAttribArray(i);
        glVertexAttribDivisor(i, 1);
    }
    glBindVertexArray(0);
    glGenSamplers(1, &photoSampler);  // photos must not repeat at their edges, whatever their own texture says
    for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glSamplerParameteri(photoSampler, side, GL_CLAMP_TO_EDGE);
    for (GLenum size : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glSamplerParameteri(photoSampler, size, GL_LINEAR);
}

/// Creates the atlas texture. It is no higher than needed, since a software renderer fills all of it at the start. Growing it takes as long
/// as a frame, so it gets some spare rows.
void Canvas::NeedAtlas() {
    constexpr int SPARE = 256, STEP = 128;
    if (atlasRows > 0 && Atlas::Rows() <= atlasRows) return;
    atlasRows = std::min(Atlas::HEIGHT, (Atlas::Rows() + SPARE + STEP - 1) / STEP * STEP);
    glDeleteTextures(1, &atlas);
    glGenTextures(1, &atlas);
    glBindTexture(GL_TEXTURE_2D, atlas);
    glTexStorage2D(GL_TEXTURE_2D, 3, GL_RGBA8, Atlas::WIDTH, atlasRows);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    Atlas::ChangeAll();
}

void Canvas::NeedProgram(int program) {
    if (programs[program]) return;
    programs[program] = Link(program);
    screen[program] = glGetUniformLocation(programs[program], "uHalf");
}

void Canvas::UploadAtlas() {
    NeedAtlas();
    const Atlas::Area area = Atlas::TakeChanged();
    if (area.x0 >= area.x1) return;
    glBindTexture(GL_TEXTURE_2D, atlas);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    constexpr int SLICE = 128;  // rows: for each upload, the driver may need memory for a copy
    for (int y = area.y0 / 4 * 4; y < area.y1; y += SLICE) UploadRows(area.x0, std::max(y, area.y0), area.x1, std::min(y + SLICE, area.y1));
    Atlas::Release();
}

/// Also uploads smaller copies (mipmaps) of stickers. Letters are always read at full size.
void Canvas::UploadRows(int x0, int y0, int x1, int y1) {
    glPixelStorei(GL_UNPACK_ROW_LENGTH, Atlas::WIDTH);
    const std::uint8_t* pixels = Atlas::Pixels();
    glTexSubImage2D(GL_TEXTURE_2D, 0, x0, y0, x1 - x0, y1 - y0, GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels + (std::size_t(y0) * Atlas::WIDTH + x0) * 4);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);

    int x = std::max(x0, Atlas::STICKERS) / 4 * 4, y = y0 / 4 * 4;
    int width = (x1 - x + 3) / 4 * 4, height = std::min((y1 - y + 3) / 4 * 4, Atlas::HEIGHT - y);
    if (width <= 0) return;
    std::vector<std::uint8_t> part;
    const std::uint8_t* from = pixels + (std::size_t(y) * Atlas::WIDTH + x) * 4;
    std::size_t stride = std::size_t{4} * Atlas::WIDTH;
    for (int level = 1; level <= 2; ++level) {
        part = Halved(from, stride, width, height);
        width /= 2, height /= 2, x /= 2, y /= 2;
        from = part.data(), stride = std::size_t(width) * 4;
        glTexSubImage2D(GL_TEXTURE_2D, level, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, part.data());
    }
}

bool Canvas::Begin(Vec2 size) {
    bool isNew = context != gl::Context::Current();
    if (isNew) {
        *this = {};
        context = gl::Context::Current();
        Open();
    }
    half = size * 0.5f;
    if (++pictures > 1) UploadAtlas();
    return isNew;
}

void Canvas::SetPlaces(std::span<const PanelPlace> places) {
    glBindBuffer(GL_UNIFORM_BUFFER, placeBuffer);
    glBufferSubData(GL_UNIFORM_BUFFER, 0, GLsizeiptr(places.size_bytes()), places.data());
}

void Canvas::SetQuads(std::span<const Quad> quads) {
    glBindBuffer(GL_ARRAY_BUFFER, quadBuffer);
    if (quads.size() > room) {
        room = quads.size() * 3 / 2 + 256;
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(room * sizeof(Quad)), nullptr, GL_DYNAMIC_DRAW);
    }
    glBufferSubData(GL_ARRAY_BUFFER, 0, GLsizeiptr(quads.size_bytes()), quads.data());
}

void Canvas::PointTo(std::size_t first) {
    glBindBuffer(GL_ARRAY_BUFFER, quadBuffer);
    std::size_t start = first * sizeof(Quad);
    for (GLuint i = 0; i < 5; ++i) glVertexAttribPointer(i, 4, GL_FLOAT, GL_FALSE, sizeof(Quad), Offset(start + 16 * i));
    for (GLuint i = 0; i < 6; ++i)
        glVertexAttribPointer(5 + i, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Quad), Offset(start + offsetof(Quad, top) + 4 * i));
    glVertexAttribIPointer(11, 2, GL_UNSIGNED_SHORT, sizeof(Quad), Offset(start + offsetof(Quad, kind)));
}

void Canvas::Use(int program, unsigned photo, Vec2 halfScreen) {
    NeedProgram(program);
    glUseProgram(programs[program]);
    glUniform2f(screen[program], halfScreen.x, halfScreen.y);
    glBindTexture(GL_TEXTURE_2D, photo ? photo : atlas);
    glBindSampler(0, photo ? photoSampler : 0);
}

/// With a software renderer, the first use of a program takes long. The first picture uses the programs that it needs. Each later one tries
/// another program by drawing a quad too small to be seen, so that nobody has to wait for it later.
void Canvas::TryNext() {
    if (pictures <= 2 || tried == quadPrograms || std::exchange(triedIn, pictures) == pictures) return;
    const int program = tried++;
    Texture photo{Picture(3, 3)};
    Use(program, program == int(QuadProgram::Photo) ? photo.Handle() : 0, Vec2(1e9f));
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, 1);
    if (tried == quadPrograms) glReleaseShaderCompiler();  // frees seven megabytes
}

void Canvas::Draw(QuadProgram program, unsigned photo, std::size_t first, std::size_t count) {
    if (!atlas && program <= QuadProgram::Shapes) UploadAtlas();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, placeBuffer);
    glActiveTexture(GL_TEXTURE0);
    glBindVertexArray(vertexArray);
    PointTo(first);
    Use(int(program), photo, half);
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(count));
    if (count > 0) TryNext();
    glBindVertexArray(0);
    glBindSampler(0, 0);
}

}  // namespace engine

/*
 * Turns a vertex and a pixel text into a linked OpenGL ES program and owns its handle. The
 * constructor puts the precision lines, the defines and the View block before both texts, links
 * them, and then ties uniform blocks and samplers to fixed binding points and texture units.
 */
#include "engine/draw/gl/Program.h"
#include <GLES3/gl3.h>
#include <utility>
#include "engine/base/Log.h"
#include "engine/draw/gl/Shaders.h"

namespace engine::gl {

static void Attach(GLuint program, GLenum kind, const std::string& text) {
    // GLSL wants #version at the very start, so it goes in front of the precision lines and
    // defines too.
    std::string whole = "#version 300 es\n" + text;
    const char* start = whole.c_str();
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        char what[2000] = "";
        glGetShaderInfoLog(shader, sizeof what, nullptr, what);
        Log::Error("A shader does not compile: {}", what);
    }
    glAttachShader(program, shader);
    glDeleteShader(shader);  // takes effect when the program is deleted
}

unsigned LinkProgram(const std::string& vertex, const std::string& pixel) {
    GLuint program = glCreateProgram();
    Attach(program, GL_VERTEX_SHADER, vertex);
    Attach(program, GL_FRAGMENT_SHADER, pixel);
    glLinkProgram(program);
    return program;
}

Program::Program(std::string_view vertex, std::string_view pixel, std::string_view defines) {
    std::string head = "precision highp float;\nprecision highp sampler2DShadow;\n";
    head.append(defines).append(viewBlock);
    handle = LinkProgram(head + std::string(vertex), head + std::string(pixel));
    for (auto [block, binding] : {std::pair("View", viewBinding), {"Worlds", worldsBinding}, {"Owners", ownersBinding}}) {
        GLuint index = glGetUniformBlockIndex(handle, block);
        // A text that does not declare a block, such as Owners without TOGETHER, yields
        // GL_INVALID_INDEX, which must not be bound.
        if (index != GL_INVALID_INDEX) glUniformBlockBinding(handle, index, binding);
    }
    // glUniform1i writes to the program in use, so this comes first. Where a sampler is missing,
    // Place() returns -1 and OpenGL ignores the write.
    Use();
    glUniform1i(Place("uSunMap"), 0);
    glUniform1i(Place("uSkyMap"), 1);
}

Program::Program(Program&& other) noexcept : handle(std::exchange(other.handle, 0)) {}
Program& Program::operator=(Program&& other) noexcept {
    // The old handle moves to `other`, whose destructor deletes it.
    std::swap(handle, other.handle);
    return *this;
}
Program::~Program() {
    if (handle) glDeleteProgram(handle);
}

void Program::Use() const { glUseProgram(handle); }
int Program::Place(const char* uniform) const { return glGetUniformLocation(handle, uniform); }

}  // namespace engine::gl

#pragma once
#include <string>
#include <string_view>

namespace engine::gl {

/// Compiles and links an OpenGL program. The texts must not contain a #version line, which is added here. Errors go to the log.
unsigned LinkProgram(const std::string& vertex, const std::string& pixel);

/// A vertex and a pixel shader. `defines` is put before both texts: "#define SKY_MAP\n".
class Program {
public:
    Program() = default;
    Program(std::string_view vertex, std::string_view pixel, std::string_view defines = {});
    Program(Program&& other) noexcept;
    Program& operator=(Program&& other) noexcept;
    ~Program();

    void Use() const;
    int Place(const char* uniform) const;

private:
    unsigned handle = 0;
};

}  // namespace engine::gl

#pragma once
#include <string>
#include <string_view>

namespace engine::gl {

/// Makes a program of OpenGL from both texts, below their version line. What is wrong with them goes to the log.
unsigned LinkProgram(const std::string& vertex, const std::string& pixel);

/// Vertex and pixel shader together. `defines` comes before both: "#define SKY_MAP\n".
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

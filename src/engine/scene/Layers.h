#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// Objects stand in one of 32 named layers; cameras and rays choose among them by masks.
class Layers {
public:
    static int Find(std::string_view name);  // -1 if there is none
    static const std::string& Name(int layer);
    static void SetName(int layer, std::string name);
    static std::uint32_t Mask(std::string_view name);  // one bit, or none
};

}  // namespace engine

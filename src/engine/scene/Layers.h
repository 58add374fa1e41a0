#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// Every object belongs to one of 32 named layers; rays select objects by layer masks.
class Layers {
public:
    static int Find(std::string_view name);  // -1 if there is none
    static const std::string& Name(int layer);
    static std::uint32_t Mask(std::string_view name);  // the layer's bit, or 0 if there is no such layer
};

}  // namespace engine

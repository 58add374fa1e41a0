#pragma once
#include <array>
#include <cmath>
#include <cstdint>
#include <utility>

namespace levels {

/// Position on the ground grid, in blocks. x grows to the east, z to the north.
struct Spot {
    int x = 0, z = 0;
    auto operator<=>(const Spot&) const = default;
    Spot operator+(Spot other) const { return {x + other.x, z + other.z}; }
    Spot operator*(int times) const { return {x * times, z * times}; }
};

// Headings are numbered as in the game: 0 = -z, 1 = -x, 2 = +z, 3 = +x. Adding 1 turns right.
constexpr int north = 2;
constexpr std::array<Spot, 4> steps{{{0, -1}, {-1, 0}, {0, 1}, {1, 0}}};
/// Directions of a block's side faces F, R, B and L.
constexpr std::array<Spot, 4> sides{{{0, -1}, {1, 0}, {0, 1}, {-1, 0}}};
constexpr int Turned(int heading, int by) { return (heading + by + 4) % 4; }

/// Random numbers that depend only on track and position, so that editing a track changes its scenery only near the edit.
class Chance {
public:
    explicit Chance(std::uint32_t track) : seed(2166136261u ^ track * 2654435761u) {}
    template <class... Number>
    double operator()(Number... at) const {  // returns 0 to 1
        std::uint32_t hash = seed;
        ((hash = (hash ^ std::uint32_t(std::int64_t(at * 4))) * 16777619u + 0x9E3779B9u), ...);
        hash ^= hash >> 15;
        hash *= 2246822519u;
        return double((hash ^ hash >> 13) & 0xFFFF) / 65536;
    }

private:
    std::uint32_t seed;
};

}  // namespace levels

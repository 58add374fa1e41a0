#pragma once
#include <cstddef>
#include <cstdint>
#include <glm/fwd.hpp>
#include <iterator>
#include <utility>

namespace engine {

/// The random numbers of the game: the same seed gives the same run. For secrets, see RandomBytes().
class Random {
public:
    static void Seed(std::uint64_t seed);

    /// In [0, 1], both ends included.
    static float Value();
    /// In [low, high], both ends included.
    static float Range(float low, float high);
    /// In [low, high): the upper end is excluded. Returns `low` if both are equal.
    static int Range(int low, int high);
    /// In [low, high], both ends included.
    static int Between(int low, int high);

    static glm::vec3 InUnitSphere();

    template <class List>
    static void Shuffle(List& list) {
        const auto count = int(std::size(list));
        for (int i = 0; i + 1 < count; i++) {
            using std::swap;
            swap(list[std::size_t(i)], list[std::size_t(Range(i, count))]);
        }
    }
};

}  // namespace engine

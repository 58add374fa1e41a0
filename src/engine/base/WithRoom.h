#pragma once
#include <cstddef>
#include <vector>

namespace engine {

/// Initialises an empty vector with reserved capacity: `std::vector<Pair> pairs = WithRoom(256);`
struct WithRoom {
    explicit WithRoom(std::size_t count) : count(count) {}
    template <class T>
    operator std::vector<T>() const {
        std::vector<T> list;
        list.reserve(count);
        return list;
    }
    std::size_t count;
};

}  // namespace engine

#include "engine/base/Object.h"
#include <cstdlib>

namespace engine {

// Enough for 500 million objects. The system provides memory pages only when they are touched, so unused ones cost nothing.
constexpr std::size_t words = std::size_t{1} << 23;

// Replaces the table until the first object is made, because a Ref may be tested before that.
static constinit std::uint64_t nobody = 0;
constinit std::uint64_t* Living::bits = &nobody;
static constinit Id last = 0;

Id Living::Add() {
    if (bits == &nobody) bits = static_cast<std::uint64_t*>(std::calloc(words, sizeof(std::uint64_t)));
    Id id = ++last;
    assert(id / 64 < words);
    bits[id / 64] |= std::uint64_t{1} << id % 64;
    return id;
}

}  // namespace engine

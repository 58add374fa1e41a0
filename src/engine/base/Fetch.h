#pragma once

namespace engine {

/// Things that lie all over the memory come slowly: of the one after next, these lines of 64 bytes are already on their way.
inline void Fetch(const void* thing, int firstLine, int lines) {
    for (int line = firstLine; line < firstLine + lines; ++line) __builtin_prefetch(static_cast<const char*>(thing) + 64 * line);
}

}  // namespace engine

#pragma once

namespace engine {

/// Prefetches cache lines (64 bytes each) of an object that a loop will reach in a few steps.
inline void Fetch(const void* thing, int firstLine, int lines) {
    for (int line = firstLine; line < firstLine + lines; ++line) __builtin_prefetch(static_cast<const char*>(thing) + 64 * line);
}

}  // namespace engine

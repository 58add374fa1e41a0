#pragma once
#include <cstddef>

/// How often this thread has asked for memory. Under the sanitizers it stands still: they count for themselves.
std::size_t Allocations();

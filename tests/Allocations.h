#pragma once
#include <cstddef>

/// How often memory was asked for since the start. Under the sanitizers it stands still: they count for themselves.
std::size_t Allocations();

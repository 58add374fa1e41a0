#pragma once
#include <cstddef>

/// Number of allocations made by this thread so far. Stays 0 in sanitizer builds, which need their own operator new.
std::size_t Allocations();

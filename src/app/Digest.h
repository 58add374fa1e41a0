#pragma once
#include <string>

namespace pimlo {

/// Returns a hash of the names and exact transforms of all active objects. If it is the same after two runs, they went the same way.
std::string WorldDigest();

}  // namespace pimlo

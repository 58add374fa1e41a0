#pragma once
#include <string>

namespace pimlo {

/// One line for all that is active in the world and where it stands, to the last bit: two runs went alike if theirs are equal.
std::string WorldDigest();

}  // namespace pimlo

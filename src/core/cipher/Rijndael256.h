#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace pimlo {

/// Rijndael with 32-byte blocks and a 16-byte key. Libraries only offer AES, which is Rijndael with 16-byte blocks.
/// Blocks are encrypted independently of each other (ECB).
class Rijndael256 {
public:
    static constexpr std::size_t blockSize = 32, keySize = 16;

    explicit Rijndael256(std::string_view key);

    /// The length of `bytes` must be a multiple of blockSize.
    std::string Encipher(std::string_view bytes) const;
    std::string Decipher(std::string_view bytes) const;

private:
    static constexpr int columns = blockSize / 4, rounds = 14;
    using Block = std::array<std::uint32_t, columns>;  // one word per column; the first row is in the lowest byte

    std::array<Block, rounds + 1> keys, inverseKeys;
};

}  // namespace pimlo

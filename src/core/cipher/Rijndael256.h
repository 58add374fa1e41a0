#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace pimlo {

/// Rijndael with blocks of 32 bytes and a key of 16. AES is the same cipher with blocks of 16, so no library's AES will do.
/// Every block is enciphered on its own.
class Rijndael256 {
public:
    static constexpr std::size_t blockSize = 32, keySize = 16;

    explicit Rijndael256(std::string_view key);

    /// The length must be a whole number of blocks.
    std::string Encipher(std::string_view bytes) const;
    std::string Decipher(std::string_view bytes) const;

private:
    static constexpr int columns = blockSize / 4, rounds = 14;
    using Block = std::array<std::uint32_t, columns>;  // a word is a column; its lowest byte is the first

    std::array<Block, rounds + 1> keys, inverseKeys;
};

}  // namespace pimlo

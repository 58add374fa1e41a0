/*
 * Encrypts and decrypts whole 32-byte blocks with tables computed at compile time. The constructor
 * expands the key into one set of round keys per direction; Encipher() and Decipher() then pass
 * each block through the same Run(), differing only in keys, tables and the direction of the row
 * shift. The state is held as one word per column with row 0 in the lowest byte, and all shifts
 * and rotations by 8 * row rely on that. Both methods leave the key schedule unchanged.
 */
#include "core/cipher/Rijndael256.h"
#include <bit>
#include <cassert>
#include <cstring>

namespace pimlo {

// Blocks and keys are copied into words with memcpy, which puts row 0 in the lowest byte only on
// such machines.
static_assert(std::endian::native == std::endian::little);

namespace {

using Byte = std::uint8_t;
using Word = std::uint32_t;
using Bytes = std::array<Byte, 256>;
using Words = std::array<Word, 256>;

/// Multiplication in GF(2^8) with the polynomial of Rijndael.
constexpr Byte Times(Byte a, Byte b) {
    Byte product = 0;
    for (; b; b >>= 1) {
        if (b & 1) product ^= a;
        // Doubles a and, if the top bit falls out, reduces it with 0x1b: Times(0x80, 2) is 0x1b.
        a = Byte(a << 1 ^ (a & 0x80 ? 0x1b : 0));
    }
    return product;
}

/// The S-box: the inverse in GF(2^8), followed by the affine transformation.
constexpr Bytes MakeSubstitutes() {
    Bytes substitutes{};
    Byte power = 1, inverse = 1;  // powers of 3, which generates all elements but 0, and of its inverse 0xf6
    // power * inverse stays 1 throughout. The loop ends when power is back at 1, after all 255
    // non-zero values; testing first would end it at once.
    do {
        power = Times(power, 3);
        inverse = Times(inverse, 0xf6);
        substitutes[power] =
            Byte(inverse ^ std::rotl(inverse, 1) ^ std::rotl(inverse, 2) ^ std::rotl(inverse, 3) ^ std::rotl(inverse, 4) ^ 0x63);
    } while (power != 1);
    // 0 has no inverse and is not a power of 3, so the loop never reaches it.
    substitutes[0] = 0x63;
    return substitutes;
}

constexpr Bytes MakeReverse(const Bytes& table) {
    Bytes reverse{};
    for (int i = 0; i < 256; ++i) reverse[table[i]] = Byte(i);
    return reverse;
}

constexpr Word MixColumn(Byte value, const std::array<Byte, 4>& factors) {
    Word mixed = 0;
    // The value 1 with forwardFactors gives 0x03010102: factor 2 in row 0, factor 3 in row 3.
    for (int row = 0; row < 4; ++row) mixed |= Word(Times(value, factors[row])) << 8 * row;
    return mixed;
}

/// SubBytes and MixColumns combined in one table, for bytes of the first row. For the other rows the entry is rotated.
constexpr Words MakeMixed(const Bytes& substitutes, const std::array<Byte, 4>& factors) {
    Words mixed{};
    for (int i = 0; i < 256; ++i) mixed[i] = MixColumn(substitutes[i], factors);
    return mixed;
}

constexpr std::array<Byte, 4> forwardFactors{2, 1, 1, 3}, backFactors{14, 9, 13, 11};
constexpr Bytes substitutes = MakeSubstitutes(), originals = MakeReverse(substitutes);
constexpr Words mixed = MakeMixed(substitutes, forwardFactors), unmixed = MakeMixed(originals, backFactors);
constexpr std::array<int, 4> shifts{0, 1, 3, 4};  // ShiftRows offset of each row; specific to 32-byte blocks

constexpr Byte ByteOf(Word word, int row) { return Byte(word >> 8 * row); }

Word Substitute(Word word) {
    Word result = 0;
    for (int row = 0; row < 4; ++row) result |= Word(substitutes[ByteOf(word, row)]) << 8 * row;
    return result;
}

Word Unmix(Word word) {
    Word result = 0;
    // Each byte is mixed as if it were in row 0, then rotated to its own row. Unlike the table
    // unmixed, this does not replace the bytes first.
    for (int row = 0; row < 4; ++row) result ^= std::rotl(MixColumn(ByteOf(word, row), backFactors), 8 * row);
    return result;
}

/// Runs all rounds on one block. Decryption uses direction -1, because it shifts the rows the other way.
template <int direction, class Block, class Keys>
void Run(Block& block, const Keys& keys, const Words& table, const Bytes& lastTable) {
    constexpr int columns = std::tuple_size_v<Block>, rounds = std::tuple_size_v<Keys> - 1;
    // The mask wraps the column around and needs a power of two. It also works below 0: column 0,
    // row 3, direction -1 gives -4 & 7 = 4.
    auto source = [&](int column, int row) { return ByteOf(block[(column + direction * shifts[row]) & (columns - 1)], row); };

    for (int i = 0; i < columns; ++i) block[i] ^= keys[0][i];
    for (int round = 1; round <= rounds; ++round) {
        // Starting from the round key adds it along the way. A separate block is needed because
        // source() must still see the old columns while the new ones are built.
        Block next = keys[round];
        for (int i = 0; i < columns; ++i) {
            for (int row = 0; row < 4; ++row) {
                Byte byte = source(i, row);
                // The last round does not mix columns, so it takes plain bytes and shifts them
                // into their row.
                next[i] ^= round < rounds ? std::rotl(table[byte], 8 * row) : Word(lastTable[byte]) << 8 * row;
            }
        }
        block = next;
    }
}

template <class Block, class Cipher>
std::string EachBlock(std::string_view bytes, Cipher cipher) {
    // ConvertUtil keeps this rule on both sides: Encode() pads its text, and Decode() rejects
    // other lengths.
    assert(bytes.size() % sizeof(Block) == 0);
    std::string result(bytes);
    for (std::size_t i = 0; i < result.size(); i += sizeof(Block)) {
        Block block;
        std::memcpy(&block, &result[i], sizeof block);
        cipher(block);
        std::memcpy(&result[i], &block, sizeof block);
    }
    return result;
}

}  // namespace

Rijndael256::Rijndael256(std::string_view key) {
    assert(key.size() == keySize);
    constexpr int keyWords = keySize / 4;
    std::array<Word, columns*(rounds + 1)> words;
    std::memcpy(words.data(), key.data(), keySize);
    Byte constant = 1;
    for (std::size_t i = keyWords; i < words.size(); ++i) {
        Word last = words[i - 1];
        if (i % keyWords == 0) {
            // With row 0 in the lowest byte, rotating right by 8 moves each byte up one row and
            // the first to the end. The constant affects row 0 alone.
            last = Substitute(std::rotr(last, 8)) ^ constant;
            // Doubling in the field keeps it within a byte: 1, 2, 4 and so on to 0x80, then 0x1b.
            constant = Times(constant, 2);
        }
        words[i] = words[i - keyWords] ^ last;
    }
    std::memcpy(&keys, words.data(), sizeof keys);

    for (int round = 0; round <= rounds; ++round) {
        inverseKeys[round] = keys[rounds - round];
        if (round == 0 || round == rounds) continue;
        // Run() unmixes the columns before it adds the round key, so the key has to be unmixed as
        // well. The first and last keys are added without any mixing and stay as they are.
        for (Word& word : inverseKeys[round]) word = Unmix(word);
    }
}

std::string Rijndael256::Encipher(std::string_view bytes) const {
    return EachBlock<Block>(bytes, [&](Block& block) { Run<1>(block, keys, mixed, substitutes); });
}

std::string Rijndael256::Decipher(std::string_view bytes) const {
    return EachBlock<Block>(bytes, [&](Block& block) { Run<-1>(block, inverseKeys, unmixed, originals); });
}

}  // namespace pimlo

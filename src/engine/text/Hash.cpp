/*
 * Wraps OpenSSL for digests, Base64, AES and random bytes, and adds hexadecimal, URL and id texts.
 * Binary data travels in std::string and std::string_view, so lengths count bytes and zeros may
 * occur inside. Decoding Base64 and both directions of AES return nullopt for input they cannot
 * process, while UrlUnescape() keeps faulty escapes as they are.
 */
#include "engine/text/Hash.h"
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <algorithm>
#include <cstdlib>
#include <memory>

namespace engine {

namespace {

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// Each letter found in `from` is replaced by the one at the same position in `to`, so both must
// have the same length.
void Exchange(std::string& text, std::string_view from, std::string_view to) {
    for (char& letter : text) {
        if (const auto at = from.find(letter); at != std::string_view::npos) letter = to[at];
    }
}

// The length of the key in bytes selects the cipher; any other length gives null, which Aes()
// reports as nullopt.
const EVP_CIPHER* CipherFor(std::string_view key) {
    switch (key.size()) {
        case 16:
            return EVP_aes_128_cbc();
        case 24:
            return EVP_aes_192_cbc();
        case 32:
            return EVP_aes_256_cbc();
        default:
            return nullptr;
    }
}

std::optional<std::string> Aes(std::string_view bytes, std::string_view key, std::string_view start, bool encrypts) {
    const EVP_CIPHER* cipher = CipherFor(key);
    if (!cipher || start.size() != 16) return std::nullopt;
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Encrypting pads to full blocks of 16 bytes and always adds at least one byte, so 16 bytes
    // become 32. The extra room covers this, and the text is cut to the real length at the end.
    std::string result(bytes.size() + 32, '\0');
    int length = 0, rest = 0;
    if (!EVP_CipherInit_ex(context.get(), cipher, nullptr, Bytes(key), Bytes(start), encrypts)) return std::nullopt;
    if (!EVP_CipherUpdate(context.get(), Bytes(result), &length, Bytes(bytes), int(bytes.size()))) return std::nullopt;
    // Writes the last block behind what the update produced. When decrypting, it fails if the
    // padding does not fit, as often happens with a wrong key or damaged bytes.
    if (!EVP_CipherFinal_ex(context.get(), Bytes(result) + length, &rest)) return std::nullopt;
    result.resize(std::size_t(length + rest));
    return result;
}

constexpr char HEX_DIGITS[] = "0123456789abcdef";

int HexValue(char letter) {
    if (letter >= '0' && letter <= '9') return letter - '0';
    if (letter >= 'a' && letter <= 'f') return letter - 'a' + 10;
    if (letter >= 'A' && letter <= 'F') return letter - 'A' + 10;
    return -1;
}

}  // namespace

std::array<std::uint8_t, 16> Md5Bytes(std::string_view bytes) {
    std::array<std::uint8_t, 16> digest{};
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    return digest;
}

std::string Md5(std::string_view bytes) {
    const auto digest = Md5Bytes(bytes);
    return Hex({reinterpret_cast<const char*>(digest.data()), digest.size()});
}

std::string Hex(std::string_view bytes) {
    std::string text;
    for (const char byte : bytes) {
        // The cast matters where char is signed: the byte 0xE9 would be negative and give an index
        // before the array.
        text += HEX_DIGITS[static_cast<unsigned char>(byte) >> 4];
        text += HEX_DIGITS[static_cast<unsigned char>(byte) & 15];
    }
    return text;
}

std::string Base64(std::string_view bytes) {
    // Every three bytes, or a started group of them, take four letters: 4 bytes need 8 letters,
    // plus the zero that the final resize removes.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // EVP_EncodeBlock() adds a zero at the end
    text.resize(std::size_t(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()))));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    // The library ignores blanks at both ends and accepts "=" anywhere, so texts are checked before.
    const auto filled = text.substr(0, text.find('='));
    const std::size_t padding = text.size() - filled.size();
    const bool isClean = std::all_of(filled.begin(), filled.end(), [](char c) {
        return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '+' || c == '/';
    });
    // The padding must be nothing, "=" or "==", and stand at the very end. This refuses "TQ=a" and
    // "T===".
    if (!isClean || text.size() % 4 != 0 || padding > 2 || text.substr(filled.size()) != std::string_view("==").substr(0, padding)) {
        return std::nullopt;
    }
    std::string bytes(text.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size())) < 0) return std::nullopt;
    // The library decodes padding as zero bytes and counts them in. "TQ==" first gives 3 bytes,
    // and cutting 2 leaves the single byte "M".
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string ToWebSafe(std::string base64) {
    // The padding becomes "," instead of being dropped. The length stays a multiple of four, and
    // FromWebSafe() can restore the text exactly for FromBase64().
    Exchange(base64, "+/=", "-_,");
    return base64;
}

std::string FromWebSafe(std::string webSafe) {
    Exchange(webSafe, "-_,", "+/=");
    return webSafe;
}

std::optional<std::string> AesEncrypt(std::string_view bytes, std::string_view key, std::string_view start) {
    return Aes(bytes, key, start, true);
}

std::optional<std::string> AesDecrypt(std::string_view bytes, std::string_view key, std::string_view start) {
    return Aes(bytes, key, start, false);
}

// Works byte by byte, so a letter of several bytes in UTF-8 becomes several escapes. A blank
// becomes %20 and a plus %2b, which UrlUnescape() turns back correctly although it reads a bare
// plus as a blank.
std::string UrlEscape(std::string_view text) {
    std::string escaped;
    for (const char c : text) {
        const bool isPlain = (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') ||
                             std::string_view("-_.~").find(c) != std::string_view::npos;
        if (isPlain)
            escaped += c;
        else
            escaped.append({'%', HEX_DIGITS[static_cast<unsigned char>(c) >> 4], HEX_DIGITS[static_cast<unsigned char>(c) & 15]});
    }
    return escaped;
}

std::string UrlUnescape(std::string_view text) {
    std::string plain;
    for (std::size_t at = 0; at < text.size(); at++) {
        // Both digits must lie within the text. An escape that is cut off or not hexadecimal, as
        // in "100%" or "%zz", gives -1 and is copied unchanged.
        const int high = at + 2 < text.size() ? HexValue(text[at + 1]) : -1;
        const int low = at + 2 < text.size() ? HexValue(text[at + 2]) : -1;
        if (text[at] == '%' && high >= 0 && low >= 0) {
            plain += char(high * 16 + low);
            at += 2;
        } else {
            plain += text[at] == '+' ? ' ' : text[at];
        }
    }
    return plain;
}

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    // Without a secure source, all ids and keys could be guessed, so the program must not go on.
    if (RAND_bytes(Bytes(bytes), int(count)) != 1) std::abort();
    return bytes;
}

std::string RandomId() {
    std::string bytes = RandomBytes(16);
    // Sets the version and variant bits of a random UUID: the third group begins with 4 and the
    // fourth with 8, 9, a or b. The other 122 bits stay random.
    bytes[6] = char((bytes[6] & 0x0f) | 0x40);
    bytes[8] = char((bytes[8] & 0x3f) | 0x80);
    std::string text = Hex(bytes);
    // The positions rise and already count the dashes put in before them, which gives groups of 8,
    // 4, 4, 4 and 12 digits.
    for (const std::size_t at : {8u, 13u, 18u, 23u}) text.insert(at, "-");
    return text;
}

}  // namespace engine

#pragma once
#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Binary data is passed as std::string.

/// 32 lower-case hexadecimal digits.
std::string Md5(std::string_view bytes);
std::array<std::uint8_t, 16> Md5Bytes(std::string_view bytes);
std::string Hex(std::string_view bytes);

std::string Base64(std::string_view bytes);
/// Returns nullopt if the text is not valid Base64.
std::optional<std::string> FromBase64(std::string_view text);
/// Convert Base64 to a form for URLs, with "-", "_" and "," instead of "+", "/" and "=", and back.
std::string ToWebSafe(std::string base64);
std::string FromWebSafe(std::string webSafe);

/// AES in CBC mode with PKCS#7 padding. `key` has 16, 24 or 32 bytes, the initialisation vector `start` has 16. Returns nullopt for other
/// lengths and, in nearly all cases, for damaged bytes or a wrong key.
std::optional<std::string> AesEncrypt(std::string_view bytes, std::string_view key, std::string_view start);
std::optional<std::string> AesDecrypt(std::string_view bytes, std::string_view key, std::string_view start);

/// Everything but letters, digits and "-_.~" becomes "%XX".
std::string UrlEscape(std::string_view text);
/// Also replaces "+" by a blank. An invalid "%" is kept.
std::string UrlUnescape(std::string_view text);

/// Secure random bytes, for secrets. They cannot be repeated; for the game's random numbers, see Random.
std::string RandomBytes(std::size_t count);
/// A new id in the form "f81d4fae-7dec-41d0-a765-00a0c91e6bf6".
std::string RandomId();

}  // namespace engine

#pragma once
#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Bytes travel as std::string.

/// 32 lower-case hexadecimal digits.
std::string Md5(std::string_view bytes);
std::array<std::uint8_t, 16> Md5Bytes(std::string_view bytes);
std::string Hex(std::string_view bytes);

std::string Base64(std::string_view bytes);
/// None when the text is not valid Base64.
std::optional<std::string> FromBase64(std::string_view text);
/// The same text with "-", "_" and "," in place of "+", "/" and "=", and back.
std::string ToWebSafe(std::string base64);
std::string FromWebSafe(std::string webSafe);

/// AES in CBC mode with PKCS#7 padding; the key has 16, 24 or 32 bytes, the start value 16. None for a wrong key or damaged bytes.
std::optional<std::string> AesEncrypt(std::string_view bytes, std::string_view key, std::string_view start);
std::optional<std::string> AesDecrypt(std::string_view bytes, std::string_view key, std::string_view start);

/// Everything but letters, digits and "-_.~" becomes "%XX".
std::string UrlEscape(std::string_view text);
/// "+" reads as a blank; a broken "%" stays as it is.
std::string UrlUnescape(std::string_view text);

/// From the system's source for secrets; never repeatable.
std::string RandomBytes(std::size_t count);
/// A new id in the form "f81d4fae-7dec-41d0-a765-00a0c91e6bf6".
std::string RandomId();

}  // namespace engine

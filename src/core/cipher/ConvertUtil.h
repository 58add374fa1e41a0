#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {
class JsonValue;
}

namespace pimlo {

/// Encryption and other conversions that the game shares with its server. Texts are UTF-8.
/// Web-safe Base64 uses "-", "_" and "," instead of "+", "/" and "=".
struct ConvertUtil {
    // ---- encryption of request parameters and server replies
    static std::string Encode(std::string_view text);
    /// The result ends in the zero bytes that padded its last block. Returns nothing if the text is not a whole number of encrypted blocks.
    static std::optional<std::string> Decode(std::string_view text);

    // ---- MD5, as 32 hexadecimal digits
    static std::string MD5(std::string_view bytes);
    static std::string MD5Sum(std::string_view bytes) { return MD5(bytes); }
    static std::int32_t MD5HashToInt(std::string_view bytes);  // the first four bytes, little-endian

    // ---- AES for any text. `start` is the initialisation vector; if empty, Encrypt() creates one and puts it before the result with a "|"
    static std::string Encrypt(std::string_view text, std::string_view key, std::string_view start, bool safeBase64);
    /// Returns nothing for a wrong key or a damaged text.
    static std::optional<std::string> Decrypt(std::string_view text, std::string_view key, std::string_view start, bool safeBase64);
    /// The same with ServiceSettings::textKey as the key.
    static std::string EncryptData(std::string_view text, std::string_view start, bool safeBase64);
    static std::optional<std::string> DecryptData(std::string_view text, std::string_view start, bool safeBase64);

    static std::string StringToWebSafeBase64(std::string_view text);
    static std::string Base64ToWebSafeBase64(std::string_view base64);
    static std::string JsonToBase64(const engine::JsonValue& json);

    /// Default nickname: "User#", the first three and the last four characters of the account id.
    static std::string CreateNick(std::string_view pid);

    static float ConvertSpeedH2M(float kilometresPerHour) { return kilometresPerHour * 4 / 120; }  // to blocks per second
    static float ConvertSpeedM2H(float blocksPerSecond) { return blocksPerSecond * 120 * 0.25f; }
};

}  // namespace pimlo

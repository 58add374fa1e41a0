#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {
class JsonValue;
}

namespace pimlo {

/// Ciphers and other conversions that the game shares with its server. Texts are UTF-8.
/// Web-safe Base64 has "-", "_" and "," for "+", "/" and "=".
struct ConvertUtil {
    // ---- the parameters of a request, and what the server answers
    static std::string Encode(std::string_view text);
    /// The text ends in zeros that filled its last block up. None when it was never enciphered.
    static std::optional<std::string> Decode(std::string_view text);

    // ---- 32 hexadecimal digits
    static std::string MD5(std::string_view bytes);
    static std::string MD5Sum(std::string_view bytes) { return MD5(bytes); }
    static std::int32_t MD5HashToInt(std::string_view bytes);

    // ---- AES for texts of any use. Without a start value a new one is made, and stands before the text with a "|".
    static std::string Encrypt(std::string_view text, std::string_view key, std::string_view start, bool safeBase64);
    /// None for a wrong key or a damaged text.
    static std::optional<std::string> Decrypt(std::string_view text, std::string_view key, std::string_view start, bool safeBase64);
    static std::string EncryptData(std::string_view text, std::string_view start, bool safeBase64);
    static std::optional<std::string> DecryptData(std::string_view text, std::string_view start, bool safeBase64);

    static std::string StringToWebSafeBase64(std::string_view text);
    static std::string Base64ToWebSafeBase64(std::string_view base64);
    static std::string JsonToBase64(const engine::JsonValue& json);

    /// The name of a player who has none: "User#" and both ends of the account id.
    static std::string CreateNick(std::string_view pid);

    static float ConvertSpeedH2M(float kilometresPerHour) { return kilometresPerHour * 4 / 120; }  // to blocks per second
    static float ConvertSpeedM2H(float blocksPerSecond) { return blocksPerSecond * 120 * 0.25f; }
};

}  // namespace pimlo

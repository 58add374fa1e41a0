/*
 * Converts texts for the exchange with the server, in two separate schemes. Encode() and Decode()
 * use Rijndael256 with a fixed request key and pad with zero bytes; Encrypt() and Decrypt() use
 * AES with a key and initialisation vector per call, and EncryptData() and DecryptData() fill in
 * the key from the settings. Both schemes end in Base64, optionally web-safe for AES. The rest are
 * small helpers for hashes, Base64 and nicknames.
 */
#include "core/cipher/ConvertUtil.h"
#include <algorithm>
#include <bit>
#include "core/cipher/Rijndael256.h"
#include "core/config/ServiceSettings.h"
#include "engine/text/Hash.h"
#include "engine/text/Json.h"

namespace pimlo {

namespace {

const Rijndael256& RequestCipher() {
    // Built at the first call and kept, so the key schedule is computed once; a later change of
    // requestKey has no effect.
    static const Rijndael256 cipher(ServiceSettings::instance().requestKey);
    return cipher;
}

/// Random initialisation vector of 16 bytes, none of them 0.
std::string MakeStart() {
    std::string start;
    while (start.size() < 16) {
        if (std::string byte = engine::RandomBytes(1); byte[0]) start += byte;
    }
    return start;
}

}  // namespace

std::string ConvertUtil::Encode(std::string_view text) {
    std::string bytes(text);
    constexpr std::size_t block = Rijndael256::blockSize;
    // Rounds up to whole blocks and fills with zeros: 33 bytes become 64, while 32 stay 32 and an
    // empty text stays empty.
    bytes.resize((bytes.size() + block - 1) / block * block);
    return engine::ToWebSafe(engine::Base64(RequestCipher().Encipher(bytes)));
}

std::optional<std::string> ConvertUtil::Decode(std::string_view text) {
    std::optional<std::string> bytes = engine::FromBase64(engine::FromWebSafe(std::string(text)));
    if (!bytes || bytes->size() % Rijndael256::blockSize) return std::nullopt;
    return RequestCipher().Decipher(*bytes);
}

std::string ConvertUtil::MD5(std::string_view bytes) { return engine::Md5(bytes); }

std::int32_t ConvertUtil::MD5HashToInt(std::string_view bytes) {
    auto digest = engine::Md5Bytes(bytes);
    // The bytes 01 02 00 80 give 0x80000201, which is -2147483135: a last byte of 0x80 or more
    // makes the result negative.
    return std::int32_t(std::uint32_t(digest[0]) | digest[1] << 8 | digest[2] << 16 | std::uint32_t(digest[3]) << 24);
}

std::string ConvertUtil::Encrypt(std::string_view text, std::string_view key, std::string_view start, bool safeBase64) {
    if (text.empty()) return "";
    std::string made = start.empty() ? MakeStart() : "";
    std::optional<std::string> secret = engine::AesEncrypt(text, key, start.empty() ? made : start);
    if (!secret) return "";
    // Only a vector made here is put in front. A caller who passes its own must hand the same one
    // to Decrypt(), which otherwise looks for the "|".
    std::string result = (start.empty() ? engine::Base64(made) + "|" : "") + engine::Base64(*secret);
    return safeBase64 ? engine::ToWebSafe(result) : result;
}

std::optional<std::string> ConvertUtil::Decrypt(std::string_view text, std::string_view key, std::string_view start, bool safeBase64) {
    if (text.empty()) return "";
    std::string base64 = safeBase64 ? engine::FromWebSafe(std::string(text)) : std::string(text);
    std::optional<std::string> begin = std::string(start);
    if (start.empty()) {
        std::size_t bar = base64.find('|');
        if (bar == std::string::npos) return std::nullopt;
        begin = engine::FromBase64(base64.substr(0, bar));
        base64.erase(0, bar + 1);
        // Anything after a second bar is ignored: from "AAAA|BBBB|CC" the vector is read from
        // "AAAA" and the secret from "BBBB".
        base64 = base64.substr(0, base64.find('|'));
    }
    std::optional<std::string> secret = engine::FromBase64(base64);
    return begin && secret ? engine::AesDecrypt(*secret, key, *begin) : std::nullopt;
}

std::string ConvertUtil::EncryptData(std::string_view text, std::string_view start, bool safeBase64) {
    return Encrypt(text, ServiceSettings::instance().textKey, start, safeBase64);
}

std::optional<std::string> ConvertUtil::DecryptData(std::string_view text, std::string_view start, bool safeBase64) {
    return Decrypt(text, ServiceSettings::instance().textKey, start, safeBase64);
}

std::string ConvertUtil::StringToWebSafeBase64(std::string_view text) { return engine::ToWebSafe(engine::Base64(text)); }
std::string ConvertUtil::Base64ToWebSafeBase64(std::string_view base64) { return engine::ToWebSafe(std::string(base64)); }
std::string ConvertUtil::JsonToBase64(const engine::JsonValue& json) { return StringToWebSafeBase64(json.Write()); }

std::string ConvertUtil::CreateNick(std::string_view pid) {
    // "123456789" becomes "User#1236789". The min() keeps the start position from wrapping below 0
    // for short ids; their characters then appear twice, as in "User#abab" for "ab".
    return "User#" + std::string(pid.substr(0, 3)) + std::string(pid.substr(pid.size() - std::min<std::size_t>(pid.size(), 4)));
}

}  // namespace pimlo

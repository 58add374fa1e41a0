/*
 * Stores typed values and lists as entries of engine::Preferences. Single values go almost
 * straight through, while a list is first turned into one text: numbers and booleans as packed
 * bytes in Base64, strings as their lengths in Base64 followed by the plain text. Each encoder has
 * a decoder that must match it byte for byte, because lists saved earlier are read back with it.
 * The list getters go through Read, which separates a missing key from a text that the decoder
 * rejects; the list setters encode completely before they write.
 */
#include "data/storage/EncryptedPlayerPrefs.h"
#include <bit>
#include <cstdint>
#include <optional>
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/text/Hash.h"

using engine::Preferences;

namespace pimlo {

namespace {

// Lists are saved as Base64. The first byte is the type of the elements; numbers are little-endian.
enum class ArrayType : char { Float = 0, Int32 = 1, Bool = 2, String = 3 };

constexpr std::size_t NUMBER_SIZE = 4;
constexpr std::size_t BOOL_HEAD = 1 + NUMBER_SIZE;
constexpr std::uint32_t MOST_BOOLS = 1 << 16;  // the game saves a few dozen; more means damaged data

template <class T>
void Append(std::string& bytes, T number) {
    // bit_cast keeps the exact bit pattern of a float and compiles only for types of four bytes.
    // The shift sends the lowest byte out first: 258 becomes 2, 1, 0, 0.
    const auto bits = std::bit_cast<std::uint32_t>(number);
    for (std::size_t i = 0; i < NUMBER_SIZE; i++) bytes += char(bits >> 8 * i);
}

template <class T>
T NumberAt(std::string_view bytes, std::size_t at) {
    std::uint32_t bits = 0;
    // The step through uint8_t keeps a byte of 0x80 or more from being sign-extended into the
    // higher bytes where char is signed. The caller makes sure that four bytes can be read from
    // `at`.
    for (std::size_t i = 0; i < NUMBER_SIZE; i++) bits |= std::uint32_t(std::uint8_t(bytes[at + i])) << 8 * i;
    return std::bit_cast<T>(bits);
}

template <class T>
std::string EncodeNumbers(ArrayType type, const std::vector<T>& values) {
    std::string bytes(1, char(type));
    for (T value : values) Append(bytes, value);
    return engine::Base64(bytes);
}

template <class T>
std::optional<std::vector<T>> DecodeNumbers(std::string_view text) {
    const auto bytes = engine::FromBase64(text);
    // One type byte plus whole numbers leaves a remainder of 1: two numbers take 9 bytes. An empty
    // list is the type byte alone and passes, while no bytes at all or a partial number fails.
    if (!bytes || bytes->size() % NUMBER_SIZE != 1) return {};
    std::vector<T> values;
    for (std::size_t at = 1; at < bytes->size(); at += NUMBER_SIZE) values.push_back(NumberAt<T>(*bytes, at));
    return values;
}

std::string EncodeBools(const std::vector<bool>& values) {
    std::string bytes(1, char(ArrayType::Bool));
    Append(bytes, std::uint32_t(values.size()));
    // Adds zeroed bytes, rounded up to hold one bit per element, so the loop only has to set bits.
    // Ten booleans need 2 of them, 7 bytes in total, and element 9 is bit 1 of the last byte.
    bytes.resize(BOOL_HEAD + (values.size() + 7) / 8);
    for (std::size_t i = 0; i < values.size(); i++) bytes[BOOL_HEAD + i / 8] |= char(values[i] << i % 8);
    return engine::Base64(bytes);
}

std::optional<std::vector<bool>> DecodeBools(std::string_view text) {
    const auto bytes = engine::FromBase64(text);
    if (!bytes || bytes->size() < BOOL_HEAD) return {};
    const auto count = NumberAt<std::uint32_t>(*bytes, 1);
    // Checked before the vector is created, so that a damaged count cannot demand a huge
    // allocation.
    if (count > MOST_BOOLS) return {};
    std::vector<bool> values(count);
    for (std::size_t i = 0; i < count && BOOL_HEAD + i / 8 < bytes->size(); i++) values[i] = (*bytes)[BOOL_HEAD + i / 8] >> i % 8 & 1;
    return values;
}

/// Number of bytes that the first `units` UTF-16 units take up in a UTF-8 text. Nothing if the text is shorter.
std::optional<std::size_t> BytesOfUnits(std::string_view text, std::size_t units) {
    std::size_t at = 0;
    for (std::size_t passed = 0; passed < units;) {
        if (at >= text.size()) return {};
        const auto lead = std::uint8_t(text[at]);
        // The lead byte tells the length of the character. Those of four bytes take two UTF-16
        // units, the others one: one character of each length makes 10 bytes but 5 units.
        const std::size_t length = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
        passed += length == 4 ? 2 : 1;
        at += length;
    }
    return at <= text.size() ? std::optional(at) : std::nullopt;
}

std::size_t UnitsOf(std::string_view text) {
    std::size_t units = 0;
    for (char c : text) {
        const auto byte = std::uint8_t(c);
        // Continuation bytes (binary 10xxxxxx) are skipped, so each character counts once, at its
        // lead byte. The units must agree with those in BytesOfUnits, or the saved lengths would
        // split the text in the wrong places.
        if ((byte & 0xC0) != 0x80) units += byte >= 0xF0 ? 2 : 1;
    }
    return units;
}

/// Base64 of the type and one length byte per element, "|", then all elements without separators.
std::optional<std::string> EncodeStrings(const std::vector<std::string>& values) {
    std::string lengths(1, char(ArrayType::String)), words;
    for (const std::string& value : values) {
        const std::size_t units = UnitsOf(value);
        if (units > 255) return {};
        lengths += char(units);
        words += value;
    }
    return engine::Base64(lengths) + "|" + words;
}

std::optional<std::vector<std::string>> DecodeStrings(std::string_view text) {
    const auto bar = text.find('|');
    // The first bar is the separator even if the strings contain bars, since Base64 has none. The
    // shortest valid head, for the type byte alone, is four characters.
    if (bar == std::string_view::npos || bar < 4) return {};
    const auto lengths = engine::FromBase64(text.substr(0, bar));
    if (!lengths) return {};
    std::vector<std::string> values;
    std::string_view rest = text.substr(bar + 1);
    for (std::size_t i = 1; i < lengths->size(); i++) {
        const auto size = BytesOfUnits(rest, std::uint8_t((*lengths)[i]));
        if (!size) return {};
        values.emplace_back(rest.substr(0, *size));
        rest.remove_prefix(*size);
    }
    return values;
}

template <class T>
std::vector<T> Read(std::string_view key, std::optional<std::vector<T>> (*decode)(std::string_view)) {
    // A missing key is an ordinary empty result; only a text that exists but cannot be decoded is
    // logged.
    if (!Preferences::Has(key)) return {};
    if (auto values = decode(Preferences::GetString(key))) return *values;
    engine::Log::Error("Corrupt preference file for {}", key);
    return {};
}

}  // namespace

bool EncryptedPlayerPrefs::HasKey(std::string_view key) { return Preferences::Has(key); }
void EncryptedPlayerPrefs::DeleteKey(std::string_view key) { Preferences::Delete(key); }
void EncryptedPlayerPrefs::DeleteAll() { Preferences::DeleteAll(); }

std::string EncryptedPlayerPrefs::GetString(std::string_view key, std::string_view fallback) {
    return Preferences::GetString(key, fallback);
}
int EncryptedPlayerPrefs::GetInt(std::string_view key, int fallback) { return Preferences::GetInt(key, fallback); }
float EncryptedPlayerPrefs::GetFloat(std::string_view key, float fallback) { return Preferences::GetFloat(key, fallback); }
// Stored as an int, of which only 1 reads as true. The fallback serves a missing key only.
bool EncryptedPlayerPrefs::GetBool(std::string_view key, bool fallback) { return HasKey(key) ? Preferences::GetInt(key) == 1 : fallback; }

std::string_view EncryptedPlayerPrefs::SetString(std::string_view key, std::string_view value) {
    Preferences::SetString(key, value);
    return value;
}
int EncryptedPlayerPrefs::SetInt(std::string_view key, int value) {
    Preferences::SetInt(key, value);
    return value;
}
float EncryptedPlayerPrefs::SetFloat(std::string_view key, float value) {
    Preferences::SetFloat(key, value);
    return value;
}
bool EncryptedPlayerPrefs::SetBool(std::string_view key, bool value) {
    Preferences::SetInt(key, value);
    return value;
}

std::vector<int> EncryptedPlayerPrefs::GetIntArray(std::string_view key) { return Read(key, DecodeNumbers<int>); }
std::vector<float> EncryptedPlayerPrefs::GetFloatArray(std::string_view key) { return Read(key, DecodeNumbers<float>); }
std::vector<bool> EncryptedPlayerPrefs::GetBoolArray(std::string_view key) { return Read(key, DecodeBools); }
std::vector<std::string> EncryptedPlayerPrefs::GetStringArray(std::string_view key) { return Read(key, DecodeStrings); }

std::vector<int> EncryptedPlayerPrefs::GetIntArray(std::string_view key, int fallback, int size) {
    // The fallback covers a missing key only: a list that cannot be decoded comes back empty, not
    // with `size` elements, and a saved one keeps its own length.
    return HasKey(key) ? GetIntArray(key) : std::vector<int>(std::size_t(size), fallback);
}
std::vector<float> EncryptedPlayerPrefs::GetFloatArray(std::string_view key, float fallback, int size) {
    return HasKey(key) ? GetFloatArray(key) : std::vector<float>(std::size_t(size), fallback);
}
std::vector<bool> EncryptedPlayerPrefs::GetBoolArray(std::string_view key, bool fallback, int size) {
    return HasKey(key) ? GetBoolArray(key) : std::vector<bool>(std::size_t(size), fallback);
}
std::vector<std::string> EncryptedPlayerPrefs::GetStringArray(std::string_view key, std::string_view fallback, int size) {
    return HasKey(key) ? GetStringArray(key) : std::vector<std::string>(std::size_t(size), std::string(fallback));
}

// The returned reference is the argument itself, so after passing a temporary it must not be kept
// beyond the statement.
const std::vector<int>& EncryptedPlayerPrefs::SetIntArray(std::string_view key, const std::vector<int>& values) {
    SetString(key, EncodeNumbers(ArrayType::Int32, values));
    return values;
}
const std::vector<float>& EncryptedPlayerPrefs::SetFloatArray(std::string_view key, const std::vector<float>& values) {
    SetString(key, EncodeNumbers(ArrayType::Float, values));
    return values;
}
const std::vector<bool>& EncryptedPlayerPrefs::SetBoolArray(std::string_view key, const std::vector<bool>& values) {
    SetString(key, EncodeBools(values));
    return values;
}
const std::vector<std::string>& EncryptedPlayerPrefs::SetStringArray(std::string_view key, const std::vector<std::string>& values) {
    if (const auto text = EncodeStrings(values))
        SetString(key, *text);
    else
        engine::Log::Error("{} is not saved: an element is longer than 255 characters", key);
    return values;
}

}  // namespace pimlo

/*
 * Keeps settings as typed values in memory and stores them in one file with a digest. Open() must
 * come first: it sets the path and fills `entries` from the file or, if that is damaged, from the
 * ".last" copy. Setters and deletions change only the memory and set `hasChanged`; Save() then
 * writes everything at once. Pack() and Unpack() are opposites and must change together.
 */
#include "engine/files/Preferences.h"
#include <unistd.h>
#include <bit>
#include <cstdint>
#include <map>
#include <optional>
#include <variant>
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/text/Hash.h"

namespace engine {

namespace {

using Entry = std::variant<int, float, std::string>;
using Entries = std::map<std::string, Entry, std::less<>>;

// The file: this line, the digest of all that follows it, then the type, key and value of each entry. Texts begin with their length.
// A file that was cut off or changed by others does not match its digest and is not used at all.
// Later versions increase the number in the first line. New types must be stored like texts, so that an older game can skip them.
constexpr std::string_view TITLE = "preferences 1\n";
// The title has 14 characters, so this is 12, the index of the digit before the line break.
constexpr std::size_t VERSION_AT = TITLE.size() - 2;
constexpr std::size_t DIGEST_LENGTH = 32;

std::string path;
Entries entries;
bool hasChanged = false, hasFailed = false;

void PutNumber(std::string& out, std::uint32_t number) {
    // Lowest byte first on every machine: 258 is stored as 2, 1, 0, 0.
    for (int shift = 0; shift < 32; shift += 8) out += char(number >> shift);
}

bool TakeNumber(std::string_view& in, std::uint32_t& number) {
    if (in.size() < 4) return false;
    number = 0;
    // Without the cast, a byte above 127 could become a negative number and set all higher bits
    // too.
    for (std::size_t i = 0; i < 4; i++) number |= std::uint32_t(static_cast<unsigned char>(in[i])) << (8 * i);
    in.remove_prefix(4);
    return true;
}

bool TakeText(std::string_view& in, std::string& text) {
    std::uint32_t length = 0;
    // The length comes from the file, so it is compared with what is left before anything is
    // removed.
    if (!TakeNumber(in, length) || in.size() < length) return false;
    text = in.substr(0, length);
    in.remove_prefix(length);
    return true;
}

void PutText(std::string& out, std::string_view text) {
    PutNumber(out, std::uint32_t(text.size()));
    out += text;
}

std::string Pack() {
    std::string body;
    for (const auto& [key, entry] : entries) {
        // The position in Entry is the stored type: 0 int, 1 float, 2 string. Reordering the
        // variant would change the meaning of existing files.
        body += char(entry.index());
        PutText(body, key);
        if (const auto* text = std::get_if<std::string>(&entry))
            PutText(body, *text);
        else if (const auto* whole = std::get_if<int>(&entry))
            PutNumber(body, std::uint32_t(*whole));
        else
            PutNumber(body, std::bit_cast<std::uint32_t>(std::get<float>(entry)));
    }
    return std::string(TITLE) + Md5(body) + body;
}

// Needs a line as long as TITLE, which Unpack() ensures. Digits up to 9 pass, so files of later
// versions are read as well.
bool IsTitle(std::string_view line) {
    const char version = line[VERSION_AT];
    return line.starts_with(TITLE.substr(0, VERSION_AT)) && line.ends_with('\n') && version >= '1' && version <= '9';
}

std::optional<Entries> Unpack(std::string_view file) {
    if (file.size() < TITLE.size() + DIGEST_LENGTH || !IsTitle(file.substr(0, TITLE.size()))) return std::nullopt;
    const auto digest = file.substr(TITLE.size(), DIGEST_LENGTH);
    auto body = file.substr(TITLE.size() + DIGEST_LENGTH);
    if (Md5(body) != digest) return std::nullopt;

    Entries found;
    while (!body.empty()) {
        const char kind = body[0];
        body.remove_prefix(1);
        std::string key, text;
        std::uint32_t number = 0;
        if (!TakeText(body, key)) return std::nullopt;
        // Kinds above 2 are read as texts and left out of `found`, which keeps the position right
        // for the next entry.
        if (kind >= 2 ? !TakeText(body, text) : !TakeNumber(body, number)) return std::nullopt;
        if (kind == 0)
            found[key] = int(number);
        else if (kind == 1)
            found[key] = std::bit_cast<float>(number);
        else if (kind == 2)
            found[key] = text;
    }
    // May be empty: a file without entries is still good, unlike nullopt.
    return found;
}

std::optional<Entries> Load(const std::string& file) {
    const auto bytes = ReadFile(file);
    return bytes ? Unpack(*bytes) : std::nullopt;
}

template <class T>
const T* Get(std::string_view key) {
    const auto found = entries.find(key);
    // Null also when the value has another type. Nothing is converted, so GetInt() returns the
    // fallback for a stored float.
    return found == entries.end() ? nullptr : std::get_if<T>(&found->second);
}

void Set(std::string_view key, Entry entry) {
    const auto found = entries.find(key);
    // An equal value leaves `hasChanged` alone, which spares Save() a write. Int 1 and float 1
    // count as different.
    if (found != entries.end() && found->second == entry) return;
    if (found != entries.end())
        found->second = std::move(entry);
    else
        entries.emplace(key, std::move(entry));
    hasChanged = true;
}

}  // namespace

bool Preferences::Open(std::string_view file) {
    path = Files::RealPath(file);
    entries.clear();
    hasChanged = hasFailed = false;
    const bool isThere = Files::Exists(file), hadOne = Files::Exists(path + ".last");
    if (auto good = Load(path)) {
        entries = std::move(*good);
        return true;
    }
    if (!isThere && !hadOne) return true;  // the first start of the game

    auto last = Load(path + ".last");
    // Load() fails both for damaged and for unreadable files, so reading again tells them apart.
    // An unreadable file may still be good and is not renamed.
    if (!last && isThere && !ReadFile(path)) {
        Log::Error(
            "The saved settings in {} cannot be read. They stay as they are. Make sure that you may read this file and that the "
            "machine has not too many files open, then start the game again.",
            path);
        return false;
    }
    // Keeps the damaged file for inspection and frees its name. Otherwise the next Save() would
    // put it in place of the good ".last".
    if (isThere) rename(path.c_str(), (path + ".damaged").c_str());
    Log::Error("The settings in {} are damaged; {}.", path,
               last ? "the state before the last change is back" : "the game starts with none");
    if (last) entries = std::move(*last);
    // Lets the next Save() write the file again even if no setting changes.
    hasChanged = true;
    return true;
}

int Preferences::GetInt(std::string_view key, int fallback) {
    const int* value = Get<int>(key);
    return value ? *value : fallback;
}

float Preferences::GetFloat(std::string_view key, float fallback) {
    const float* value = Get<float>(key);
    return value ? *value : fallback;
}

std::string Preferences::GetString(std::string_view key, std::string_view fallback) {
    const std::string* value = Get<std::string>(key);
    return value ? *value : std::string(fallback);
}

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetString(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

bool Preferences::Has(std::string_view key) { return entries.find(key) != entries.end(); }

void Preferences::Delete(std::string_view key) {
    const auto found = entries.find(key);
    if (found == entries.end()) return;
    entries.erase(found);
    hasChanged = true;
}

void Preferences::DeleteAll() {
    // Must be worked out before the entries are cleared, and keeps an earlier change that is not
    // saved yet.
    hasChanged = hasChanged || !entries.empty();
    entries.clear();
}

bool Preferences::Save() {
    if (!hasChanged || path.empty()) return true;
    // The last good file gets a second name before it is replaced, so that there is a complete file at every moment.
    const std::string last = path + ".last", link = last + ".new";
    // link() fails if the name exists. It can be left over from a crash, or from a failed Save():
    // both names then mean the same file, and rename() does nothing in that case.
    unlink(link.c_str());
    // The link costs no copy. WriteFile() later replaces the name `path` and does not write into
    // the old file, so ".last" keeps the old contents.
    if (::link(path.c_str(), link.c_str()) == 0) {
        rename(link.c_str(), last.c_str());
    } else if (const auto bytes = ReadFile(path)) {
        WriteFile(last, *bytes);  // for file systems without hard links
    }
    // After a failure the change stays marked, so the next Save() tries again.
    hasChanged = hasFailed = !WriteFile(path, Pack(), true);
    return !hasChanged;
}

bool Preferences::HasChanged() { return hasChanged; }
bool Preferences::HasFailed() { return hasFailed; }

}  // namespace engine

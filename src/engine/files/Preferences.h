#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Small named values that survive the run. The last write decides an entry's kind; read as another kind it gives the fallback.
/// Reads see every write at once; the disk sees all writes of a frame together, at its end, and twice a second at most.
class Preferences {
public:
    /// Reads the file of that name in the writable folder. A damaged file is set aside for the last good state.
    /// False when there are settings that this machine does not give out, since too many files are open, say.
    static bool Open(std::string_view file = "preferences");

    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static std::string GetString(std::string_view key, std::string_view fallback = "");
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string_view value);

    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    static void DeleteAll();

    /// Writes what has changed since the last call. The frame loop does it; true when nothing is left to write.
    static bool Save();
    static bool HasChanged();  // since the last call
    /// Whether the last Save could not write: what has changed since then would be lost.
    static bool HasFailed();
};

}  // namespace engine

#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Small named values that are kept between runs. The last write determines an entry's type; reading it as another type returns the
/// fallback. Changes are visible at once. They are written to disk together, at the end of a frame, at most twice a second.
class Preferences {
public:
    /// Reads the file of that name in the writable folder. If it is damaged, it is renamed, and the last good state is used. Returns false
    /// if the settings exist but cannot be read now, for example because too many files are open.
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

    /// Writes all changes to disk. Called by the frame loop. Returns true if nothing is left to write.
    static bool Save();
    static bool HasChanged();  // since the last Save()
    /// Whether the last Save() has failed, so that changes would be lost if the program ended.
    static bool HasFailed();
};

}  // namespace engine

#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace pimlo {

/// Saved values with their types: the engine's preferences, with truth values and lists on top.
/// Every write is saved whole or not at all. A list that cannot be read is empty, and the log says so.
class EncryptedPlayerPrefs {
public:
    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    static void DeleteAll();

    static std::string GetString(std::string_view key, std::string_view fallback = "");
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static bool GetBool(std::string_view key, bool fallback = false);
    // What is written is also what comes back.
    static std::string_view SetString(std::string_view key, std::string_view value);
    static int SetInt(std::string_view key, int value);
    static float SetFloat(std::string_view key, float value);
    static bool SetBool(std::string_view key, bool value);

    static std::vector<int> GetIntArray(std::string_view key);
    static std::vector<float> GetFloatArray(std::string_view key);
    static std::vector<bool> GetBoolArray(std::string_view key);
    static std::vector<std::string> GetStringArray(std::string_view key);
    /// For a key that was never written: a list of `size` equal elements.
    static std::vector<int> GetIntArray(std::string_view key, int fallback, int size);
    static std::vector<float> GetFloatArray(std::string_view key, float fallback, int size);
    static std::vector<bool> GetBoolArray(std::string_view key, bool fallback, int size);
    static std::vector<std::string> GetStringArray(std::string_view key, std::string_view fallback, int size);

    static const std::vector<int>& SetIntArray(std::string_view key, const std::vector<int>& values);
    static const std::vector<float>& SetFloatArray(std::string_view key, const std::vector<float>& values);
    static const std::vector<bool>& SetBoolArray(std::string_view key, const std::vector<bool>& values);
    /// Elements of up to 255 UTF-16 units. A list with a longer one is refused: what was saved before stays.
    static const std::vector<std::string>& SetStringArray(std::string_view key, const std::vector<std::string>& values);
};

/// Truth values beside the game's own settings, in the same form.
using PlayerPrefsExtensions = EncryptedPlayerPrefs;

}  // namespace pimlo

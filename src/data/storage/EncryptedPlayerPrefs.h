#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace pimlo {

/// Typed access to the saved values: those of engine::Preferences, plus booleans and lists.
/// Every write is saved completely or not at all. An unreadable list is returned as empty and reported in the log.
class EncryptedPlayerPrefs {
public:
    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    static void DeleteAll();

    static std::string GetString(std::string_view key, std::string_view fallback = "");
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static bool GetBool(std::string_view key, bool fallback = false);
    // Setters return the value that they were given.
    static std::string_view SetString(std::string_view key, std::string_view value);
    static int SetInt(std::string_view key, int value);
    static float SetFloat(std::string_view key, float value);
    static bool SetBool(std::string_view key, bool value);

    static std::vector<int> GetIntArray(std::string_view key);
    static std::vector<float> GetFloatArray(std::string_view key);
    static std::vector<bool> GetBoolArray(std::string_view key);
    static std::vector<std::string> GetStringArray(std::string_view key);
    /// If the key does not exist, returns a list with `size` times the fallback.
    static std::vector<int> GetIntArray(std::string_view key, int fallback, int size);
    static std::vector<float> GetFloatArray(std::string_view key, float fallback, int size);
    static std::vector<bool> GetBoolArray(std::string_view key, bool fallback, int size);
    static std::vector<std::string> GetStringArray(std::string_view key, std::string_view fallback, int size);

    static const std::vector<int>& SetIntArray(std::string_view key, const std::vector<int>& values);
    static const std::vector<float>& SetFloatArray(std::string_view key, const std::vector<float>& values);
    static const std::vector<bool>& SetBoolArray(std::string_view key, const std::vector<bool>& values);
    /// Elements may have up to 255 UTF-16 units. If one is longer, nothing is saved and the old list stays.
    static const std::vector<std::string>& SetStringArray(std::string_view key, const std::vector<std::string>& values);
};

/// Another name for the same functions.
using PlayerPrefsExtensions = EncryptedPlayerPrefs;

}  // namespace pimlo

#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The texts of the user interface, found by key, in all languages of a table. The table is a text with columns separated by tabs: a first
/// line with "KEY" and the languages, then a line for each key.
class TextTable {
public:
    using Loader = std::optional<std::string> (*)(std::string_view path);

    /// Sets the function that returns the table's bytes. They are read at the next look-up.
    static void SetLoader(Loader loader);
    static bool HasLoader();
    /// To be called after the table's bytes have changed.
    static void Reload();

    static const std::vector<std::string>& Languages();
    static const std::string& Language();
    /// Also calls the operation "OnLocalize" on every component that describes it.
    static void SetLanguage(std::string_view language);

    /// Returns the text in the current language, or else in the table's first one. If there is no text, returns the key.
    static std::string Get(std::string_view key);
};

}  // namespace engine

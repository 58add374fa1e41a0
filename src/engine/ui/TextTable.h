#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The texts that interfaces show, by key, in every language that the table has.
/// The table is a text of its own: a head with "KEY" and the languages, then a line for each key, all set off by tabs.
class TextTable {
public:
    using Loader = std::optional<std::string> (*)(std::string_view path);

    /// Who knows the table's bytes. They are read at the next look-up.
    static void SetLoader(Loader loader);
    static bool HasLoader();
    /// The bytes have changed.
    static void Reload();

    static const std::vector<std::string>& Languages();
    static const std::string& Language();
    /// Tells every component that has an operation "OnLocalize".
    static void SetLanguage(std::string_view language);

    /// The text in the current language, else in the table's first one; the key itself where there is none.
    static std::string Get(std::string_view key);
    static bool Has(std::string_view key);
};

}  // namespace engine

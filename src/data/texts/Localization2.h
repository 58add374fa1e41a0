#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace pimlo {

/// Turns text specs into what the player reads, in the language chosen:
///
///     "@UI_0002"              a key of the text table
///     "@UI_DYN_INIT_5|1|@X"   a format with up to eight arguments, "{0}" to "{7}"; each may be a key
///     "@A|||@B"               two specs, on two lines
///     "12"                    any other text, as it stands
///
/// Words that a player or a server wrote never go into a spec, where they could act as keys or cut it: format them in afterwards.
class Localization2 {
public:
    static std::string Get(std::string_view spec);
    static std::string GetTextMulti(std::string_view format);
    static std::string GetTextSingle(std::string_view part);

    /// The bytes of the text table: those downloaded last, else those shipped. Damaged ones give way to the shipped.
    static std::optional<std::string> ReadTable();
};

}  // namespace pimlo

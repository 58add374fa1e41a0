#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace pimlo {

/// Turns text specs into texts in the current language:
///
///     "@UI_0002"              a key of the text table
///     "@UI_DYN_INIT_5|1|@X"   a format with up to eight arguments, "{0}" to "{7}"; each may be a key
///     "@A|||@B"               two specs, on two lines
///     "12"                    any other text, as it stands
///
/// Never put text from players or servers into a spec: "@" and "|" in it would be interpreted. Insert it into the result instead.
class Localization2 {
public:
    static std::string Get(std::string_view spec);
    /// One line of a spec: a text with its arguments.
    static std::string GetTextMulti(std::string_view format);
    /// One key or plain text.
    static std::string GetTextSingle(std::string_view part);

    /// Reads the text table: the last download, or the shipped one if there is none. A damaged download is replaced by the shipped table.
    static std::optional<std::string> ReadTable();
};

}  // namespace pimlo

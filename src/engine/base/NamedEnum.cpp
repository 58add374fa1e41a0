/*
 * Translates between the names and values of enumeration members by parsing the text of their
 * declaration, one entry at a time.
 */
#include "engine/base/NamedEnum.h"
#include <charconv>
#include "engine/text/Split.h"

namespace engine {

bool EnumMembers::Next() {
    if (rest.empty()) return false;
    std::size_t cut = rest.find(',');
    name = rest.substr(0, cut);
    rest.remove_prefix(cut == rest.npos ? rest.size() : cut + 1);
    // As in C++, a member without a number follows the one before it: "linear, backOut = 7,
    // sineIn" gives 0, 7 and 8.
    ++value;
    if (std::size_t equals = name.find('='); equals != name.npos) {
        std::string_view number = Trimmed(name.substr(equals + 1));
        std::from_chars(number.data(), number.data() + number.size(), value);
        name = name.substr(0, equals);
    }
    name = Trimmed(name);
    return true;
}

std::optional<int> EnumValue(std::string_view text, std::string_view name) {
    for (EnumMembers members(text); members.Next();)
        if (members.name == name) return members.value;
    return {};
}

std::string_view EnumName(std::string_view text, int value) {
    // If several members share the value, the first one declared gives the name.
    for (EnumMembers members(text); members.Next();)
        if (members.value == value) return members.name;
    return {};
}

}  // namespace engine

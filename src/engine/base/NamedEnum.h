#pragma once
#include <optional>
#include <string_view>

/// Declares an enumeration whose members can be found by name at run time: NAMED_ENUM(TYPE_EASE, linear, backOut = 7, sineIn).
#define NAMED_ENUM(E, ...)        \
    enum class E { __VA_ARGS__ }; \
    constexpr const char* EnumText(E) { return #__VA_ARGS__; }
/// NAMED_ENUM for an enumeration inside a class.
#define NAMED_ENUM_IN_CLASS(E, ...) \
    enum class E { __VA_ARGS__ };   \
    friend constexpr const char* EnumText(E) { return #__VA_ARGS__; }

namespace engine {

/// Iterates over the members of a NAMED_ENUM, given its EnumText(): `while (members.Next()) ...`
class EnumMembers {
public:
    explicit EnumMembers(std::string_view text) : rest(text) {}
    bool Next();

    std::string_view name;
    int value = -1;

private:
    std::string_view rest;
};

/// Value of the member called `name`, or nullopt if there is none. `text` is the EnumText() of the enumeration.
std::optional<int> EnumValue(std::string_view text, std::string_view name);
/// Name of the member with this value, or an empty text if there is none.
std::string_view EnumName(std::string_view text, int value);
template <class E>
std::string_view EnumName(E value) {
    return EnumName(EnumText(value), int(value));
}

}  // namespace engine

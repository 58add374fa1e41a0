#pragma once
#include <optional>
#include <string_view>

/// An enumeration whose members can be named in texts: NAMED_ENUM(TYPE_EASE, linear, backOut = 7, sineIn).
#define NAMED_ENUM(E, ...)        \
    enum class E { __VA_ARGS__ }; \
    constexpr const char* EnumText(E) { return #__VA_ARGS__; }
/// The same inside a class.
#define NAMED_ENUM_IN_CLASS(E, ...) \
    enum class E { __VA_ARGS__ };   \
    friend constexpr const char* EnumText(E) { return #__VA_ARGS__; }

namespace engine {

/// Walks through the members of an enumeration, as its source lists them: `while (members.Next()) ...`
class EnumMembers {
public:
    explicit EnumMembers(std::string_view text) : rest(text) {}
    bool Next();

    std::string_view name;
    int value = -1;

private:
    std::string_view rest;
};

/// None for a name that no member has.
std::optional<int> EnumValue(std::string_view text, std::string_view name);
/// Empty for a value without a name.
std::string_view EnumName(std::string_view text, int value);
template <class E>
std::string_view EnumName(E value) {
    return EnumName(EnumText(value), int(value));
}

}  // namespace engine

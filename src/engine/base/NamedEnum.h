#pragma once

/// An enumeration whose members can be named in texts: NAMED_ENUM(TYPE_EASE, linear, backOut = 7, sineIn).
#define NAMED_ENUM(E, ...)        \
    enum class E { __VA_ARGS__ }; \
    constexpr const char* EnumText(E) { return #__VA_ARGS__; }
/// The same inside a class.
#define NAMED_ENUM_IN_CLASS(E, ...) \
    enum class E { __VA_ARGS__ };   \
    friend constexpr const char* EnumText(E) { return #__VA_ARGS__; }

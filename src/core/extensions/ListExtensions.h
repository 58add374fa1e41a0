#pragma once
#include <cassert>
#include <cmath>
#include <iterator>
#include <string>
#include <string_view>
#include <utility>
#include <vector>
#include "engine/text/Json.h"
#include "engine/text/Numbers.h"
#include "engine/text/Random.h"

namespace pimlo {

// Helpers for standard containers. Server replies are JsonValues, which have their own `Has` with the same rule for empty texts.

/// True if the key has a value. Empty texts and null pointers count as no value.
template <class Map>
bool Has(const Map& map, const typename Map::key_type& key) {
    auto found = map.find(key);
    if (found == map.end()) return false;
    if constexpr (requires { std::string_view(found->second); }) return !std::string_view(found->second).empty();
    if constexpr (requires { found->second == nullptr; }) return found->second != nullptr;
    return true;
}

template <class List>
auto& Choice(List& list) {
    assert(std::size(list) > 0);
    return list[engine::Random::Range(0, int(std::size(list)))];
}

/// Element by index: indices beyond the end wrap around, -1 is the last element.
template <class List>
auto& Get(List& list, int index) {
    int count = int(std::size(list));
    assert(count > 0 && index >= -count);
    return list[(index < 0 ? index + count : index) % count];
}

/// Swaps two elements. Does nothing if `to` is outside the list.
template <class List>
void Swap(List& list, int from, int to) {
    if (to < 0 || to >= int(std::size(list))) return;
    using std::swap;
    swap(list[from], list[to]);
}

/// Joins the elements with the separator: "a|b|c".
template <class List>
std::string Join(const List& list, std::string_view separator) {
    std::string text;
    for (const auto& element : list) {
        if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(element)>>) {
            text.append(separator) += engine::ToText(element);
        } else {
            text.append(separator) += element;
        }
    }
    return text.empty() ? text : text.substr(separator.size());
}

std::vector<int> ToIntArray(const engine::JsonValue::List& list);
std::vector<float> ToFloatArray(const engine::JsonValue::List& list);
std::vector<std::string> ToStringArray(const engine::JsonValue::List& list);

/// Both ends are included.
template <class T>
bool Between(T value, T low, T high) {
    return low <= value && value <= high;
}
inline bool Tolerance(float value, float other, float tolerance) { return std::abs(value - other) <= tolerance; }

template <class Flags>
Flags SetFlag(Flags flags, Flags flag) {
    return Flags(int(flags) | int(flag));
}

}  // namespace pimlo

/*
 * Converts JSON lists to vectors of numbers or texts. The public functions differ only in the
 * reader they pass to one shared template, which keeps order and length, so an empty list gives an
 * empty vector.
 */
#include "core/extensions/ListExtensions.h"

namespace pimlo {

using engine::JsonValue;

template <class T, class Read>
static std::vector<T> Convert(const JsonValue::List& list, Read read) {
    std::vector<T> values;
    for (const JsonValue& item : list) values.push_back(read(item));
    return values;
}

std::vector<int> ToIntArray(const JsonValue::List& list) {
    return Convert<int>(list, [](const JsonValue& item) { return item.Int(); });
}
std::vector<float> ToFloatArray(const JsonValue::List& list) {
    return Convert<float>(list, [](const JsonValue& item) { return item.Float(); });
}
std::vector<std::string> ToStringArray(const JsonValue::List& list) {
    return Convert<std::string>(list, [](const JsonValue& item) { return item.Text(); });
}

}  // namespace pimlo

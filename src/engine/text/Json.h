#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

/// A JSON value. Objects keep the order of their keys.
/// Reading never fails: what is missing or has another type reads as null, 0, "" or the given fallback. Numbers may be given as text.
class JsonValue {
public:
    using List = std::vector<JsonValue>;
    using Object = std::vector<std::pair<std::string, JsonValue>>;

    JsonValue() = default;  // null
    JsonValue(bool value) : value(value) {}
    template <std::integral T>
    JsonValue(T value) : value(std::int64_t(value)) {}
    JsonValue(float value);  // takes the shortest text of the float: 0.1f becomes 0.1
    JsonValue(double value) : value(value) {}
    JsonValue(std::string value) : value(std::move(value)) {}
    JsonValue(std::string_view value) : value(std::string(value)) {}
    JsonValue(const char* value) : value(std::string(value)) {}
    JsonValue(List items) : value(std::move(items)) {}
    JsonValue(Object members) : value(std::move(members)) {}

    /// Parses the first complete value of a text and ignores what follows it. Returns nullopt if the text is invalid.
    static std::optional<JsonValue> Parse(std::string_view text);
    std::string Write() const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(value); }
    bool IsBool() const { return std::holds_alternative<bool>(value); }
    bool IsNumber() const { return std::holds_alternative<std::int64_t>(value) || std::holds_alternative<double>(value); }
    bool IsText() const { return std::holds_alternative<std::string>(value); }
    bool IsList() const { return std::holds_alternative<List>(value); }
    bool IsObject() const { return std::holds_alternative<Object>(value); }

    int Int(int fallback = 0) const;
    std::int64_t Long(std::int64_t fallback = 0) const;
    float Float(float fallback = 0) const;
    double Double(double fallback = 0) const;
    bool Bool(bool fallback = false) const;
    /// Numbers in decimal, booleans as "True" and "False", lists and objects as JSON, null as the empty text.
    std::string Text() const;

    /// The number of elements of a list or an object; 0 for everything else.
    std::size_t Size() const;
    const JsonValue& operator[](std::size_t index) const;
    const JsonValue& operator[](std::string_view key) const;
    const JsonValue& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    const JsonValue& operator[](int index) const { return (*this)[std::size_t(index)]; }
    /// Whether the key has a value that is neither null nor an empty text.
    bool Has(std::string_view key) const;
    const List& Items() const;
    const Object& Members() const;

    /// Replaces or adds a member. If the value is not an object, it becomes one.
    JsonValue& Set(std::string_view key, JsonValue member);
    /// Adds an item. If the value is not a list, it becomes one.
    JsonValue& Add(JsonValue item);

    bool operator==(const JsonValue&) const = default;

private:
    std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Object> value;
};

}  // namespace engine

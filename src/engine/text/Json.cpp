/*
 * Turns JSON text into a tree of values and back, and reads that tree leniently. For parsing,
 * nlohmann's event parser drives a Builder, which keeps a stack of unfinished lists and objects
 * and hands each finished one to the level below it on the stack. The number readers build on each
 * other: Int() narrows Long(), and Long() and Float() fall back on Double(). Lookups that find
 * nothing return a reference to one shared null, so they can be chained without checks.
 */
#include "engine/text/Json.h"
#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <numeric>
#include "engine/text/Numbers.h"

namespace engine {

namespace {

/// If a key occurs several times, its last value is kept, at the place of the first. Sorts once, since a reply may have many keys.
void DropDoubles(JsonValue::Object& members) {
    // Sorts indices instead of members, so the object keeps its order. For the keys a, b, a with
    // the values 1, 2, 3, the order becomes 0, 2, 1; member 0 takes the value 3, member 2 is
    // marked, and a:3, b:2 remains.
    std::vector<std::size_t> order(members.size());
    std::iota(order.begin(), order.end(), 0);
    const auto keyOf = [&](std::size_t i) -> const std::string& { return members[i].first; };
    // The sort must be stable: equal keys then stay in the order of the text, so the first of a
    // run marks the place and the last one moved in wins.
    std::ranges::stable_sort(order, {}, keyOf);
    std::vector<bool> isDouble(members.size());
    std::size_t first = 0;
    for (std::size_t i = 1; i < order.size(); i++) {
        if (keyOf(order[i]) != keyOf(order[first])) {
            first = i;
            continue;
        }
        // Only the value is moved. The keys must stay intact, because later rounds still compare
        // them.
        members[order[first]].second = std::move(members[order[i]].second);
        isDouble[order[i]] = true;
    }
    std::size_t at = 0;
    // The counter is captured by reference, so it goes on counting even if the algorithm copies
    // the lambda.
    std::erase_if(members, [&](const auto&) { return isDouble[at++]; });
}

/// Builds values from the parser's events. Their depth is limited, since texts come from outside and values are destroyed recursively.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    JsonValue root;

    bool null() override { return Put({}); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override { return Put(value); }
    // Whole numbers above the range of int64 become doubles and lose their last digits:
    // 9223372036854775807 stays exact, 9223372036854775809 does not.
    bool number_unsigned(number_unsigned_t value) override { return value <= INT64_MAX ? Put(std::int64_t(value)) : Put(double(value)); }
    bool number_float(number_float_t value, const string_t&) override { return Put(value); }
    bool string(string_t& value) override { return Put(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(false); }
    bool start_array(std::size_t) override { return Open(true); }
    bool key(string_t& name) override {
        // The member starts as null. The event that follows delivers its value, and Put() stores
        // it in the last member.
        open.back().members.emplace_back(std::move(name), JsonValue());
        return true;
    }
    bool end_object() override {
        DropDoubles(open.back().members);
        // The argument becomes a JsonValue of its own before Close() runs, so the members have
        // already left the level when it is popped.
        return Close(std::move(open.back().members));
    }
    bool end_array() override { return Close(std::move(open.back().items)); }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }

private:
    static constexpr std::size_t DEPTH_LIMIT = 200;
    struct Level {
        bool isList;
        JsonValue::List items;
        JsonValue::Object members;
    };
    std::vector<Level> open;

    bool Open(bool isList) {
        open.push_back({isList, {}, {}});
        // Returning false stops the parser, so a text with 201 nested levels makes Parse() return
        // nullopt.
        return open.size() <= DEPTH_LIMIT;
    }
    // The level is popped first, so that Put() sees the parent, or an empty stack if this was the
    // outermost value.
    bool Close(JsonValue value) {
        open.pop_back();
        return Put(std::move(value));
    }
    // Stores a finished value where it belongs: as the root, as the next list item, or as the
    // value of the key read last. It returns true so that the event methods can pass the result on
    // and parsing continues.
    bool Put(JsonValue value) {
        if (open.empty())
            root = std::move(value);
        else if (open.back().isList)
            open.back().items.push_back(std::move(value));
        else
            open.back().members.back().second = std::move(value);
        return true;
    }
};

void WriteText(const std::string& text, std::string& out) {
    // With the handler "replace", invalid UTF-8 becomes the replacement character; by default the
    // library would throw here.
    out += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

const JsonValue NOTHING;

}  // namespace

// Converting 0.1f directly would give 0.10000000149011612. The detour through text gives 0.1. NaN
// and infinity are rejected by ParseDouble() and kept as they are.
JsonValue::JsonValue(float number) : value(ParseDouble(ToText(number)).value_or(number)) {}

std::optional<JsonValue> JsonValue::Parse(std::string_view text) {
    Builder builder;
    // The final false lets the parser stop after the first value instead of demanding the end of
    // the text.
    if (!nlohmann::json::sax_parse(text.begin(), text.end(), &builder, nlohmann::json::input_format_t::json, false)) return std::nullopt;
    return std::move(builder.root);
}

// Appends to one shared text while descending. A double without a fraction is written without a
// point, so 2.0 becomes 2 and is read back as a whole number.
static void WriteTo(const JsonValue& value, std::string& out) {
    // JSON has no notation for NaN and infinity, so they are written as null.
    if (value.IsNull() || (value.IsNumber() && !std::isfinite(value.Double())))
        out += "null";
    else if (value.IsBool())
        out += value.Bool() ? "true" : "false";
    else if (value.IsNumber())
        out += value.Text();
    else if (value.IsText())
        WriteText(value.Text(), out);
    else if (value.IsList()) {
        out += '[';
        for (const JsonValue& item : value.Items()) {
            // Compares addresses, not values, so an item that equals the first one still gets its
            // comma.
            if (&item != &value.Items().front()) out += ',';
            WriteTo(item, out);
        }
        out += ']';
    } else {
        out += '{';
        for (const auto& member : value.Members()) {
            if (&member != &value.Members().front()) out += ',';
            WriteText(member.first, out);
            out += ':';
            WriteTo(member.second, out);
        }
        out += '}';
    }
}

std::string JsonValue::Write() const {
    std::string out;
    WriteTo(*this, out);
    return out;
}

double JsonValue::Double(double fallback) const {
    if (const auto* whole = std::get_if<std::int64_t>(&value)) return double(*whole);
    if (const auto* number = std::get_if<double>(&value)) return *number;
    if (const auto* text = std::get_if<std::string>(&value)) return ParseDouble(*text).value_or(fallback);
    if (const auto* flag = std::get_if<bool>(&value)) return *flag ? 1 : 0;
    return fallback;
}

float JsonValue::Float(float fallback) const {
    // Texts are parsed as float directly, because some numbers would be rounded twice otherwise.
    if (const auto* text = std::get_if<std::string>(&value)) return ParseFloat(*text).value_or(fallback);
    return float(Double(fallback));
}

std::int64_t JsonValue::Long(std::int64_t fallback) const {
    if (const auto* whole = std::get_if<std::int64_t>(&value)) return *whole;
    if (const auto* text = std::get_if<std::string>(&value)) {
        if (const auto whole = ParseLong(*text)) return *whole;
    }
    const double number = Double(double(fallback));
    // The limit lies just below 2^63, about 9.22e18, beyond which the conversion would be
    // undefined. NaN fails the comparison and also gives the fallback.
    return std::abs(number) < 9.2e18 ? std::int64_t(number) : fallback;
}

int JsonValue::Int(int fallback) const {
    const std::int64_t whole = Long(fallback);
    // The comparison fails if the number does not fit: 3000000000 would turn into -1294967296, so
    // the fallback is returned.
    return whole == int(whole) ? int(whole) : fallback;
}

bool JsonValue::Bool(bool fallback) const {
    if (const auto* text = std::get_if<std::string>(&value)) {
        if (*text == "true" || *text == "True") return true;
        if (*text == "false" || *text == "False") return false;
    }
    // Other texts count as numbers: "0" is false, "2" is true, and "yes" gives the fallback.
    return Double(fallback) != 0;
}

std::string JsonValue::Text() const {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* flag = std::get_if<bool>(&value)) return *flag ? "True" : "False";
    if (const auto* whole = std::get_if<std::int64_t>(&value)) return ToText(*whole);
    if (const auto* number = std::get_if<double>(&value)) return ToText(*number);
    return IsNull() ? "" : Write();
}

const JsonValue::List& JsonValue::Items() const {
    // Static, because the caller gets a reference that must outlive the call.
    static const List none;
    const auto* items = std::get_if<List>(&value);
    return items ? *items : none;
}

const JsonValue::Object& JsonValue::Members() const {
    static const Object none;
    const auto* members = std::get_if<Object>(&value);
    return members ? *members : none;
}

std::size_t JsonValue::Size() const { return IsObject() ? Members().size() : Items().size(); }

// A negative index from the int overload turns into a huge one here and so also gives null.
const JsonValue& JsonValue::operator[](std::size_t index) const { return index < Items().size() ? Items()[index] : NOTHING; }

// A linear search, since objects are plain vectors in key order. Its cost grows with the number of
// members.
static auto Find(auto& members, std::string_view key) {
    return std::find_if(members.begin(), members.end(), [key](const auto& member) { return member.first == key; });
}

const JsonValue& JsonValue::operator[](std::string_view key) const {
    const auto found = Find(Members(), key);
    return found == Members().end() ? NOTHING : found->second;
}

bool JsonValue::Has(std::string_view key) const {
    const JsonValue& member = (*this)[key];
    // 0, false and empty lists count as present.
    return !member.IsNull() && !(member.IsText() && std::get<std::string>(member.value).empty());
}

// An existing member keeps its place. Whatever a value that is not an object held before is lost.
// The returned reference is valid only until another member is added, as the vector may then move
// its elements.
JsonValue& JsonValue::Set(std::string_view key, JsonValue member) {
    if (!IsObject()) value = Object();
    auto& members = std::get<Object>(value);
    const auto found = Find(members, key);
    if (found != members.end()) return found->second = std::move(member);
    return members.emplace_back(key, std::move(member)).second;
}

JsonValue& JsonValue::Add(JsonValue item) {
    if (!IsList()) value = List();
    return std::get<List>(value).emplace_back(std::move(item));
}

}  // namespace engine

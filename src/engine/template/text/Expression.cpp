/*
 * Replaces expressions in braces by their values: a parameter's text, 1 or 0 for a comparison, or
 * a calculated number. Expression::Fill() finds the braces and gives their content to a Reader,
 * which asks the `look` callback for parameters. Read() chooses the form; arithmetic descends
 * through Sum(), Product() and Factor(), which share the position `at`. The first error ends up in
 * `complaint`, and Fill() stops and returns it.
 */
#include "engine/template/text/Expression.h"
#include <charconv>
#include <cmath>
#include <optional>

namespace engine::language {

namespace {

bool IsNameStart(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_'; }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// Writes the shortest text that gives the same float again, so 0.1+0.2 becomes 0.3 and whole
// numbers such as 40 have no decimal point.
std::string NumberText(double number) {
    char text[32];
    // As a float, with seven digits: a double such as 1/3 would only make the file longer.
    auto end = std::to_chars(text, text + sizeof text, float(number)).ptr;
    return {text, end};
}

/// The item at `index` of a list separated by commas.
std::string_view Part(std::string_view list, int index) {
    // Index 1 of "10,20,30" drops "10," and gives "20". A list that is too short gives an empty
    // text, which Number() reports.
    for (; index > 0; --index) {
        std::size_t cut = list.find(',');
        if (cut == list.npos) return {};
        list.remove_prefix(cut + 1);
    }
    return list.substr(0, list.find(','));
}

/// Evaluates the text between two braces.
class Reader {
public:
    Reader(std::string_view text, const Expression::Look& look) : text(text), look(look) {}

    std::optional<std::string> Read() {
        std::size_t equals = text.find('=');
        if (equals != text.npos) return Compare(equals);
        std::optional<std::string_view> name = ReadName();
        if (name && at == text.size()) {
            // A name on its own keeps its text, which may be a word or a list. Only in
            // calculations does it have to be a number.
            if (const std::string* value = look(*name)) return *value;
            return Fail("there is no parameter " + std::string(*name));
        }
        // "size*2" begins with a name too, so reading starts again from the front.
        at = 0;
        double sum = Sum();
        // Spaces are not skipped: "a + b" stops after a and is refused.
        if (complaint.empty() && at < text.size()) return Fail("cannot read {" + std::string(text) + "}");
        return complaint.empty() ? std::optional(NumberText(sum)) : std::nullopt;
    }
    std::string complaint;

private:
    /// A pattern that ends with '*' matches all values that begin with the rest of it.
    static bool IsMeant(std::string_view pattern, std::string_view value) {
        return pattern.ends_with('*') ? value.starts_with(pattern.substr(0, pattern.size() - 1)) : value == pattern;
    }

    /// Evaluates name=one|other and name!=one to "1" or "0".
    std::optional<std::string> Compare(std::size_t equals) {
        // In "kind!=door|wall*" the "!" is cut off the name. If kind is wall_low, the second
        // pattern matches, `found` equals `differ`, and the result is "0".
        bool differ = equals > 0 && text[equals - 1] == '!';
        std::string_view name = text.substr(0, equals - differ), others = text.substr(equals + 1);
        const std::string* value = look(name);
        if (!value) return Fail("there is no parameter " + std::string(name));
        bool found = false;
        for (bool more = true; more;) {
            std::size_t cut = others.find('|');
            found |= IsMeant(others.substr(0, cut), *value);
            more = cut != others.npos;
            if (more) others.remove_prefix(cut + 1);
        }
        return found != differ ? "1" : "0";
    }

    std::optional<std::string_view> ReadName() {
        // `at` stays where it is if no name begins here, and Factor() then reads a number from the
        // same position.
        std::size_t start = at;
        if (at < text.size() && IsNameStart(text[at])) {
            while (at < text.size() && (IsNameStart(text[at]) || IsDigit(text[at]))) ++at;
        }
        return at > start ? std::optional(text.substr(start, at - start)) : std::nullopt;
    }

    double Sum() {
        double value = Product();
        // Works from left to right, so 10-4-3 is 3.
        while (at < text.size() && (text[at] == '+' || text[at] == '-')) {
            double sign = text[at++] == '+' ? 1 : -1;
            value += sign * Product();
        }
        return value;
    }
    double Product() {
        double value = Factor();
        while (at < text.size() && (text[at] == '*' || text[at] == '/' || text[at] == '%')) {
            char sign = text[at++];
            double other = Factor();
            // The remainder has the sign of the left side and may be a fraction: -7%3 is -1 and
            // 5.5%2 is 1.5.
            value = sign == '*' ? value * other : sign == '/' ? value / other : std::fmod(value, other);
        }
        return value;
    }
    double Factor() {
        if (at == text.size()) return Bad();
        if (text[at] == '-') return ++at, -Factor();
        if (text[at] == '(') {
            ++at;
            double value = Sum();
            if (at == text.size() || text[at++] != ')') return Bad();
            return value;
        }
        std::optional<std::string_view> name = ReadName();
        if (!name) return Number(text.substr(at), true);
        const std::string* value = look(*name);
        if (!value) {
            Fail("there is no parameter " + std::string(*name));
            return 0;
        }
        // With size "10,20", the y of "size.y" is index 1 and gives 20.
        if (at + 1 < text.size() && text[at] == '.') {
            std::size_t axis = std::string_view("xyzw").find(text[at + 1]);
            if (axis == std::string_view::npos) return Bad();
            at += 2;
            return Number(Part(*value, int(axis)), false);
        }
        return Number(*value, false);
    }
    // A number in the expression may be followed by more text, so `at` moves just past it. A
    // parameter's value has to be a number to its end: "12px" is refused.
    double Number(std::string_view from, bool advance) {
        double value = 0;
        auto [end, error] = std::from_chars(from.data(), from.data() + from.size(), value);
        std::size_t length = end - from.data();
        if (error != std::errc{} || (!advance && length != from.size())) {
            Fail("\"" + std::string(from) + "\" is not a number");
            return 0;
        }
        if (advance) at += length;
        return value;
    }

    double Bad() {
        Fail("cannot read {" + std::string(text) + "}");
        return 0;
    }
    std::nullopt_t Fail(std::string what) {
        // Reading goes on with 0 after an error, so later complaints may be mere consequences and
        // are dropped.
        if (complaint.empty()) complaint = std::move(what);
        return std::nullopt;
    }

    std::string_view text;
    const Expression::Look& look;
    std::size_t at = 0;
};

}  // namespace

std::string Expression::Fill(std::string& text, const Look& look) {
    std::size_t at = 0;
    while ((at = text.find('{', at)) != std::string::npos) {
        std::size_t end = text.find('}', at);
        if (end == std::string::npos) return "a brace does not end";
        // "{}" and braces that begin with a digit, such as "{0}", stay in the text. So "{size*2}"
        // is calculated, but "{2*size}" is not.
        if (end == at + 1 || IsDigit(text[at + 1])) {
            at = end;
            continue;
        }
        Reader reader(std::string_view(text).substr(at + 1, end - at - 1), look);
        std::optional<std::string> value = reader.Read();
        if (!value) return reader.complaint;
        // The reader looks into `text`, so it must be finished before the text changes. The search
        // continues behind the inserted value, whose own braces are not evaluated.
        text.replace(at, end - at + 1, *value);
        at += value->size();
    }
    return {};
}

}  // namespace engine::language

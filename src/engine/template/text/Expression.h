#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace engine::language {

/// Evaluates `{...}` in the text of a template: the name of a parameter, or an expression with numbers, names and parts of vectors:
/// `{length/2}`, `{size.x*0.5+1}`. For `if=` it can compare: `{rails=left|both}`, `{kind!=Ice}`, `{text=@*}`. Braces that begin with a
/// digit are kept, because they are placeholders in texts: "{0:00}".
class Expression {
public:
    /// Returns the value of a name, or null.
    using Look = std::function<const std::string*(std::string_view)>;

    /// Evaluates all braces in a text. Returns an error message, or an empty text.
    static std::string Fill(std::string& text, const Look& look);
};

}  // namespace engine::language

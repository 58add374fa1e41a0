#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace engine::language {

/// What `{...}` in a template's text may hold: the name of a parameter, or a sum with numbers, names and parts of them:
/// `{length/2}`, `{size.x*0.5+1}`; and for `if=`: `{rails=left|both}`, `{kind!=Ice}`, `{text=@*}`.
/// Numbers that begin the braces stay as they are, since texts use them as places: "{0:00}".
class Expression {
public:
    /// Gives the value of a name, or none.
    using Look = std::function<const std::string*(std::string_view)>;

    /// Fills all braces of a text. Gives the complaint, if there is one.
    static std::string Fill(std::string& text, const Look& look);
};

}  // namespace engine::language

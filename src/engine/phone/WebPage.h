#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// An element of a web page.
struct WebPart {
    enum Kind { Text, Heading, Item, Picture, Link } kind = Text;
    std::string text;     // for a picture, the text to show instead of it
    std::string address;  // absolute address of a picture or a link
    bool operator==(const WebPart&) const = default;
};

/// Returns the visible elements of a page in their order. `address` is that of the page; its links may be relative to it.
std::vector<WebPart> ReadWebPage(std::string_view html, std::string_view address);

}  // namespace engine

/*
 * Parses the parameters of a client command into key and value pairs and answers lookups on them.
 * Read decodes the text, splits it at "&" and "=", insists on a "ccv" key and fills the Request
 * that the getters then read. A missing key is no error for the getters: they return an empty text
 * or the caller's fallback.
 */
#include "localserver/web/Request.h"
#include <algorithm>
#include "core/cipher/ConvertUtil.h"
#include "engine/text/Hash.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo::server {

namespace {

/// "+" stays as it is: the client writes a space as "%20".
std::string Unescape(std::string_view text) {
    std::string safe;
    for (char c : text) {
        if (c == '+')
            safe += "%2B";
        else
            safe += c;
    }
    return engine::UrlUnescape(safe);
}

}  // namespace

std::optional<Request> Request::Read(std::string_view secret, std::unordered_map<std::string, std::string> fields) {
    std::optional<std::string> text = ConvertUtil::Decode(secret);
    if (!text) return std::nullopt;
    // Cuts the text at its first zero byte. Without one, find() returns npos and min() keeps the
    // full size.
    text->resize(std::min(text->find('\0'), text->size()));

    Request request;
    for (std::string_view pair : engine::Split(*text, "&")) {
        std::size_t equals = pair.find('=');
        if (equals == std::string_view::npos) return std::nullopt;
        // Values are unescaped only after the split, so an escaped "&" inside one cannot end the
        // pair early.
        request.pairs.emplace_back(pair.substr(0, equals), Unescape(pair.substr(equals + 1)));
    }
    if (!request.Has("ccv")) return std::nullopt;
    const std::string client = request.Text("cui");
    for (std::string_view part : engine::Split(client, "@")) request.client.emplace_back(part);
    // Must come before the move below, which empties the parameter. A missing "ZRI" counts as an
    // empty text.
    request.id = fields["ZRI"] + "|" + engine::Md5(secret);
    request.fields = std::move(fields);
    return request;
}

bool Request::Has(std::string_view key) const { return std::ranges::find(pairs, key, &Pairs::value_type::first) != pairs.end(); }

std::string Request::Text(std::string_view key) const {
    auto found = std::ranges::find(pairs, key, &Pairs::value_type::first);
    return found == pairs.end() ? "" : found->second;
}

std::string Request::Short(std::string_view key, std::size_t most) const {
    std::string text = Text(key);
    return text.size() <= most ? text : "";
}

int Request::Int(std::string_view key, int fallback) const { return engine::ParseInt(Text(key)).value_or(fallback); }

std::string Request::Field(const std::string& name) const {
    auto found = fields.find(name);
    return found == fields.end() ? "" : found->second;
}

// A client text with fewer parts gives "" for the later ones.
std::string Request::About(Client part) const { return std::size_t(part) < client.size() ? client[part] : ""; }

}  // namespace pimlo::server

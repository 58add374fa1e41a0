#pragma once
#include <memory>
#include <string>

namespace engine {
class JsonValue;
}

namespace pimlo {

/// The file of a map text on the content host, and the hash that shows whether our copy is up to date.
struct DMap {
    static std::shared_ptr<DMap> Read(const engine::JsonValue& map);

    std::string id;    // decimal text
    std::string file;  // file name on the content host
    std::string hash;  // MD5 of the current text, lower-case hexadecimal; may be empty
};

}  // namespace pimlo

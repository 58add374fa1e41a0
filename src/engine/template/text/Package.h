#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>
#include "engine/template/Node.h"

namespace engine::language {

struct CompiledTemplate;

/// The compact file that the content build writes and the game reads: every text once, then all parts as one flat list.
class Package {
public:
    static std::string Write(const std::vector<CompiledTemplate>& templates);

    /// False when the bytes are no package, or a damaged one.
    bool Open(std::string bytes);
    bool Use(std::string_view bytes);  // the same for bytes that stay where they are
    bool Has(std::string_view path) const { return templates.contains(path); }
    /// The parts of one template; they point into this package.
    std::vector<Node> Read(std::string_view path) const;
    std::vector<std::string> Paths() const;

private:
    struct Range {
        std::uint32_t first, count;
    };
    std::string bytes;
    std::vector<std::string_view> texts;
    std::string_view parts;
    std::map<std::string_view, Range, std::less<>> templates;
};

}  // namespace engine::language

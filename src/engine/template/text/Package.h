#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>
#include "engine/template/Node.h"

namespace engine::language {

struct CompiledTemplate;

/// The compact file that the content build writes and the game reads. It holds each text once, then all parts as one flat list.
class Package {
public:
    static std::string Write(const std::vector<CompiledTemplate>& templates);

    /// Returns false if the bytes are not a package, or are damaged.
    bool Open(std::string bytes);
    bool Use(std::string_view bytes);  // the same without a copy; the bytes must outlive the package
    bool Has(std::string_view path) const { return templates.contains(path); }
    /// The parts of one template. Their texts point into this package.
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

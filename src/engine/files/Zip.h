#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct ZipEntry {
    std::string name;  // as the archive says it: a path from outside
    std::string bytes;
};

/// All files of an archive, in its order. None when it is damaged, or would unpack to more than the limit.
std::optional<std::vector<ZipEntry>> ReadZip(std::string_view archive, std::size_t limit = 256u << 20);
std::string WriteZip(const std::vector<ZipEntry>& entries);

}  // namespace engine

#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct ZipEntry {
    std::string name;  // as in the archive: may be any path, so check it before use
    std::string bytes;
};

/// Returns all files of an archive in its order, or nullopt if it is damaged or unpacks to more than `limit` bytes.
std::optional<std::vector<ZipEntry>> ReadZip(std::string_view archive, std::size_t limit = 256u << 20);
std::string WriteZip(const std::vector<ZipEntry>& entries);

}  // namespace engine

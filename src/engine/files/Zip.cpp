/*
 * Unpacks and builds zip archives entirely in memory with libzip. ReadZip() opens the bytes
 * read-only and unpacks them entry by entry. WriteZip() lets libzip write into a buffer source and
 * then reads that buffer back into a string.
 */
#include "engine/files/Zip.h"
#include <zip.h>
#include <memory>

namespace engine {

std::optional<std::vector<ZipEntry>> ReadZip(std::string_view bytes, std::size_t limit) {
    if (bytes.empty()) return std::nullopt;  // the library would accept it as an empty archive
    // The 0 keeps libzip from freeing the bytes. They are not copied, so they must outlive the
    // archive.
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr);
    if (!source) return std::nullopt;
    const std::unique_ptr<zip_t, decltype(&zip_discard)> archive(zip_open_from_source(source, ZIP_RDONLY, nullptr), zip_discard);
    if (!archive) {
        // An archive that opens takes over the source; after a failed open it still belongs to the
        // caller.
        zip_source_free(source);
        return std::nullopt;
    }
    std::vector<ZipEntry> entries;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); i++) {
        const auto index = zip_uint64_t(i);
        zip_stat_t about;
        if (zip_stat_index(archive.get(), index, 0, &about) != 0 || !about.name) return std::nullopt;
        ZipEntry entry{.name = about.name, .bytes = {}};
        if (entry.name.ends_with('/')) continue;

        const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(archive.get(), index, 0), zip_fclose);
        if (!file) return std::nullopt;
        // The sizes stated in the archive may be wrong, so the unpacked bytes are counted.
        char part[16384];
        zip_int64_t count = 0;
        while ((count = zip_fread(file.get(), part, sizeof part)) > 0) {
            if (std::size_t(count) > limit) return std::nullopt;
            // All entries share the limit: of 100 bytes, a file of 60 leaves 40 for the rest.
            limit -= std::size_t(count);
            entry.bytes.append(part, std::size_t(count));
        }
        if (count < 0) return std::nullopt;
        entries.push_back(std::move(entry));
    }
    return entries;
}

std::string WriteZip(const std::vector<ZipEntry>& entries) {
    zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    zip_source_keep(target);  // zip_close() would free it
    zip_t* archive = zip_open_from_source(target, ZIP_TRUNCATE, nullptr);
    for (const ZipEntry& entry : entries) {
        // Only a pointer to the contents is handed over. They are read in zip_close(), so
        // `entries` must stay unchanged until then.
        zip_file_add(archive, entry.name.c_str(), zip_source_buffer(archive, entry.bytes.data(), entry.bytes.size(), 0), 0);
    }
    zip_close(archive);
    zip_stat_t about;
    zip_source_stat(target, &about);
    std::string bytes(about.size, '\0');
    zip_source_open(target);
    zip_source_read(target, bytes.data(), bytes.size());
    zip_source_close(target);
    zip_source_free(target);
    return bytes;
}

}  // namespace engine

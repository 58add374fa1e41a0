/*
 * Reads, writes, lists and maps files below two root folders, which Files::Open() sets. Each
 * relative path first goes through Inside(), which turns it into an absolute one or into an empty
 * string, and the functions after it treat the empty string as a missing file. Writing goes
 * through a temporary file and a rename. Mapped files stay in `maps` with their descriptors, so
 * that Copy() can find the file behind a view and read from it directly.
 */
#include "engine/files/Files.h"
#include <fcntl.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>
#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <fstream>
#include <functional>
#include "engine/base/Log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

std::string writable = ".", shipped;  // no shipped files before Open()

struct Map {
    std::string_view bytes;
    int file;  // descriptor; stays open for the whole run
};
// Entries are never removed. Views given out stay valid when the vector grows, because they point
// into the mapping and not into the vector.
std::vector<Map> maps;

/// The absolute path of something in a folder; empty if `path` leads out of it.
std::string Inside(const std::string& folder, std::string_view path) {
    if (folder.empty()) return {};
    // An absolute `path` replaces the folder here, so a result of RealPath() can be passed in
    // again and comes back unchanged.
    const std::string place = (fs::path(folder) / path).lexically_normal().string();
    // The character after the folder must be a slash. With the folder /data/game, the path
    // "../game2/x" becomes /data/game2/x, which starts with the folder's name but has a "2" there
    // and is refused. A zero byte is refused below because system calls would end the path at it.
    const bool isInside = place == folder || place == folder + "/" || (place.starts_with(folder) && place[folder.size()] == '/');
    if (isInside && path.find('\0') == std::string_view::npos) return place;
    Log::Warn("The path \"{}\" leads out of the game's folder.", path);
    return {};
}

// Inside() expects a folder without a slash at its end, since it looks for the slash right behind
// the name.
std::string Folder(const std::string& path) {
    std::string folder = (fs::current_path() / path).lexically_normal().string();  // an empty path is the current folder
    while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
    return folder;
}

// write() may take only a part of the bytes, so this goes on with the rest. A signal that
// interrupts it is no failure.
bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(std::size_t(written));
    }
    return true;
}

bool IsFile(const std::string& path) {
    std::error_code error;
    return !path.empty() && fs::is_regular_file(path, error);
}

}  // namespace

std::optional<std::string> ReadFile(const std::string& path) {
    // Needed because Linux lets a folder be opened for reading too.
    if (!IsFile(path)) return std::nullopt;
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    // The stream was opened at its end, so its position is the size. An empty file gives an empty
    // string, while a failed opening or a short read gives nullopt.
    std::string bytes(file ? std::size_t(file.tellg()) : 0, '\0');
    file.seekg(0).read(bytes.data(), std::streamsize(bytes.size()));
    if (!file) return std::nullopt;
    return bytes;
}

/// Writes the folder of a file to disk. Without this, a power failure could undo the renaming of the file.
static void SyncFolderOf(const std::string& path) {
    const int folder = open(fs::path(path).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    fsync(folder);
    close(folder);
}

bool WriteFile(const std::string& path, std::string_view bytes, bool lasting) {
    // Writes a new file and then renames it, because a name is replaced in one step, but contents are not.
    const std::string fresh = path + ".new";
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    bool isWritten = file >= 0 && WriteAll(file, bytes);
    // Otherwise the new name could reach the disk before the contents, and a power failure would leave an empty file.
    if (isWritten && lasting) isWritten = fsync(file) == 0;
    // close() stands first so that it runs even after a failed write. Its result counts, because
    // some file systems report write errors only then.
    if (file >= 0) isWritten = close(file) == 0 && isWritten;
    if (isWritten && rename(fresh.c_str(), path.c_str()) == 0) {
        if (lasting) SyncFolderOf(path);
        return true;
    }
    Log::Error("The file {} could not be written.", path);
    if (file >= 0) unlink(fresh.c_str());
    return false;
}

void Files::Open(std::string writableFolder, std::string shippedFolder) {
    writable = Folder(writableFolder);
    shipped = Folder(shippedFolder);
    std::error_code error;
    fs::create_directories(writable, error);
    if (error) Log::Error("The folder {} cannot be made: {}", writable, error.message());
}

bool Files::Claim() {
    static int folder = -1;  // locked until the program ends, even if it crashes
    // A second call must give up the first lock, or this program's own descriptor would make the
    // new lock fail.
    if (folder >= 0) close(folder);
    folder = open(writable.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    return flock(folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;  // some file systems have no locks
}

const std::string& Files::WritableFolder() { return writable; }
const std::string& Files::ShippedFolder() { return shipped; }

std::string Files::RealPath(std::string_view path) { return Inside(writable, path); }
bool Files::Exists(std::string_view path) { return IsFile(RealPath(path)); }
std::optional<std::string> Files::Read(std::string_view path) { return ReadFile(RealPath(path)); }

bool Files::Write(std::string_view path, std::string_view bytes) {
    const std::string place = RealPath(path);
    // An empty path would otherwise make WriteFile() use ".new" in the current folder.
    return !place.empty() && WriteFile(place, bytes);
}

bool Files::Delete(std::string_view path) {
    std::error_code error;
    // fs::remove() would also delete an empty folder; Exists() admits only regular files.
    return Exists(path) && fs::remove(RealPath(path), error);
}

bool Files::CreateFolder(std::string_view path) {
    const std::string place = RealPath(path);
    std::error_code error;
    if (!place.empty()) fs::create_directories(place, error);
    // Asks for the folder itself, because create_directories() returns false when it was there
    // already.
    return fs::is_directory(place, error);
}

std::vector<std::string> Files::List(std::string_view folder) {
    std::vector<std::string> names;
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(RealPath(folder), error)) {
        if (entry.is_regular_file(error)) names.push_back(entry.path().filename().string());
    }
    std::sort(names.begin(), names.end());
    return names;
}

std::string Files::ShippedPath(std::string_view path) { return Inside(shipped, path); }
bool Files::ShippedExists(std::string_view path) { return IsFile(ShippedPath(path)); }
std::optional<std::string> Files::ReadShipped(std::string_view path) { return ReadFile(ShippedPath(path)); }

std::string_view Files::MapShipped(std::string_view path) {
    const std::string place = ShippedPath(path);
    const int file = IsFile(place) ? open(place.c_str(), O_RDONLY | O_CLOEXEC) : -1;
    if (file < 0) return {};
    struct stat info {};
    const std::size_t size = fstat(file, &info) == 0 ? std::size_t(info.st_size) : 0;
    // mmap() refuses a length of 0, so an empty file takes the same way out as a failure.
    void* const bytes = size ? mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    if (bytes == MAP_FAILED) return close(file), std::string_view();
    return maps.emplace_back(std::string_view(static_cast<const char*>(bytes), size), file).bytes;
}

std::string Files::Copy(std::string_view mapped) {
    const auto holds = [&](const Map& map) {
        // std::less_equal orders pointers into unrelated memory reliably, which the plain operator
        // does not promise.
        return std::less_equal()(map.bytes.begin(), mapped.begin()) && std::less_equal()(mapped.end(), map.bytes.end());
    };
    const auto map = std::ranges::find_if(maps, holds);
    if (map == maps.end()) return std::string(mapped);
    std::string copy(mapped.size(), '\0');
    // The distance from the start of the mapping is also the offset in the file: a view that
    // begins 4096 bytes in is read from byte 4096. A short read shortens the copy, and a failed
    // one leaves it empty.
    const ssize_t size = pread(map->file, copy.data(), copy.size(), mapped.data() - map->bytes.data());
    copy.resize(std::size_t(std::max<ssize_t>(size, 0)));
    return copy;
}

}  // namespace engine

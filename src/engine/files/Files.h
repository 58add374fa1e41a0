#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The files of the game: those it may write, in a folder of its own, and those shipped with it, which it only reads. Paths are relative to
/// these folders, and no path can lead out of them, wherever it comes from. All calls block. Reading a missing file returns nullopt.
class Files {
public:
    /// Sets both folders. Must be called before anything else.
    static void Open(std::string writableFolder, std::string shippedFolder);
    /// Reserves the writable folder for this program. Returns false if another instance has it: both would overwrite each other's files.
    static bool Claim();
    static const std::string& WritableFolder();
    static const std::string& ShippedFolder();

    /// The absolute path in the writable folder; empty if `path` leads out of it.
    static std::string RealPath(std::string_view path);
    static bool Exists(std::string_view path);
    static std::optional<std::string> Read(std::string_view path);
    /// Writes the whole file or nothing: if this returns false, the old file is still there. The folder must exist.
    static bool Write(std::string_view path, std::string_view bytes);
    static bool Delete(std::string_view path);
    static bool CreateFolder(std::string_view path);  // with its parents; true if it exists afterwards
    /// The sorted names of the files directly in a folder, without subfolders.
    static std::vector<std::string> List(std::string_view folder);

    static std::string ShippedPath(std::string_view path);
    static bool ShippedExists(std::string_view path);
    static std::optional<std::string> ReadShipped(std::string_view path);
    /// Like ReadShipped(), but without a copy, for large files: each part is read from the disk when it is accessed, and stays for the
    /// whole run. To change such a file, replace it by a new one instead of writing into it. A missing file has no bytes.
    static std::string_view MapShipped(std::string_view path);
    /// Copies a part of a mapped file that is needed only once. It is read from the file, so the mapped memory stays unused.
    static std::string Copy(std::string_view mapped);
};

/// For files anywhere on the machine, whose names come from the user: in tools, in tests and for pictures.
std::optional<std::string> ReadFile(const std::string& path);
/// `lasting`: the file survives even a power failure directly afterwards. This waits some milliseconds for the disk.
bool WriteFile(const std::string& path, std::string_view bytes, bool lasting = false);

}  // namespace engine

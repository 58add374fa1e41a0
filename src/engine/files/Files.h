#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The files of the game: those it may write, below one folder of its own, and those shipped with it, which it only reads.
/// Paths are relative to these folders. An absolute one must lie inside: no path, wherever it came from, leads out of them.
/// All calls block; a missing file reads as none.
class Files {
public:
    /// Before anything else is called; both folders as absolute paths.
    static void Open(std::string writableFolder, std::string shippedFolder);
    /// From now on this program alone writes into its folder. False when another one does: both would write over each other.
    static bool Claim();
    static const std::string& WritableFolder();
    static const std::string& ShippedFolder();

    /// Absolute path in the writable folder; empty for a path that leads out of it.
    static std::string RealPath(std::string_view path);
    static bool Exists(std::string_view path);
    static std::optional<std::string> Read(std::string_view path);
    /// All or nothing: true when the whole file is there, else the old one still is. The folder must exist.
    static bool Write(std::string_view path, std::string_view bytes);
    static bool Delete(std::string_view path);
    static bool CreateFolder(std::string_view path);  // with its parents; true when it is there afterwards
    /// Names of the files directly in a folder, sorted; folders are left out.
    static std::vector<std::string> List(std::string_view folder);

    static std::string ShippedPath(std::string_view path);
    static bool ShippedExists(std::string_view path);
    static std::optional<std::string> ReadShipped(std::string_view path);
    /// The same without a copy, for large files: each part comes from the disk when it is looked at, and stays for the whole run.
    /// Whoever writes such a file puts a new one in its place. A missing one has no bytes.
    static std::string_view MapShipped(std::string_view path);
    /// A part of such bytes for whoever looks at it once: the file's own takes no memory then.
    static std::string Copy(std::string_view mapped);
};

/// For programs that handle files of the machine, named by whoever runs them: tools, tests, pictures.
std::optional<std::string> ReadFile(const std::string& path);
/// `lasting`: also when the power fails the moment after. It waits for the disk, some milliseconds.
bool WriteFile(const std::string& path, std::string_view bytes, bool lasting = false);

}  // namespace engine

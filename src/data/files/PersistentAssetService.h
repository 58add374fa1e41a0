#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace pimlo {

/// Files that the game writes: downloads, caches, the picture to share. Paths are relative to the game's writable folder.
/// Write functions return the absolute path. This base class stores nothing.
class PersistentAssetServiceImpl {
public:
    virtual ~PersistentAssetServiceImpl() = default;

    virtual std::string GetRealPath(std::string_view path) { return std::string(path); }
    virtual bool IsExists(std::string_view) { return false; }
    virtual void CreateDirectory(std::string_view) {}
    virtual void RemoveFile(std::string_view) {}
    virtual void RemoveFiles(std::string_view) {}  // the files in this folder, not in its subfolders
    virtual std::optional<std::string> ReadText(std::string_view) { return {}; }
    virtual std::string WriteText(std::string_view path, std::string_view text) { return WriteBytes(path, text); }
    virtual std::optional<std::string> ReadBytes(std::string_view) { return {}; }
    virtual std::string WriteBytes(std::string_view path, std::string_view) { return std::string(path); }
    virtual std::string CopyToStreamingAssets(std::string_view path) { return std::string(path); }

    /// Like WriteBytes(), but returns false if the file could not be written. The old file is unchanged then.
    virtual bool TryWriteBytes(std::string_view, std::string_view) { return false; }
};

class PersistentAssetServiceStroage : public PersistentAssetServiceImpl {
public:
    std::string GetRealPath(std::string_view path) override;
    bool IsExists(std::string_view path) override;
    void CreateDirectory(std::string_view path) override;
    void RemoveFile(std::string_view path) override;
    void RemoveFiles(std::string_view path) override;
    std::optional<std::string> ReadText(std::string_view path) override { return ReadBytes(path); }
    std::optional<std::string> ReadBytes(std::string_view path) override;
    std::string WriteBytes(std::string_view path, std::string_view bytes) override;
    bool TryWriteBytes(std::string_view path, std::string_view bytes) override;
};

struct PersistentAssetService {
    inline static std::unique_ptr<PersistentAssetServiceImpl> impl = std::make_unique<PersistentAssetServiceStroage>();
};

}  // namespace pimlo

#pragma once
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>

namespace pimlo {

/// Files that are shipped with the game. This base class has none.
class StreamingAssetServiceImpl {
public:
    enum LocationType { None = 0, PersistentData = 1, StreamingAssets = 2 };  // flags

    virtual ~StreamingAssetServiceImpl() = default;

    virtual std::string GetRealPath(std::string_view path) { return std::string(path); }
    virtual bool IsExists(std::string_view path) { return GetLocations(path) != None; }
    virtual LocationType GetLocations(std::string_view) { return None; }
    virtual void CreateDirectory(std::string_view) {}
    virtual void RemoveFile(std::string_view) {}
    virtual void RemoveFiles(std::string_view) {}
    virtual std::optional<std::string> ReadText(std::string_view path, bool clean) { return ReadBytes(path, clean); }
    virtual std::string WriteText(std::string_view path, std::string_view text) { return WriteBytes(path, text); }
    virtual std::optional<std::string> ReadBytes(std::string_view, bool /*clean*/) { return {}; }
    virtual std::string WriteBytes(std::string_view path, std::string_view) { return std::string(path); }
    virtual std::string CopyToPersistentAssets(std::string_view path) { return std::string(path); }
};

/// Keeps a copy of each shipped file that is read at the same path in the writable folder, where a download may replace it.
/// The copy is empty if the file is not shipped. When a new build ships another version, copies of the old version are renewed.
class StreamingAssetServiceAos : public StreamingAssetServiceImpl {
public:
    std::string GetRealPath(std::string_view path) override;
    LocationType GetLocations(std::string_view path) override;
    void CreateDirectory(std::string_view path) override;
    void RemoveFile(std::string_view path) override;
    void RemoveFiles(std::string_view path) override;
    /// Returns the copy's content; `clean` renews the copy first. Returns nothing if it has to be made and the file is not shipped.
    std::optional<std::string> ReadBytes(std::string_view path, bool clean) override;
    std::string WriteBytes(std::string_view path, std::string_view bytes) override;

private:
    bool IsOutdated(const std::string& path);

    std::set<std::string> compared;  // paths that were checked already; shipped files do not change during a run
};

struct StreamingAssetService {
    using LocationType = StreamingAssetServiceImpl::LocationType;
    inline static std::unique_ptr<StreamingAssetServiceImpl> impl = std::make_unique<StreamingAssetServiceAos>();
};

/// Reads a shipped file that the game cannot run without. An empty copy, left by an earlier failure, is renewed.
std::optional<std::string> ReadRequiredAsset(std::string_view path);

}  // namespace pimlo

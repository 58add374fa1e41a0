#pragma once
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>

namespace pimlo {

/// Files that are shipped with the game. This base does nothing.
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

/// Reads a shipped file once and keeps a copy at the same path among the writable files, where a download may replace it.
/// A file that was not shipped leaves an empty copy. A new build that ships another version renews the copies made from the old one.
class StreamingAssetServiceAos : public StreamingAssetServiceImpl {
public:
    std::string GetRealPath(std::string_view path) override;
    LocationType GetLocations(std::string_view path) override;
    void CreateDirectory(std::string_view path) override;
    void RemoveFile(std::string_view path) override;
    void RemoveFiles(std::string_view path) override;
    /// The copy's content; `clean` asks for the shipped file again. None when it was asked for and there is none.
    std::optional<std::string> ReadBytes(std::string_view path, bool clean) override;
    std::string WriteBytes(std::string_view path, std::string_view bytes) override;

private:
    bool IsOutdated(const std::string& path);

    std::set<std::string> compared;  // what is shipped cannot change while we run
};

struct StreamingAssetService {
    using LocationType = StreamingAssetServiceImpl::LocationType;
    inline static std::unique_ptr<StreamingAssetServiceImpl> impl = std::make_unique<StreamingAssetServiceAos>();
};

/// A shipped file that the game cannot do without: an empty copy, left by a read that failed, does not count as one.
std::optional<std::string> ReadRequiredAsset(std::string_view path);

}  // namespace pimlo

#include "data/files/StreamingAssetService.h"
#include "data/files/PersistentAssetService.h"
#include "engine/files/Files.h"
#include "engine/text/Hash.h"

using engine::Files;

namespace pimlo {

namespace {

/// File that holds the MD5 of the shipped file from which the copy was made.
std::string DigestPath(std::string_view path) { return std::string(path) + ".shipped"; }

PersistentAssetServiceImpl& Copies() { return *PersistentAssetService::impl; }

}  // namespace

std::string StreamingAssetServiceAos::GetRealPath(std::string_view path) { return Files::ShippedPath(path); }

StreamingAssetServiceAos::LocationType StreamingAssetServiceAos::GetLocations(std::string_view path) {
    return Copies().IsExists(path) ? PersistentData : None;
}

void StreamingAssetServiceAos::CreateDirectory(std::string_view path) { Copies().CreateDirectory(path); }
void StreamingAssetServiceAos::RemoveFile(std::string_view path) { Copies().RemoveFile(path); }
void StreamingAssetServiceAos::RemoveFiles(std::string_view path) { Copies().RemoveFiles(path); }

std::optional<std::string> StreamingAssetServiceAos::ReadBytes(std::string_view path, bool clean) {
    if (clean || IsOutdated(std::string(path))) RemoveFile(path);
    if (auto copy = Copies().ReadBytes(path)) return copy;

    // The digest is written first: if the program ends between the two writes, there is no copy and the next run starts over.
    const auto shipped = Files::ReadShipped(path);
    if (shipped) Copies().WriteBytes(DigestPath(path), engine::Md5(*shipped));
    Copies().WriteBytes(path, shipped.value_or(""));
    return shipped;
}

std::string StreamingAssetServiceAos::WriteBytes(std::string_view path, std::string_view bytes) { return Copies().WriteBytes(path, bytes); }

/// True if the copy is the shipped file of an older build. A downloaded file does not match its digest and is kept.
bool StreamingAssetServiceAos::IsOutdated(const std::string& path) {
    if (!compared.insert(path).second) return false;
    const auto copy = Copies().ReadBytes(path);
    if (copy && copy->empty()) return Files::ShippedExists(path);  // the older build did not ship this file
    const auto digest = Copies().ReadText(DigestPath(path));
    if (!digest) return false;
    const auto shipped = Files::ReadShipped(path);
    return copy && shipped && engine::Md5(*copy) == *digest && engine::Md5(*shipped) != *digest;
}

std::optional<std::string> ReadRequiredAsset(std::string_view path) {
    auto bytes = StreamingAssetService::impl->ReadBytes(path, false);
    if (!bytes || bytes->empty()) bytes = StreamingAssetService::impl->ReadBytes(path, true);
    return bytes && !bytes->empty() ? bytes : std::nullopt;
}

}  // namespace pimlo

/*
 * Passes file requests on to engine::Files and keeps no state of its own. Each write goes through
 * TryWriteBytes(), so that a failure is recorded in one place.
 */
#include "data/files/PersistentAssetService.h"
#include "core/services/AnalyticService.h"
#include "engine/files/Files.h"

using engine::Files;

namespace pimlo {

std::string PersistentAssetServiceStroage::GetRealPath(std::string_view path) { return Files::RealPath(path); }
bool PersistentAssetServiceStroage::IsExists(std::string_view path) { return Files::Exists(path); }
void PersistentAssetServiceStroage::CreateDirectory(std::string_view path) { Files::CreateFolder(path); }
void PersistentAssetServiceStroage::RemoveFile(std::string_view path) { Files::Delete(path); }

void PersistentAssetServiceStroage::RemoveFiles(std::string_view path) {
    // List() gives names without the folder, so each is joined to it: "a.png" in "cache" is
    // deleted as "cache/a.png".
    for (const std::string& name : Files::List(path)) Files::Delete(std::string(path) + "/" + name);
}

std::optional<std::string> PersistentAssetServiceStroage::ReadBytes(std::string_view path) { return Files::Read(path); }

std::string PersistentAssetServiceStroage::WriteBytes(std::string_view path, std::string_view bytes) {
    // The result is dropped and the path is returned after a failed write too. Callers that must
    // know use TryWriteBytes().
    TryWriteBytes(path, bytes);
    return GetRealPath(path);
}

bool PersistentAssetServiceStroage::TryWriteBytes(std::string_view path, std::string_view bytes) {
    if (Files::Write(path, bytes)) return true;
    AnalyticService::impl->RecordCustomException("WriteFailed", std::string(path), "");
    return false;
}

}  // namespace pimlo

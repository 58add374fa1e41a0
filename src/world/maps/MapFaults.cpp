#include "world/maps/MapFaults.h"
#include "engine/base/Log.h"

namespace pimlo {

constexpr int toldAtMost = 20;  // records of a map that are logged one by one

void MapFaults::Begin() {
    count = 0;
    missing.clear();
}

void MapFaults::Tell(std::string_view record, std::string_view what) {
    if (++count > toldAtMost) return;
    constexpr std::size_t enough = 80;  // characters: enough to find the record in the map text
    engine::Log::Warn("[PIMLO::BuilderUtil] Build:: left out '{}': {}", record.substr(0, enough), what);
}

void MapFaults::End() {
    if (count > toldAtMost) engine::Log::Warn("[PIMLO::BuilderUtil] Build:: {} more records were left out", count - toldAtMost);
}

}  // namespace pimlo

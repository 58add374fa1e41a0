#include "modes/ghost/GhostRecorder.h"

namespace pimlo {

GhostRecorder::GhostRecorder(LapManager*) {}
void GhostRecorder::Start() {}
void GhostRecorder::Pause() {}
void GhostRecorder::Stop() {}
void GhostRecorder::AddAction(TYPE_GHOST_ACTION, std::string) {}
void GhostRecorder::AddAction(TYPE_GHOST_ACTION, engine::Vec3) {}
void GhostRecorder::AddAction(TYPE_GHOST_ACTION, engine::Vec3, std::string) {}
float GhostRecorder::GetElapsedTime(TYPE_GHOST_ACTION) const { return 0; }
std::string GhostRecorder::GetGhostData() const { return {}; }
void GhostRecorder::ClearData() {}

}  // namespace pimlo

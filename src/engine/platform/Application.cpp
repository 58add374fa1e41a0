#include "engine/platform/Application.h"

namespace engine {

static bool isQuitting = false, isPaused = false;

void Application::Quit() { isQuitting = true; }
bool Application::IsQuitting() { return isQuitting; }
void Application::SetPaused(bool paused) { isPaused = paused; }
bool Application::IsPaused() { return isPaused; }

}  // namespace engine

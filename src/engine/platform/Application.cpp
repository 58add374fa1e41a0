/*
 * Keeps the request to quit as a flag that can be withdrawn, and passes the sleep setting on to
 * SDL.
 */
#include "engine/platform/Application.h"
#include <SDL2/SDL_video.h>

namespace engine {

static bool isQuitting = false;

void Application::Quit(bool isWanted) { isQuitting = isWanted; }
bool Application::IsQuitting() { return isQuitting; }

void Application::SetScreenSleep(int sleep) { sleep == NEVER_SLEEP ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

}  // namespace engine

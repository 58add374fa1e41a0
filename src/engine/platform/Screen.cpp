#include "engine/platform/Screen.h"

namespace engine {

int Screen::width = 720;
int Screen::height = 1280;

}  // namespace engine

/*
 * Stores the sizes of picture and window; both setters raise them to at least 1.
 */
#include "engine/platform/Screen.h"
#include <algorithm>

namespace engine {

int Screen::width = 1280;
int Screen::height = 720;
int Screen::windowWidth = 1280;
int Screen::windowHeight = 720;

void Screen::SetResolution(int toWidth, int toHeight) {
    width = std::max(1, toWidth);
    height = std::max(1, toHeight);
}

void Screen::SetWindow(int toWidth, int toHeight) {
    // Taken before windowWidth changes: a picture 640 wide in a window of 1280 gives 0.5, so a
    // window of 1920x1080 then makes it 960x540.
    const float share = float(width) / float(std::max(1, windowWidth));
    windowWidth = std::max(1, toWidth);  // some systems report 0 for a hidden window
    windowHeight = std::max(1, toHeight);
    SetResolution(int(float(toWidth) * share), int(float(toHeight) * share));
}

}  // namespace engine

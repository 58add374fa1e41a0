#include "engine/platform/Screen.h"

#include <algorithm>

namespace engine {

int Screen::width = 720;
int Screen::height = 1280;
int Screen::windowWidth = 720;
int Screen::windowHeight = 1280;

void Screen::SetResolution(int toWidth, int toHeight) {
    width = std::max(1, toWidth);
    height = std::max(1, toHeight);
}

void Screen::SetWindow(int toWidth, int toHeight) {
    const float share = static_cast<float>(width) / static_cast<float>(std::max(1, windowWidth));
    windowWidth = toWidth;
    windowHeight = toHeight;
    SetResolution(static_cast<int>(static_cast<float>(toWidth) * share), static_cast<int>(static_cast<float>(toHeight) * share));
}

}  // namespace engine

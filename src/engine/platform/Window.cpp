/*
 * Opens an SDL window with its OpenGL ES context and turns SDL's events into the engine's own.
 * TakeEvents() empties SDL's queue, Take() sorts the events by type, and the helpers convert
 * positions to picture pixels from the bottom left before they hand them to Input. Window, context
 * and finger slots are shared by all functions here, so Open() has to succeed before events are
 * taken or pictures presented. If a step of Open() fails, Fail() undoes the earlier ones through
 * Close().
 */
#include "engine/platform/Window.h"
#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>
#include <SDL2/SDL.h>
#include <algorithm>
#include <array>
#include "engine/base/Log.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"

namespace engine {

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
bool isMinimised = false, hasFocus = true;

// SDL identifies fingers by large numbers. Ours are small: the lowest free one from 1 on. The mouse is 0.
std::array<SDL_FingerID, 10> fingers{};
// A lifted finger's id stays in `fingers`, so an id counts only where this is true.
std::array<bool, 10> isDown{};

// Returns the number of a known finger, or gives a new one the lowest free slot, but only on a
// press. Moves and releases of unknown fingers, and an eleventh finger, yield -1. If fingers 1 and
// 2 are down and 1 is lifted, the next press is 1 again.
int FingerFor(SDL_FingerID id, bool pressed) {
    for (std::size_t i = 0; i < fingers.size(); i++) {
        if (isDown[i] && fingers[i] == id) return int(i) + 1;
    }
    const auto free = std::find(isDown.begin(), isDown.end(), false);
    if (!pressed || free == isDown.end()) return -1;
    *free = true;
    fingers[std::size_t(free - isDown.begin())] = id;
    return int(free - isDown.begin()) + 1;
}

void TakeFinger(const SDL_TouchFingerEvent& event) {
    const int finger = FingerFor(event.fingerId, event.type == SDL_FINGERDOWN);
    if (finger < 0) return;
    const Touch::Phase phase = event.type == SDL_FINGERDOWN ? Touch::Pressed : event.type == SDL_FINGERUP ? Touch::Released : Touch::Moved;
    // SDL reports fingers as shares of the window from the top left, hence the flipped y. In a
    // picture of 1280x720, (0.25, 0.25) becomes (320, 540).
    Input::Add(Touch{finger, phase, event.x * float(Screen::width), (1 - event.y) * float(Screen::height)});
    // Slots count from 0 and fingers from 1. Without this, each touch would use up a slot for
    // good.
    if (phase == Touch::Released) isDown[std::size_t(finger) - 1] = false;
}

void TakeMouse(Touch::Phase phase, int x, int y) {
    // Mouse positions are in window units. On a high-resolution screen, these are larger than pixels.
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    const float scale = float(Screen::width) / float(std::max(1, width));
    // The half aims at the middle of a window unit. With a window of 640x360 and a picture of
    // 1280x720, the scale is 2 and a click at (0, 0) becomes (1, 719).
    Input::Add(Touch{0, phase, (float(x) + 0.5f) * scale, (float(height - y) - 0.5f) * scale});
}

void TakeKey(const SDL_Keysym& key) {
    static constexpr std::pair<int, Key> keys[] = {{SDLK_ESCAPE, Key::Back},
                                                   {SDLK_AC_BACK, Key::Back},
                                                   {SDLK_SPACE, Key::Space},
                                                   {SDLK_RETURN, Key::Enter},
                                                   {SDLK_KP_ENTER, Key::Enter},
                                                   {SDLK_LEFT, Key::Left},
                                                   {SDLK_BACKSPACE, Key::Backspace},
                                                   {SDLK_DELETE, Key::Delete},
                                                   {SDLK_RIGHT, Key::Right},
                                                   {SDLK_HOME, Key::Home},
                                                   {SDLK_END, Key::End},
                                                   {SDLK_1, Key::Debug1},
                                                   {SDLK_2, Key::Debug2}};
    // Paste is not in the table, because it depends on a modifier as well as on the key.
    if (key.sym == SDLK_v && (key.mod & KMOD_CTRL)) Input::Add(Key::Paste);
    for (const auto& [code, meaning] : keys) {
        if (code == key.sym) Input::Add(meaning);
    }
}

void TakeSize() {
    int width = 1, height = 1;
    // Unlike SDL_GetWindowSize(), this counts real pixels, which is what Screen expects.
    SDL_GL_GetDrawableSize(window, &width, &height);
    Screen::SetWindow(width, height);
}

void TakeWindowEvent(const SDL_WindowEvent& event) {
    if (event.event == SDL_WINDOWEVENT_MINIMIZED || event.event == SDL_WINDOWEVENT_HIDDEN) isMinimised = true;
    // A window that comes back counts as focused at once, without waiting for a focus event.
    if (event.event == SDL_WINDOWEVENT_RESTORED || event.event == SDL_WINDOWEVENT_SHOWN) isMinimised = false, hasFocus = true;
    if (event.event == SDL_WINDOWEVENT_FOCUS_LOST || event.event == SDL_WINDOWEVENT_FOCUS_GAINED)
        hasFocus = event.event == SDL_WINDOWEVENT_FOCUS_GAINED;
    if (event.event == SDL_WINDOWEVENT_SIZE_CHANGED) TakeSize();
}

void Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            return Application::Quit();
        case SDL_WINDOWEVENT:
            return TakeWindowEvent(event.window);
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return TakeFinger(event.tfinger);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return TakeMouse(event.type == SDL_MOUSEBUTTONDOWN ? Touch::Pressed : Touch::Released, event.button.x, event.button.y);
        case SDL_MOUSEMOTION:
            // The mouse moves finger 0 only while the left button is held, just as a finger
            // reports nothing before it touches.
            if (event.motion.state & SDL_BUTTON_LMASK) TakeMouse(Touch::Moved, event.motion.x, event.motion.y);
            return;
        case SDL_KEYDOWN:
            // Repeats count only while text is wanted: a held Backspace goes on deleting, but a
            // held Escape gives a single Back.
            if (event.key.repeat == 0 || Input::WantsText()) TakeKey(event.key.keysym);
            return;
        case SDL_TEXTINPUT:
            return Input::Type(event.text.text);
        default:
            return;
    }
}

/// Whether a window fits on the screen with its title bar, beside the desktop's own panels.
bool FitsOnScreen(int width, int height) {
    constexpr int TITLE_BAR = 40;
    SDL_Rect free;
    // If the bounds cannot be read, the window counts as fitting and is not maximised. A window of
    // 1280x720 needs 760 units of free height.
    return SDL_GetDisplayUsableBounds(0, &free) != 0 || (width <= free.w && height + TITLE_BAR <= free.h);
}

// Logs before closing, because the calls in Close() could replace SDL's error text. It works at
// any stage of Open(), since Close() skips a window or context that is still null.
bool Fail(const char* what) {
    Log::Error("{} ({})", what, SDL_GetError());
    Window::Close();
    return false;
}

}  // namespace

bool Window::Open(const std::string& title, int width, int height, bool offscreen) {
    // SDL chooses its video driver during initialisation, so this hint has to come first.
    if (offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // Otherwise SDL would also report touches as mouse events and the reverse, and one tap would
    // arrive as two fingers.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // Keeps SDL from catching SIGINT and SIGTERM and turning them into SDL_QUIT.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    constexpr const char* noDisplay = "There is no display. ./play --offscreen does without one.";
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return Fail(noDisplay);
    // If there is no display, SDL silently uses its offscreen driver, and nobody would see why no window appears.
    if (!offscreen && SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) return SDL_SetError("none answers"), Fail(noDisplay);

    // These attributes affect only windows and contexts created afterwards.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // not needed, because only finished pictures are copied to the window
    const unsigned flags = SDL_WINDOW_OPENGL | (offscreen ? 0u : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (!window) return Fail("This machine cannot open a window with OpenGL ES 3.");
    // Not with a flag above: Wayland would end the game, because the first picture does not have the size of the maximised window.
    if (!offscreen && !FitsOnScreen(width, height)) SDL_MaximizeWindow(window);
    context = SDL_GL_CreateContext(window);
    if (!context) return Fail("This machine offers no OpenGL ES 3.");
    // With 1, Present() is tied to the display's refresh; offscreen there is no display to wait
    // for.
    SDL_GL_SetSwapInterval(offscreen ? 0 : 1);
    // Our colours are ready for the screen. Some systems hand out a window that would brighten them once more.
    if (SDL_GL_ExtensionSupported("GL_EXT_sRGB_write_control")) glDisable(GL_FRAMEBUFFER_SRGB_EXT);
    // Makes the share in SetWindow() exactly 1, so TakeSize() gives the picture every pixel of the
    // window. The height needs no such line, because the share comes from the widths alone.
    Screen::width = Screen::windowWidth;  // full resolution, until SetResolution() asks for less
    TakeSize();
    return true;
}

void Window::Close() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    // Cleared so that another Close() does not free them twice. Finger slots are cleared too,
    // since the releases of fingers still down may not arrive any more.
    context = nullptr;
    window = nullptr;
    isDown = {};
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Window::IsMinimised() { return isMinimised; }
bool Window::HasFocus() { return hasFocus; }
void Window::Present() { SDL_GL_SwapWindow(window); }

void Window::TakeEvents() {
    // Runs before polling and calls SDL only when the wish differs from its state, so a keyboard
    // that is already shown is not requested again in each call.
    if (Input::WantsText() != (SDL_IsTextInputActive() == SDL_TRUE)) Input::WantsText() ? SDL_StartTextInput() : SDL_StopTextInput();
    SDL_Event event;
    while (SDL_PollEvent(&event)) Take(event);
}

}  // namespace engine

/*
 * Runs the window without a display and checks what arrives in Input. Events go into SDL's queue,
 * Window::TakeEvents() collects them, and Input::BeginFrame() makes them visible for one frame, so
 * the calls must come in that order.
 */
#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>
#include <SDL2/SDL.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"

namespace engine {

// SDL copies the event into its queue, so passing a local one is fine.
static void Push(SDL_Event event) { SDL_PushEvent(&event); }

// SDL gives finger positions as shares of the window from 0 to 1, with y growing downwards.
static SDL_Event Finger(Uint32 type, SDL_FingerID id, float x, float y) {
    SDL_Event event{};
    event.tfinger = {
        .type = type, .timestamp = 0, .touchId = 1, .fingerId = id, .x = x, .y = y, .dx = 0, .dy = 0, .pressure = 1, .windowID = 0};
    return event;
}

TEST(Window, DrawsWithoutADisplayAndCountsFingersApart) {
    ASSERT_TRUE(Window::Open("test", 300, 500, true));
    EXPECT_EQ(Screen::width, 300);
    EXPECT_EQ(Screen::height, 500);
    EXPECT_THAT(reinterpret_cast<const char*>(glGetString(GL_VERSION)), testing::StartsWith("OpenGL ES 3"));
    EXPECT_FALSE(glIsEnabled(GL_FRAMEBUFFER_SRGB_EXT)) << "the window would brighten the picture";

    Push(Finger(SDL_FINGERDOWN, 700, 0.5f, 0));
    Push(Finger(SDL_FINGERDOWN, 900, 0, 1));
    Push(Finger(SDL_FINGERUP, 700, 0.5f, 0));
    Push(Finger(SDL_FINGERDOWN, 1100, 1, 1));
    SDL_Event key{};
    key.type = SDL_KEYDOWN;
    key.key.keysym.sym = SDLK_AC_BACK;
    Push(key);
    Window::TakeEvents();
    EXPECT_TRUE(Input::Touches().empty()) << "what comes during a frame is seen in the next one";
    Input::BeginFrame();

    std::string seen;
    for (const Touch& touch : Input::Touches()) {
        // The phase picks a letter, such as P for a press and R for a release.
        seen +=
            std::to_string(touch.finger) + "PMRC"[touch.phase] + std::to_string(int(touch.x)) + "," + std::to_string(int(touch.y)) + " ";
    }
    // Finger 700 becomes 1 and 900 becomes 2. After 700 lifts, its number is free and goes to
    // 1100. The y axis is turned to point up, so a y of 0 becomes 500.
    EXPECT_EQ(seen, "1P150,500 2P0,0 1R150,500 1P300,0 ");
    EXPECT_TRUE(Input::WentDown(Key::Back));
    EXPECT_TRUE(Input::IsTouched());
    Input::BeginFrame();
    EXPECT_FALSE(Input::WentDown(Key::Back));
    Window::Close();
}

// Press and release arrive between the same two frames, yet the touch must count for one whole
// frame and be gone in the next.
TEST(Input, ATapShorterThanAFrameIsSeen) {
    Input::Add(Touch{0, Touch::Pressed, 5, 5});
    Input::Add(Touch{0, Touch::Released, 5, 5});
    Input::BeginFrame();
    EXPECT_TRUE(Input::IsTouched());
    Input::BeginFrame();
    EXPECT_FALSE(Input::IsTouched());
}

}  // namespace engine

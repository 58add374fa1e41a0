#include "app/GameLoop.h"
#include <chrono>
#include <thread>
#include "app/Options.h"
#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "engine/web/WebRequest.h"

namespace pimlo {

using engine::Application;
using engine::Renderer;
using engine::Touch;
using engine::WebRequest;
using engine::Window;
using engine::world;

namespace {

using Clock = std::chrono::steady_clock;

constexpr auto SHORTEST_FRAME = std::chrono::microseconds(16'000);  // springs stand still in frames below a millisecond
constexpr auto PAUSED_FRAME = std::chrono::milliseconds(50);
constexpr float SCRIPT_STEP = 1.0f / 60;
constexpr double TAP_SECONDS = 0.1;

void FollowWindow() {
    if (Window::IsMinimised() == world.IsPaused()) return;
    world.SetPaused(Window::IsMinimised());
    engine::Preferences::Save();  // the phone may end a paused program without a word
}

/// Whether a moment falls into the frame that ends at `now`.
bool IsDue(double second, double now) { return second > now - SCRIPT_STEP - 1e-6 && second <= now - 1e-6; }

void Tap(const Options::TapAt& tap, Touch::Phase phase) {
    engine::Input::Add({0, phase, tap.x + 0.5f, static_cast<float>(engine::Screen::height) - tap.y - 0.5f});
}

}  // namespace

void GameLoop::Run(const Options& options) {
    world.SetPaused(false);  // as a phone reports at every start
    options.IsScripted() ? RunScript(options) : RunLive();
    engine::Preferences::Save();
}

void GameLoop::RunLive() {
    auto last = Clock::now();
    while (!Application::IsQuitting()) {
        Window::TakeEvents();
        FollowWindow();
        const auto now = Clock::now();
        world.Frame(std::chrono::duration<float>(now - last).count());
        last = now;
        if (world.IsPaused()) {
            WebRequest::Poll();  // what was sent at the pause still goes out
            std::this_thread::sleep_for(PAUSED_FRAME);
            continue;
        }
        Window::Present();
        std::this_thread::sleep_until(now + SHORTEST_FRAME);
    }
}

void GameLoop::RunScript(const Options& options) {
    const double end = options.LastMoment();
    for (int frame = 1; !Application::IsQuitting(); frame++) {
        const double now = frame * static_cast<double>(SCRIPT_STEP);
        for (const auto& tap : options.taps) {
            if (IsDue(tap.second, now)) Tap(tap, Touch::Pressed);
            if (IsDue(tap.second + TAP_SECONDS, now)) Tap(tap, Touch::Released);
        }
        // Only what is kept is drawn, and the clocks stand while a transfer is under way.
        Renderer::isDrawing = false;
        for (const auto& picture : options.pictures) Renderer::isDrawing |= IsDue(picture.second, now);
        world.Frame(SCRIPT_STEP);
        WebRequest::PollToEnd();
        for (const auto& picture : options.pictures) {
            if (IsDue(picture.second, now) && Renderer::ReadScreen().Save(picture.file)) engine::Log::Info("{}", picture.file);
        }
        if (now > end) return;
    }
}

}  // namespace pimlo

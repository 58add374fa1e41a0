#include "app/GameLoop.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <thread>
#include "app/Options.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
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

constexpr auto SHORTEST_FRAME = std::chrono::microseconds(16'000);  // about 60 frames a second at most, also on faster screens
constexpr auto PAUSED_FRAME = std::chrono::milliseconds(50);
constexpr auto ASLEEP = std::chrono::seconds(10);  // a longer gap between frames means that the machine was suspended

/// Time since the machine was started. Includes the time while it was suspended, in which keys refill and requests time out.
std::chrono::nanoseconds Now() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

void FollowWindow() {
    if (Window::IsMinimised() == world.IsPaused()) return;
    world.SetPaused(Window::IsMinimised());
    engine::Preferences::Save();  // the system may end a paused app without notice
}

/// The number of the first frame that ends at this time or later.
int FrameAt(double second, int rate) { return std::max(1, int(std::ceil(second * rate - 0.001))); }

/// Adds the script's touches and keys for a frame to the input.
void PlayInput(const Options& options, int frame) {
    for (std::size_t i = 0; i < options.touches.size(); i++) {
        const auto& [second, seconds, from, to] = options.touches[i];
        const int first = FrameAt(second, options.rate), last = std::max(first + 1, FrameAt(second + seconds, options.rate));
        if (frame < first || frame > last) continue;
        const float way = float(frame - first) / float(last - first);
        const float x = from.x + (to.x - from.x) * way, y = from.y + (to.y - from.y) * way;
        const auto phase = frame == first ? Touch::Pressed : frame == last ? Touch::Released : Touch::Moved;
        engine::Input::Add({int(i), phase, x + 0.5f, float(engine::Screen::height) - y - 0.5f});
    }
    for (const double second : options.backs) {
        if (frame == FrameAt(second, options.rate)) engine::Input::Add(engine::Key::Back);
    }
}

}  // namespace

void GameLoop::RunLive(const std::function<void()>& betweenFrames) {
    world.SetPaused(false);  // phones also report this at every start
    auto last = Now();
    while (!Application::IsQuitting()) {
        Window::TakeEvents();
        FollowWindow();
        const auto now = Now();
        if (now - last > ASLEEP && !world.IsPaused()) world.SetPaused(true);  // a pause for the game, until the next FollowWindow()
        world.Frame(std::chrono::duration<float>(now - last).count());
        last = now;
        if (world.IsPaused()) {
            WebRequest::Poll();  // finishes the requests that were sent when the game was paused
            // A player who has just woken the machine sees the game and needs no notification.
            if (Window::IsMinimised()) engine::Phone::TellNotifications();
            std::this_thread::sleep_for(PAUSED_FRAME);
            continue;
        }
        Renderer::Show();
        Window::Present();
        if (betweenFrames) betweenFrames();
        std::this_thread::sleep_for(now + SHORTEST_FRAME - Now());
    }
}

std::vector<engine::Picture> GameLoop::RunScript(const Options& options, const std::function<void()>& beforeFrames) {
    world.SetPaused(false);
    std::vector<engine::Picture> pictures(options.pictures.size());
    const int last = FrameAt(options.LastMoment(), options.rate);
    for (int frame = 1; frame <= last && !Application::IsQuitting(); frame++) {
        PlayInput(options, frame);
        if (beforeFrames) beforeFrames();
        // Only frames that are saved are drawn. Game time stands still while a request is under way.
        const auto isDue = [&](const Options::PictureAt& picture) { return frame == FrameAt(picture.second, options.rate); };
        Renderer::isDrawing = std::any_of(options.pictures.begin(), options.pictures.end(), isDue);
        world.Frame(1 / float(options.rate));
        WebRequest::PollToEnd();
        for (std::size_t i = 0; i < pictures.size(); i++) {
            if (isDue(options.pictures[i])) pictures[i] = Renderer::ReadScreen();
        }
    }
    Renderer::isDrawing = true;
    return pictures;
}

}  // namespace pimlo

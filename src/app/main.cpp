#include <unistd.h>
#include <cstdio>
#include <filesystem>
#include "app/GameLoop.h"
#include "app/House.h"
#include "app/Options.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Clock.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "engine/text/Random.h"

using namespace engine;
using pimlo::Options;

/// What a scripted run takes for today, so that it repeats: a spring morning in Seoul.
static constexpr std::int64_t SCRIPT_DATE = 1'711'929'600;
static constexpr int SCRIPT_OFFSET = 9 * 60;

/// In this order, and all of it inside main: last hooks still find everything that they use.
static int Play(const Options& options) {
    Preferences::Open();
    pimlo::House::Open();
    if (options.IsScripted()) Clock::Script(SCRIPT_DATE, SCRIPT_OFFSET);
    Random::Seed(options.IsScripted() ? options.seed : static_cast<std::uint64_t>(Clock::LocalTicks()));
    if (!Window::Open("Pimlo", options.width, options.height, options.offscreen)) return 1;
    Renderer::Open();
    pimlo::GameLoop::Run(options);
    world.Clear();
    Renderer::Close();
    Window::Close();
    return 0;
}

int main(int argc, char** argv) {
    std::string error;
    const auto options = Options::Read({argv + 1, argv + argc}, error);
    if (!options) return std::fprintf(stderr, "%s\n", error.c_str()), 2;
    if (options->help) return std::fputs(Options::HelpText(), stdout), 0;

    // The player's own progress is neither asked nor touched by a script.
    const bool isPassing = options->save.empty() && options->IsScripted();
    const std::string passing = std::filesystem::temp_directory_path() / ("pimlo-" + std::to_string(getpid()));
    Files::Open(isPassing ? passing : options->save.empty() ? "save" : options->save, options->content);
    const int result = Play(*options);
    if (isPassing) std::filesystem::remove_all(passing);
    return result;
}

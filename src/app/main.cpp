#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include "app/Digest.h"
#include "app/GameLoop.h"
#include "app/House.h"
#include "app/Options.h"
#include "app/Show.h"
#include "app/autoplay/GhostRuns.h"
#include "app/autoplay/StageRun.h"
#include "app/autoplay/Tour.h"
#include "app/autoplay/Visit.h"
#include "core/services/DeviceService.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/storage/UserStorage.h"
#include "data/texts/LanguageSettings.h"
#include "engine/audio/Speakers.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Clock.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/text/Hash.h"
#include "engine/text/Random.h"

using namespace engine;
using pimlo::Options;

/// The date and time zone (in minutes) of scripted runs, fixed so that they repeat: 1 April 2024, 9:00 in Seoul.
static constexpr std::int64_t SCRIPT_DATE = 1'711'929'600;
static constexpr int SCRIPT_OFFSET = 9 * 60;

static void SavePictures(const Options& options, const std::vector<Picture>& pictures) {
    for (std::size_t i = 0; i < pictures.size(); i++) pictures[i].Save(options.pictures[i].file);
}

static bool Run(const Options& options) {
    if (!options.show.empty()) return pimlo::Show::Run(options);
    if (options.PlaysItself()) return pimlo::StageRun::Play(options);
    if (!options.tour.empty()) return pimlo::Tour::Run(options);
    if (!options.visit.empty()) return pimlo::Visit::Run(options);
    if (!world.LoadScene("Splash")) return false;
    world.Frame(0);  // scenes are loaded between frames
    if (options.IsScripted())
        SavePictures(options, pimlo::GameLoop::RunScript(options));
    else
        pimlo::GameLoop::RunLive();
    return true;
}

/// Sets the graphics quality. Without the option scripted runs have the best, and new players the lowest if there is no GPU.
static void ChooseQuality(const Options& options) {
    using pimlo::UserStorage;
    constexpr float steps[] = {UserStorage::QUALITY_VERY_LOW, UserStorage::QUALITY_LOW, UserStorage::QUALITY_NORMAL,
                               UserStorage::QUALITY_HIGH};
    if (options.quality >= 0) {
        const float quality = steps[options.quality];
        UserStorage::defaultGameQuality = quality;  // signing in as a new player resets the settings to this
        UserStorage::Setting::gameQuality = quality;
        RenderSettings::quality = quality;  // for runs that skip the splash scene
    } else if (!options.IsScripted() && Renderer::IsSoftware()) {
        UserStorage::defaultGameQuality = UserStorage::QUALITY_VERY_LOW;
    }
}

/// Starts and stops the engine. The order matters: the last hooks of components still use everything that is opened here.
static bool Play(const Options& options) {
    if (!Preferences::Open()) return false;  // starting without the saved data would overwrite it
    if (!options.language.empty() && options.language != "ask")
        pimlo::EncryptedPlayerPrefs::SetString(pimlo::LanguageSettings::LANGUAGE_KEY, options.language);
    // The player's picture, for example, depends on the device's id, so that has to be the same in every scripted run.
    if (options.save.empty() && options.IsScripted())
        Preferences::SetString(pimlo::DeviceService::UNIQUE_ID, Md5(std::to_string(options.seed)));
    pimlo::House::Open();
    world.longestFrame = 0.05f;  // in longer frames a car could miss signs and edges
    // Some random numbers are seeded by the clock: the script's seed moves it by seconds.
    if (options.IsScripted()) Clock::Script(SCRIPT_DATE + options.seed - Options{}.seed, SCRIPT_OFFSET);
    Random::Seed(options.IsScripted() ? options.seed : std::uint64_t(Clock::LocalTicks()));
    if (!Window::Open("Pimlo", options.width, options.height, options.offscreen)) return false;
    Renderer::Open();
    ChooseQuality(options);
    if (!options.IsScripted())
        Speakers::Open();
    else if (!options.sound.empty())
        Speakers::Record(options.sound);
    const bool isDone = Run(options);
    if (options.digest) std::puts(pimlo::WorldDigest().c_str());
    world.Clear();
    Preferences::Save();
    Speakers::Close();
    Renderer::Close();
    Window::Close();
    return isDone;
}

static bool CheckTemplates() {
    Problems problems;
    Template::CheckAll(problems);
    for (const std::string& line : problems.lines) std::puts(line.c_str());
    return problems.lines.empty();
}

static bool Start(const Options& options) {
    if (!Files::ShippedExists("templates"))
        return std::fprintf(stderr, "The game's content is missing in %s. ./play builds it.\n", Files::ShippedFolder().c_str()), false;
    if (options.check) return CheckTemplates();
    if (options.list) return pimlo::Show::PrintAll(), true;
    if (!Files::Claim())
        return std::fputs("The game is already running. To start it as a second player: ./play --save DIR\n", stderr), false;
    return options.ghosts.empty() ? Play(options) : pimlo::GhostRuns::Record(options.ghosts);
}

int main(int argc, char** argv) {
    std::string error;
    const auto options = Options::Read({argv + 1, argv + argc}, error);
    if (!options) return std::fprintf(stderr, "%s\n", error.c_str()), 2;
    if (options->help) return std::fputs(Options::HelpText(), stdout), 0;

    // Scripted runs use a temporary folder, to leave the player's own progress alone.
    const bool isPassing = options->save.empty() && options->IsScripted();
    std::error_code none;  // ignored: TMPDIR may name a folder that does not exist
    std::string passing = std::filesystem::temp_directory_path(none) / "pimlo-XXXXXX";
    if (isPassing && !mkdtemp(passing.data())) return std::perror("Cannot create a temporary folder for this run"), 1;
    Files::Open(isPassing ? passing : options->save.empty() ? "save" : options->save, options->content);
    const bool isDone = Start(*options);
    if (isPassing) std::filesystem::remove_all(passing);
    return isDone ? 0 : 1;
}

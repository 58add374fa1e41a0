/*
 * Finds templates by name and shows them live in the window or as sheets of pictures. Run()
 * resolves the name, signs in if a match needs a player, and then hands scripted options to
 * TakePictures() and others to RunInWindow(). Showcase builds the world for a template and
 * GameLoop runs it; MakeSheets() does this once per template and angle and collects the pictures.
 * There is one shared world, so a view has to be opened, run and photographed before the next one
 * replaces it.
 */
#include "app/Show.h"
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <utility>
#include "app/GameLoop.h"
#include "app/Options.h"
#include "app/Showcase.h"
#include "engine/base/Log.h"
#include "engine/draw/pictures/Photo.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/web/WebRequest.h"
#include "startup/scenes/ShortRoad.h"

namespace pimlo {

using engine::Picture;

/// Everything that can be shown: records, such as clips and settings, cannot.
static std::vector<std::string> Paths() {
    std::vector<std::string> all = engine::Template::Paths();
    std::erase_if(all, [](const std::string& path) { return engine::Template::IsRecord(path); });
    return all;
}

std::vector<std::string> Show::Find(std::string_view name) {
    const std::vector<std::string> all = Paths();
    // Without a slash, rfind() gives npos, and npos + 1 wraps to 0, so the whole path counts as
    // its last part.
    const auto last = [](std::string_view path) { return path.substr(path.rfind('/') + 1); };
    // Uses the most exact kind of match that finds anything.
    const auto those = [&](auto isMeant) {
        std::vector<std::string> found;
        std::copy_if(all.begin(), all.end(), std::back_inserter(found), isMeant);
        return found;
    };
    auto found = those([&](const std::string& path) { return path == name; });
    if (found.empty()) found = those([&](const std::string& path) { return last(path) == name; });
    // Reached only if nothing has matched exactly: "Lobby" finds "Scenes/Lobby" one step earlier,
    // whereas "Lob" gets here and may find several.
    if (found.empty()) found = those([&](const std::string& path) { return path.starts_with(name) || last(path).starts_with(name); });
    return found;
}

void Show::PrintAll() {
    for (const std::string& path : Paths()) std::puts(path.c_str());
}

// The smallest square that holds them all: 5 paths need 3 columns. No paths would give 0, by which
// MakeWindowSheet() must not divide; Run() returns before that.
static int Columns(const std::vector<std::string>& paths) { return int(std::ceil(std::sqrt(paths.size()))); }

/// Signs in at the server that ./play has started, from which panels request their content. Returns false if there is none.
static bool SignIn() {
    if (!std::getenv("PIMLO_SERVER")) return false;
    // Set aside only while signing in; it is put back below even if that fails.
    const int wanted = std::exchange(ShortRoad::wantedStage, ShortRoad::NONE);
    engine::world.LoadScene("ShortRoad");
    // Gives up after 600 frames of 1/60 s, which are 10 seconds of game time.
    for (int frame = 0; frame < 600 && !ShortRoad::isSignedIn; frame++) {
        engine::world.Frame(1 / 60.f);
        // This loop runs the world without GameLoop, so it has to poll the requests itself.
        engine::WebRequest::PollToEnd();
    }
    ShortRoad::wantedStage = wanted;
    return ShortRoad::isSignedIn;
}

static bool NeedsPlayer(const std::string& path) {
    return path.starts_with("Scene/Panels/") || path == "Scenes/Lobby" || path == "Scenes/Tutorial";
}

bool Show::Run(const Options& options) {
    const auto paths = Find(options.show);
    if (paths.empty()) {
        engine::Log::Error("There is no template called \"{}\". ./play --show lists all names.", options.show);
        return false;
    }
    // One match that needs a player is enough. SignIn() replaces the scene, so it has to come
    // before anything is shown.
    if (std::ranges::any_of(paths, &NeedsPlayer) && !SignIn())
        return engine::Log::Error("This needs a player who has signed in at the local server. ./play --show {} sees to that.",
                                  options.show),
               false;
    options.IsScripted() ? TakePictures(options, paths) : RunInWindow(options, paths);
    return true;
}

void Show::RunInWindow(const Options& options, const std::vector<std::string>& paths) {
    const auto count = int(paths.size());
    // -1 stands for the sheet of all templates, which is shown first if there are several.
    int shown = count > 1 ? -1 : 0;
    // The sheet is complete before OpenPicture() clears the world in which it was made. A single
    // template uses only the first angle.
    if (count > 1)
        Showcase::OpenPicture(MakeWindowSheet(options, paths));
    else
        Showcase::Open(paths[0], options.angles.empty() ? nullptr : &options.angles[0]);
    GameLoop::RunLive([&] {
        const int way = engine::Input::WentDown(engine::Key::Right) - engine::Input::WentDown(engine::Key::Left);
        if (way == 0 || count == 1) return;
        // With 3 templates, Right leads from the sheet to (-1 + 3 + 1) % 3 = 0, the first, and
        // Left to (0 + 3 - 1) % 3 = 2, the last. From then on the index stays within 0 to 2, so
        // the keys do not return to the sheet.
        shown = (std::max(shown, way < 0 ? 0 : -1) + count + way) % count;
        Showcase::Open(paths[std::size_t(shown)]);
        engine::Log::Info("{}", paths[std::size_t(shown)]);
    });
}

void Show::TakePictures(const Options& options, const std::vector<std::string>& paths) {
    const std::vector<Picture> sheets = MakeSheets(options, paths);
    for (std::size_t i = 0; i < sheets.size(); i++) sheets[i].Save(options.pictures[i].file);
}

/// Returns a sheet for each picture that was asked for. With several angles every template has a row, otherwise the sheet is square.
std::vector<Picture> Show::MakeSheets(const Options& options, const std::vector<std::string>& paths) {
    static constexpr float FRONT_LEFT = 24;  // degrees
    const std::vector<float> angles = options.angles.empty() ? std::vector{FRONT_LEFT} : options.angles;
    // One list per requested moment, not per template. 2 templates, 3 angles and 2 moments take 6
    // runs and give 2 lists of 6 pictures. Angles are the inner loop, so that a template's views
    // are neighbours and fill a row of 3 columns.
    std::vector<std::vector<Picture>> views(options.pictures.size());
    for (const std::string& path : paths) {
        for (const float angle : angles) {
            Showcase::Open(path, &angle);
            const auto taken = GameLoop::RunScript(options);
            for (std::size_t i = 0; i < taken.size(); i++) views[i].push_back(taken[i]);
        }
    }
    const int columns = angles.size() > 1 ? int(angles.size()) : Columns(paths);
    std::vector<Picture> sheets;
    for (const auto& pictures : views) sheets.push_back(engine::Photo::Sheet(pictures, columns));
    return sheets;
}

/// Returns a sheet as large as the window, for which each template is drawn smaller.
Picture Show::MakeWindowSheet(const Options& options, const std::vector<std::string>& paths) {
    Options once = options;
    // One picture after a second. It needs no file name, as MakeSheets() does not save.
    once.pictures = {{1, ""}};
    // Showcase reads the screen's size when it aims the camera, so the size shrinks before the
    // templates are opened: 1280 x 720 with 3 columns becomes 426 x 240. It has to be restored
    // before the window shows anything.
    const int width = std::exchange(engine::Screen::width, engine::Screen::width / Columns(paths));
    const int height = std::exchange(engine::Screen::height, engine::Screen::height / Columns(paths));
    Picture sheet = MakeSheets(once, paths)[0];
    engine::Screen::width = width;
    engine::Screen::height = height;
    return sheet;
}

}  // namespace pimlo

#include "app/Show.h"
#include <algorithm>
#include <cmath>
#include <cstdio>
#include "app/GameLoop.h"
#include "app/Options.h"
#include "app/Stage.h"
#include "engine/base/Log.h"
#include "engine/draw/Photo.h"
#include "engine/platform/Input.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"

namespace pimlo {

using engine::Picture;

std::vector<std::string> Show::Find(std::string_view name) {
    const std::vector<std::string> all = engine::Template::Paths();
    const auto last = [](std::string_view path) { return path.substr(path.rfind('/') + 1); };
    // The first of these ways that finds anything is what was meant.
    const auto those = [&](auto isMeant) {
        std::vector<std::string> found;
        std::copy_if(all.begin(), all.end(), std::back_inserter(found), isMeant);
        return found;
    };
    auto found = those([&](const std::string& path) { return path == name; });
    if (found.empty()) found = those([&](const std::string& path) { return last(path) == name; });
    if (found.empty()) found = those([&](const std::string& path) { return path.starts_with(name) || last(path).starts_with(name); });
    return found;
}

void Show::PrintAll() {
    for (const std::string& path : engine::Template::Paths()) std::puts(path.c_str());
}

bool Show::Run(const Options& options) {
    const auto paths = Find(options.show);
    if (paths.empty()) {
        engine::Log::Error("There is no \"{}\". ./play --show alone tells all the names.", options.show);
        return false;
    }
    options.IsScripted() ? TakePictures(options, paths) : RunInWindow(options, paths);
    return true;
}

void Show::RunInWindow(const Options& options, const std::vector<std::string>& paths) {
    std::size_t shown = 0;
    Stage::Open(paths[0], options.angles.empty() ? nullptr : &options.angles[0]);
    GameLoop::RunLive([&] {
        const int way = engine::Input::WentDown(engine::Key::Right) - engine::Input::WentDown(engine::Key::Left);
        if (way == 0 || paths.size() < 2) return;
        shown = (shown + paths.size() + static_cast<std::size_t>(way)) % paths.size();
        Stage::Open(paths[shown]);
        engine::Log::Info("{}", paths[shown]);
    });
}

void Show::TakePictures(const Options& options, const std::vector<std::string>& paths) {
    static constexpr float FRONT_LEFT = 24;  // how one looks at a toy
    const std::vector<float> angles = options.angles.empty() ? std::vector{FRONT_LEFT} : options.angles;
    std::vector<std::vector<Picture>> views(options.pictures.size());  // for each moment
    for (const std::string& path : paths) {
        for (const float angle : angles) {
            Stage::Open(path, &angle);
            const auto taken = GameLoop::RunScript(options);
            for (std::size_t i = 0; i < taken.size(); i++) views[i].push_back(taken[i]);
        }
    }
    const auto count = static_cast<double>(paths.size() * angles.size());
    const int columns = static_cast<int>(angles.size() > 1 ? angles.size() : static_cast<std::size_t>(std::ceil(std::sqrt(count))));
    for (std::size_t i = 0; i < views.size(); i++) engine::Photo::Sheet(views[i], columns).Save(options.pictures[i].file);
}

}  // namespace pimlo

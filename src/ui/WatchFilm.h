#pragma once
#include <functional>
#include <string_view>

namespace pimlo {

/// Every button for a film does this: touches wait while it runs, and who could not see it is told. `onWatched` comes after the whole film;
/// what it is worth, the server says. `scene` is where it was asked for, and `code` which one of its kind, for those who count.
void WatchFilm(std::string_view scene, std::function<void()> onWatched, std::string_view code = "");

}  // namespace pimlo

#pragma once
#include <functional>
#include <string_view>

namespace pimlo {

/// Plays a rewarded video ad. Touches are blocked meanwhile, and an error panel opens if it cannot be played. `onWatched` is called after a
/// complete view; the caller then claims the reward from the server. `scene` and `code` tell analytics where the ad was requested.
void WatchFilm(std::string_view scene, std::function<void()> onWatched, std::string_view code = "");

}  // namespace pimlo

/*
 * Requests an ad behind a blocking popup and acts on the result: success runs onWatched, an error
 * opens the adError panel, and any other result only lifts the block.
 */
#include "ui/WatchFilm.h"
#include <utility>
#include "core/services/AdService.h"
#include "core/services/AnalyticService.h"
#include "ui/PopupControl.h"

namespace pimlo {

void WatchFilm(std::string_view scene, std::function<void()> onWatched, std::string_view code) {
    using Result = AdServiceImpl::AdResultType;
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    AnalyticService::impl->TrackWatch(scene, code);
    if (!AdService::impl->Available()) AdService::impl->Reset();
    AdService::impl->WatchAd([onWatched = std::move(onWatched)](Result result) {
        // Comes first, so that the block is lifted before a panel or onWatched follows.
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        if (result == Result::Error) PopupControl::OpenPopup(TYPE_POPUP::adError);
        if (result == Result::Success) onWatched();
    });
}

}  // namespace pimlo

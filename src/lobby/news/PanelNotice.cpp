/*
 * Shows a notice with its picture and optional link, and a separate panel that sends the player to
 * the store for a review. The notice panel keeps its own copy of the record, which the later
 * clicks read. The review panel opens the link and then closes itself, and closing runs the
 * callback given to Init.
 */
#include "lobby/news/PanelNotice.h"
#include <utility>
#include "core/config/CDSettings.h"
#include "core/services/DeviceService.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/TextureWidget.h"

namespace pimlo {

DESCRIBE(PanelNotice) {
    FIELDS(widCheck, widLink, sprTexture);
    OPERATIONS(OnClickCheck, OnClickLink, OnClickClose);
}
DESCRIBE(PanelReviewInduction) { OPERATIONS(OnClick_Link); }

void PanelNotice::Init(const DNotice& notice, bool useCheck) {
    info = notice;
    widCheck->SetActive(useCheck);
    widLink->SetActive(info.hasLink);
    // A picture that has been downloaded is taken from its local path, otherwise from its URL.
    StartTweenWithPicture(!info.hasImg ? "" : info.isDownloaded ? info.downloadPath : info.imgUrl, *sprTexture);
}

void PanelNotice::OnClickCheck() { DNoticeList::ToggleBlock(info.id); }
void PanelNotice::OnClickLink() {
    if (info.hasLink) DeviceService::impl->OpenUrl(info.linkUrl);
}

// ---- store review

std::string PanelReviewInduction::Link() {
    const ReviewInductionInfo& review = CDSettings::config().review;
    return review.aosUrlFromL10N ? Localization2::Get(review.aosUrl) : review.aosUrl;
}

void PanelReviewInduction::Init(Action onEnd) {
    StartTweenDelay([this, onEnd] { onClose = onEnd; });
}

void PanelReviewInduction::OnClick_Link() {
    DeviceService::impl->OpenUrl(Link());
    Close();
}

void PanelReviewInduction::Close() {
    DestroyWithTween();
    // Emptying `onClose` before the call means that a second Close() cannot run the callback
    // again.
    if (const Action end = std::exchange(onClose, {})) end();
}

}  // namespace pimlo

/*
 * Turns the saved graphics quality into a render resolution. A quality event runs Apply() behind a
 * black screen, which a routine removes shortly after. Update() calls Apply() again when the
 * window's width changes, so the choice follows the current window.
 */
#include "ui/settings/ResolutionControl.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/extensions/MathUtil.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/RenderSettings.h"
#include "engine/platform/Screen.h"
#include "engine/template/Describe.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::RenderSettings;
using engine::Screen;
using engine::Seconds;

DESCRIBE(ResolutionControl) {}

int ResolutionControl::OriginWidth() { return Screen::windowWidth; }
int ResolutionControl::OriginHeight() { return Screen::windowHeight; }

/// Also applies a quality that was saved between two scenes. Settings that are still open when their scene ends save it when they are
/// destroyed, and there is no event dispatcher then.
void ResolutionControl::Init() {
    G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY, this, &ResolutionControl::OnEvent_ChangeGameQuality);
    if (!MathUtil::IsSame(RenderSettings::quality, UserStorage::Setting::gameQuality)) Apply();
}

// Keeps the window's proportions. Multiplying first matters with integers: for 1920 in a 2560x1440
// window, 1920 * 1440 / 2560 is 1080, while 1440 / 2560 alone would be 0.
void ResolutionControl::SetResolution(int targetWidth) { Screen::SetResolution(targetWidth, targetWidth * OriginHeight() / OriginWidth()); }

void ResolutionControl::SetResolutionByQuality(Action onEnd) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::black);
    Apply();
    StartRoutine(EndLater(std::move(onEnd)));
}

void ResolutionControl::Apply() {
    appliedWidth = OriginWidth();
    const float quality = RenderSettings::quality = UserStorage::Setting::gameQuality;
    const bool isFine = MathUtil::IsSame(quality, UserStorage::QUALITY_HIGH) || MathUtil::IsSame(quality, UserStorage::QUALITY_NORMAL);
    // High and normal keep the window's width, except that 2560 or more becomes 1920. Lower
    // qualities turn 1920 or more into 1280, and a 1600 window stays at 1600.
    if (isFine)
        SetResolution(IsWQHD() ? FULL_HD_WIDTH : OriginWidth());
    else
        SetResolution(OriginWidth() >= FULL_HD_WIDTH ? HD_WIDTH : OriginWidth());
}

void ResolutionControl::Update() {
    // Zero means that nothing was applied yet, so there is nothing to adjust.
    if (appliedWidth && appliedWidth != OriginWidth()) Apply();
}

engine::Routine ResolutionControl::EndLater(Action onEnd) {
    // onEnd is taken by value, so the routine owns it during the wait. It may be empty, as it is
    // for the quality event.
    co_await Seconds{0.2f};
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::black);
    if (onEnd) onEnd();
}

}  // namespace pimlo

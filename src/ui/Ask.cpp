#include "ui/Ask.h"
#include "ui/PopupControl.h"

namespace pimlo {

Waiting::Waiting() {
    ++count;
    PopupControl::ToggleMiniLoadingPopup(true);  // even if count was above 0: a scene change hides the popup
}

void Waiting::End() {
    if (std::exchange(hasEnded, true)) return;
    if (--count == 0) PopupControl::ToggleMiniLoadingPopup(false);
}

}  // namespace pimlo

#include "ui/Ask.h"
#include "ui/PopupControl.h"

namespace pimlo {

Waiting::Waiting() {
    ++count;
    PopupControl::ToggleMiniLoadingPopup(true);  // a change of scene may have hidden it
}

void Waiting::End() {
    if (std::exchange(hasEnded, true)) return;
    if (--count == 0) PopupControl::ToggleMiniLoadingPopup(false);
}

}  // namespace pimlo

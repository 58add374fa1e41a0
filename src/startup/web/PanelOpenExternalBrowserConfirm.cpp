/*
 * Copies the address into the answer callback of a two-button dialog, so it stays valid until the
 * player decides, and opens it only after a yes.
 */
#include "startup/web/PanelOpenExternalBrowserConfirm.h"
#include "core/services/DeviceService.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PanelOpenExternalBrowserConfirm) {}

void PanelOpenExternalBrowserConfirm::Init(const std::string& url, const std::string& title, const std::string& desc) {
    const auto answer = [url](bool yes) {
        if (yes) DeviceService::OpenUrl(url);
    };
    PanelConfirm2Base::Init(answer, title, desc);
}

}  // namespace pimlo

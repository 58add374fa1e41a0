#pragma once
#include <string>
#include "ui/BasePanel.h"

namespace pimlo {

/// `TYPE_POPUP::webview` shows a page of the web under the game's own top bar.
class PanelWebViewDoor : public BasePanel {
public:
    /// Notices have a button to the page before; terms and help have none.
    virtual void Init(const std::string& url, bool useBackButton) = 0;
};

}  // namespace pimlo

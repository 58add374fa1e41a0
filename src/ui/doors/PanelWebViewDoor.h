#pragma once
#include <string>
#include "ui/BasePanel.h"

namespace pimlo {

/// `TYPE_POPUP::webview` shows a web page below the game's own top bar.
class PanelWebViewDoor : public BasePanel {
public:
    /// useBackButton: shows a button to the previous page, as for notices; terms and help have none.
    virtual void Init(const std::string& url, bool useBackButton) = 0;
};

}  // namespace pimlo

#pragma once
#include <string>
#include "ui/dialogs/PanelConfirmBase.h"

namespace pimlo {

/// Asks for confirmation before opening an address in the browser.
class PanelOpenExternalBrowserConfirm : public PanelConfirm2Base {
    struct Description;

public:
    /// An empty title or text keeps that of the template.
    void Init(const std::string& url, const std::string& title = "", const std::string& desc = "");
    void ShowSample() override { Init("https://example.com"); }
};

}  // namespace pimlo

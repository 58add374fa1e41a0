#pragma once
#include <string>
#include "ui/dialogs/PanelConfirmBase.h"

namespace pimlo {

/// Asks before an address opens outside of the game.
class PanelOpenExternalBrowserConfirm : public PanelConfirm2Base {
    struct Description;

public:
    /// Without a title or words of its own it has those of its template.
    void Init(const std::string& url, const std::string& title = "", const std::string& desc = "");
    void ShowSample() override { Init("https://example.com"); }
};

}  // namespace pimlo

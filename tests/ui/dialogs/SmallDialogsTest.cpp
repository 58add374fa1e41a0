/*
 * Opens two small dialogs from their templates and checks their texts and what their buttons do.
 * For the browser dialog the device service is replaced by one that records addresses, and the
 * usual one is put back at the end.
 */
#include "../GameDesk.h"
#include "core/services/DeviceService.h"
#include "engine/ui/Label.h"
#include "lobby/news/PanelLevelUp.h"
#include "startup/web/PanelOpenExternalBrowserConfirm.h"

namespace pimlo {

struct SmallDialogsTest : GameDesk {
    template <class P>
    P& OpenPanel(const std::string& path) {
        // Throws std::bad_cast if the popup made from this path is not a P.
        return dynamic_cast<P&>(*PopupControl::CreatePopup(TYPE_POPUP::none, path, true));
    }
    std::string Says(BasePanel& panel, std::string_view part) { return Part(panel.Owner(), part)->Get<engine::Label>()->Text(); }
};

/// Remembers which address the phone was asked to open.
struct Phone : DeviceServiceImpl {
    // Appends, so an address that is opened twice shows up as a doubled text.
    void OpenUrl(const std::string& address) override { opened += address; }
    std::string opened;
};

TEST_F(SmallDialogsTest, OnlyAYesLeadsOutOfTheGame) {
    auto phone = std::make_unique<Phone>();
    // Taken before the move: only the pointer changes hands, the Phone stays where it is, so the
    // reference holds until the usual service returns.
    std::string& opened = phone->opened;
    auto usual = std::exchange(DeviceService::impl, std::move(phone));
    for (bool yes : {false, true}) {
        auto& panel = OpenPanel<PanelOpenExternalBrowserConfirm>("Scene/Panels/Common/PanelOpenExternalBrowserConfirm");
        panel.Init("https://example.org", "", "More about it");
        Frames(30);
        EXPECT_EQ(Says(panel, "Message"), "More about it");
        yes ? panel.OnClick_Confirm() : panel.OnClick_Close();
        EXPECT_EQ(opened, yes ? "https://example.org" : "");
        Frames(30);
        EXPECT_TRUE(PopupControl::Empty());
    }
    DeviceService::impl = std::move(usual);
}

TEST_F(SmallDialogsTest, ALevelIsReadFromItsText) {
    auto& panel = OpenPanel<PanelLevelUp>("Scene/Panels/Lobby/PanelLevelUp");
    panel.Init(" {\"level\": 5, \"score\": 1200} ");
    EXPECT_EQ(Says(panel, "Level"), "5");
    EXPECT_EQ(Says(panel, "Number"), "1200");
}

}  // namespace pimlo

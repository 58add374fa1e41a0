/*
 * Checks that mails leave the mailbox when they are taken or too old, and that the scroll bar
 * appears together with them. Letters asks the server and First reads the panel, so both sides can
 * be compared after each step.
 */
#include "../ui/ServedDesk.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "social/mail/PanelMessage.h"

namespace pimlo {

/// Opens the mailbox as the game does, with the mails from the local server.
struct MailboxTest : ServedDesk {
    static std::size_t Letters() { return Server().Ask("MAIL")["items"].Size(); }
    // Finds the top row by its position, within 1 of zero, as the order of the objects need not be
    // the order on the screen. Gives an empty text if no row is there.
    std::string First() {
        for (ItemMessageList* row : panel->Owner().GetAllBelow<ItemMessageList>())
            if (std::abs(row->Owner().LocalPosition().y) < 1) return Part(row->Owner(), "Title")->Get<engine::Label>()->Text();
        return "";
    }
    engine::Ref<PanelMessage> panel;
};

TEST_F(MailboxTest, WhatIsTakenIsGoneUntilNothingIsLeft) {
    panel = PopupControl::OpenPopup<PanelMessage>(TYPE_POPUP::message);
    Frames(60);
    ASSERT_GT(Letters(), 1u);
    for (std::size_t left = Letters(); left > 0; --left) {
        EXPECT_NE(First(), "");
        panel->Owner().GetAllBelow<ItemMessageList>().front()->OnClick();
        Frames(60);
        BasePanel* told = PopupControl::GetTopPopup();  // shows what the mail contained
        ASSERT_NE(told, panel.Get());
        told->Close();
        Frames(60);
        // Exactly one mail less on the server for each tap, until none is left.
        ASSERT_EQ(Letters(), left - 1);
    }
    EXPECT_EQ(First(), "");
    EXPECT_FALSE(PopupControl::IsMiniLoadingOpened());
}

TEST_F(MailboxTest, WhatIsTooOldGoesByItself) {
    panel = PopupControl::OpenPopup<PanelMessage>(TYPE_POPUP::message);
    Frames(60);
    ASSERT_NE(First(), "");
    constexpr double week = 7 * 24 * 60 * 60;
    // Jumps 604800 seconds ahead without closing the panel, so the open list itself must drop the
    // mails.
    engine::world.realTime += week;
    Frames(60);
    EXPECT_EQ(First(), "");
}

/// It belongs to the letters, which come when the panel is open.
TEST_F(MailboxTest, TheScrollBarIsAtTheTopWhenItAppears) {
    panel = PopupControl::OpenPopup<PanelMessage>(TYPE_POPUP::message);
    const engine::SceneObject& thumb = *Part(panel->Owner(), "Thumb");
    for (int frame = 0; frame < 60; ++frame) {
        Frames(1);
        if (!thumb.IsActive()) continue;
        EXPECT_NE(First(), "") << "in frame " << frame;
        // Half the height of the track above its middle is the upper end.
        EXPECT_NEAR(thumb.LocalPosition().y, thumb.Parent()->Get<engine::Widget>()->Size().y / 2, 1) << "in frame " << frame;
    }
    EXPECT_TRUE(thumb.IsActive());
}

}  // namespace pimlo

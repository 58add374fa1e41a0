/*
 * Checks who can be chosen in the friends' panels, who is sent a key or an invitation, and when
 * the list of friends is loaded again. FriendsTest opens a panel, keeps it in a field and reads
 * its tick boxes; FriendPagesTest does the same with a sample panel, while SocialNetworkTest needs
 * no panel and steps the game until the network service has called back. G::FRIENDS is the shared
 * record behind them, and some tests clear or extend it to get a known start. A panel must be open
 * before All, CanSend or Of are used, as these search inside it.
 */
#include "../Services.h"
#include "../app/PlayedGame.h"
#include "../ui/ServedDesk.h"
#include "core/G.h"
#include "engine/platform/Clock.h"
#include "engine/ui/CheckBox.h"
#include "net/records/LiveRecords.h"
#include "net/records/people/DFriend.h"
#include "social/friends/FriendPages.h"
#include "social/friends/FriendPickList.h"
#include "social/races/RaceFriends.h"
#include "social/services/SocialFriendServiceFacebook.h"
#include "ui/dialogs/PanelConfirmBase.h"
#include "ui/lists/TabView.h"

namespace pimlo {

/// Opens the friends' panels as the game does, with the neighbours from the local server.
struct FriendsTest : ServedDesk {
    // The list returned belongs to the panel, so the reference is good only until that panel
    // closes.
    FriendPickList& Open(TYPE_POPUP popup) {
        panel = PopupControl::OpenPopup(popup);
        Frames(90);
        return *panel->Owner().GetBelow<FriendPickList>();
    }
    /// The check boxes that can be tapped in the visible rows.
    std::vector<engine::CheckBox*> Boxes(FriendPickList& list) {
        std::vector<engine::CheckBox*> boxes;
        // The box that chooses everybody is no part of a FriendPickCell and is left out, as are
        // boxes hidden in rows that cannot be chosen.
        for (engine::CheckBox* box : list.Owner().GetAllBelow<engine::CheckBox>())
            if (box->Owner().IsActive() && box->Owner().GetAbove<FriendPickCell>()) boxes.push_back(box);
        return boxes;
    }
    engine::CheckBox& All() { return *Part(panel->Owner(), "Box")->Get<engine::CheckBox>(); }
    bool CanSend() { return Part(panel->Owner(), "Send")->IsActive(); }

    engine::Ref<BasePanel> panel;
};

TEST_F(FriendsTest, AKeyGoesToThoseWhoWereChosenAndOnceOnly) {
    FriendPickList& list = Open(TYPE_POPUP::friends);
    const std::size_t before = Boxes(list).size();
    ASSERT_GT(before, 2u);
    EXPECT_FALSE(CanSend());
    // The boxes are collected anew for each tap, because a tap can change which of them are
    // visible.
    Boxes(list)[0]->Switch();
    Boxes(list)[1]->Switch();
    EXPECT_TRUE(CanSend());
    auto* mark = Part(Boxes(list)[0]->Owner(), "On");
    EXPECT_TRUE(mark->IsActive() && mark->Get<engine::Widget>()->Alpha() == 1) << "chosen, and not to be seen";
    list.OnClick_Send();
    Frames(60);
    BasePanel* told = PopupControl::GetTopPopup();
    ASSERT_EQ(told->popupType, TYPE_POPUP::keySendConfirm);
    told->Close();
    Frames(60);
    EXPECT_FALSE(CanSend());
    int waiting = 0;
    // Counts the people who can get no key now. Exactly 2 means that both chosen ones were served
    // and nobody else was.
    for (const auto& user : G::FRIENDS->GetGameUsers()) waiting += !user->batterySendable();
    EXPECT_EQ(waiting, 2);
    for (engine::CheckBox* box : Boxes(list)) EXPECT_FALSE(box->IsOn());
    EXPECT_FALSE(PopupControl::IsMiniLoadingOpened());
    // Scrolls to the end of the list, since only some of the people have a row at a time.
    list.CenterOnDirectly(int(list.itemDataList.size()) - 1);  // they are now behind all others
    Frames(10);
    // Boxes leaves out hidden boxes, so the difference is the number of rows without one: the two
    // people just served.
    EXPECT_EQ(list.Owner().GetAllBelow<FriendPickCell>().size() - Boxes(list).size(), 2u) << "cannot be chosen again today";
}

TEST_F(FriendsTest, OfAThousandFriendsFiftyCanBeChosen) {
    // Replaces the neighbours by 1000 friends with the ids 5000 to 5999, far more than can be
    // chosen at once.
    G::FRIENDS->users.clear();
    for (int i = 0; i < 1000; i++)
        G::FRIENDS->AddByPlatform("p" + std::to_string(i), "Friend", "", 1, 1, 1, true)->uid = std::to_string(5000 + i);
    FriendPickList& list = Open(TYPE_POPUP::keyAsk);
    All().Switch();
    EXPECT_TRUE(All().IsOn());
    // No room is left although most friends are not chosen: choosing all stops at the limit and
    // still counts as all.
    EXPECT_FALSE(list.CanTargetAdd());
    const auto chosen = Boxes(list);  // the boxes of all others are hidden now
    ASSERT_FALSE(chosen.empty());
    for (engine::CheckBox* box : chosen) EXPECT_TRUE(box->IsOn());
    // Giving up one makes room again, so the box for all must go off and a further tap on it fills
    // the gap.
    chosen.front()->Switch();
    EXPECT_FALSE(All().IsOn());
    EXPECT_TRUE(list.CanTargetAdd());
    All().Switch();
    EXPECT_FALSE(list.CanTargetAdd());
    // Tapped while it is on, it takes back the whole choice, and with nobody chosen there is
    // nothing to send.
    All().Switch();
    EXPECT_FALSE(CanSend());
}

/// Their list is requested at most every half hour, also after the machine's clock was set back.
TEST_F(FriendsTest, AreUpdatedEveryHalfHour) {
    Open(TYPE_POPUP::friends);
    ASSERT_FALSE(G::FRIENDS->GetGameUsers().empty());
    // Sets the clock back by 86400 seconds, a whole day, after the first request. If the age of
    // the list were measured by this clock, the next update would be a day late.
    engine::Clock::Script(engine::Clock::Utc() - 24 * 60 * 60, 0);
    // The waits add up: 28 minutes are too few, 28 + 3 = 31 are more than the half hour.
    for (const auto& [minutes, isUpdated] : {std::pair(28, false), std::pair(3, true)}) {
        panel->Close();
        Frames(60);
        // Emptied on purpose, so users found after opening can only come from a new request.
        G::FRIENDS->users.clear();
        // One single frame that lasts 1680 or 180 seconds.
        engine::world.Frame(float(minutes * 60));
        Open(TYPE_POPUP::friends);
        EXPECT_EQ(G::FRIENDS->GetGameUsers().empty(), !isUpdated) << minutes;
    }
    StartOnAGoodDay();
}

/// A player with the stand-in for the social network.
struct SocialNetworkTest : PlayedGame {
    SocialNetworkTest() : PlayedGame("middle") { MakeLiveRecords(); }
    // Runs one request of the service and steps the game until it calls back, for at most 600
    // steps. The bool of the answer is ignored, so this proves only that an answer came. A failed
    // assertion leaves this method but not the test that called it.
    void Wait(void (SocialFriendServiceFacebook::*ask)(SocialServiceImpl::Callback)) {
        bool isDone = false;
        (network.*ask)([&](bool) { isDone = true; });
        for (int frame = 0; frame < 600 && !isDone; ++frame) visitor.Step();
        ASSERT_TRUE(isDone);
    }
    SocialFriendServiceFacebook network;
};

/// The network's list is loaded again from time to time.
TEST_F(SocialNetworkTest, WhoWasInvitedStaysSo) {
    // Signing in comes first, as the friends are asked for in the name of that player.
    Wait(&SocialFriendServiceFacebook::LogIn);
    Wait(&SocialFriendServiceFacebook::GetFriends);
    ASSERT_GT(G::FRIENDS->GetPlatformUsers().size(), 2u);
    // Copied, because the second loading may replace the user objects.
    const std::string pid = G::FRIENDS->GetPlatformUsers()[1]->pid;
    G::FRIENDS->GetPlatformUsers()[1]->invited = true;
    // Somebody the network does not list, who has to disappear with the next loading.
    G::FRIENDS->AddByPlatform("F-0", "No friend any more", "", 3, 3, 1, false);
    Wait(&SocialFriendServiceFacebook::GetFriends);
    EXPECT_FALSE(G::FRIENDS->GetUser("F-0", false));
    // Works both ways: the mark must survive for this one and must not spread to others.
    for (const auto& user : G::FRIENDS->GetPlatformUsers()) EXPECT_EQ(user->invited, user->pid == pid);
}

/// Sample panel with the pages that invite friends and send them messages.
struct FriendPagesTest : FriendsTest {
    // Fills the inherited field directly instead of calling Open, as the sample has no popup type
    // of its own.
    FriendPagesTest() {
        panel = PopupControl::CreatePopup(TYPE_POPUP::none, "Samples/FriendSample", true);
        Frames(60);
    }
    template <class T>
    T& Of(std::string_view part) {
        return *Part(panel->Owner(), part)->GetBelow<T>(true);
    }
};

TEST_F(FriendPagesTest, AllAreInvitedAtOnceAndGoBehindTheOthers) {
    auto& pages = Of<InvitationView>("Invite");
    const std::size_t people = pages.itemDataList.size();
    auto& all = *Part(pages.Owner(), "All")->GetBelow<engine::CheckBox>();
    all.Switch();
    const auto boxes = Part(pages.Owner(), "Cells")->GetAllBelow<engine::CheckBox>();
    // More people than boxes means that choosing all must also reach those who have no cell yet.
    ASSERT_GT(people, boxes.size()) << "one page is no test";
    for (engine::CheckBox* box : boxes) EXPECT_TRUE(box->IsOn());
    boxes.front()->Switch();  // all except one
    pages.OnClick_Invitation();
    Frames(60);
    BasePanel* told = PopupControl::GetTopPopup();
    ASSERT_EQ(told->popupType, TYPE_POPUP::invitationConfirm);
    told->Close();
    Frames(60);
    const auto left = Part(pages.Owner(), "Cells")->GetAllBelow<engine::CheckBox>();
    // Invited people lose their box, so the one taken out of the choice is the only one left, and
    // in the first cell.
    ASSERT_EQ(left.size(), 1u);
    EXPECT_EQ(left.front(), boxes.front());
}

TEST_F(FriendPagesTest, AfterTheLastMessageComesTheFirst) {
    panel->Owner().GetBelow<TabView>()->Click_Tab(2);
    auto& sender = Of<RaceMsgSender>("Duels");
    // Joins the numbers of all visible messages. "1" therefore also proves that 2 and 3 are
    // hidden; two at once would give "12".
    const auto shown = [&] {
        std::string said;
        for (int i = 1; i <= 3; i++)
            if (Part(sender.Owner(), "Said" + std::to_string(i))->IsActive()) said += std::to_string(i);
        return said;
    };
    // Three messages and four rounds: the last round is the step from 3 back to 1.
    for (const char* next : {"1", "2", "3", "1"}) {
        EXPECT_EQ(shown(), next);
        sender.OnClick_Shuffle();
    }
}

}  // namespace pimlo

/*
 * Plays both sides of a friendship on one server: keys sent by mail, a challenge, its replay and
 * the revenge, and the ways that lead a player without friends to the social network. TakePhoneOf
 * changes the save folder and signs in through the ShortRoad scene; after that the test acts as
 * that player by tapping panels or by driving a race with Race. G, Default and ShortRoad hold
 * static state that belongs to the current phone, so it is set anew at each change. Whatever one
 * player needs to know about the other has to be kept in local variables.
 */
#include "../ui/GameDesk.h"
#include "app/autoplay/Visitor.h"
#include "core/constants/Constants.h"
#include "core/services/DeviceService.h"
#include "engine/draw/Camera.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextTable.h"
#include "ingame_ui/ready/PanelGameReadyPvp2.h"
#include "modes/ServedRunTest.h"
#include "modes/ghost/CarGhost.h"
#include "modes/ghost/GhostManager.h"
#include "modes/start/RunStart.h"
#include "net/GSApi.h"
#include "net/records/LiveRecords.h"
#include "net/records/goods/DBattery.h"
#include "net/records/people/DFriend.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"
#include "social/friends/FriendPickList.h"
#include "social/mail/PanelMessage.h"
#include "startup/scenes/ShortRoad.h"
#include "ui/doors/PanelFriendListDoor.h"

namespace pimlo {

using engine::JsonValue;

/// Two phones with a save folder each, and one server. TakePhoneOf() changes phones and signs in as after a start of the game.
struct TwoPlayersTest : ServedRunTest {
    TwoPlayersTest() : ServedRunTest("middle") {
        engine::TextTable::SetLoader(&G::LoadLocalization);
        engine::TextTable::SetLanguage("en");
    }
    // ShortRoad's fields are static and would otherwise start this race in a later test.
    ~TwoPlayersTest() override {
        ShortRoad::start = nullptr;
        ShortRoad::wantedStage = 0;
    }

    void TakePhoneOf(const std::string& who) {
        // The order matters: the old scene goes first, then the preferences are saved while the
        // old folder is still open, and only then are the files of the other player opened.
        world.Clear();
        engine::Preferences::Save();
        engine::Files::Open(folder + "/" + who, BuildFolder() + "/content");
        engine::Preferences::Open();
        Constants::Init();
        MakeLiveRecords(true);
        Default::PF_ID = Default::PF_DEVICE_ID = Default::AD_ID = DeviceService::GetUniqueIdentifier();
        // The common request parameters were built with the previous player's ids and must be made
        // again.
        DRequestParam::defaultParam.isDirty = true;
        // Cleared so that the check after loading proves a new sign-in and does not find the
        // player from before.
        G::ME = nullptr;
        ShortRoad::wantedStage = ShortRoad::NONE;
        ShortRoad::start = nullptr;
        world.LoadScene("ShortRoad");
        Frames(60);
        ASSERT_TRUE(G::ME);
        DRequestParam name;
        name.Add("nick", who);
        GSApi::impl->ChangeNickname(name, nullptr, nullptr);
        Frames(10);
    }
    // Finishes the open web requests after each frame, so the outcome does not depend on how fast
    // the server answers.
    static void Frames(int count) {
        for (; count > 0; count--) {
            world.Frame(1 / 60.f);
            engine::WebRequest::PollToEnd();
        }
    }
    /// Opens a panel and waits for the server's data.
    template <class Panel = BasePanel>
    static Panel& Open(TYPE_POPUP kind) {
        // The reference is good only while this popup is open.
        auto* panel = PopupControl::OpenPopup<Panel>(kind);
        Frames(90);
        return *panel;
    }
    /// Taps the middle of an object.
    static void Tap(engine::SceneObject& thing) {
        Visitor().Tap(engine::Vec2(engine::Camera::ForUi()->WorldToScreen(thing.Position())));
        Frames(60);
    }
    static void Close() {
        PopupControl::GetTopPopup()->Close();
        Frames(60);
    }
    /// Text of a label in a list row.
    static std::string Word(engine::SceneObject& row, std::string_view part) {
        for (engine::Label* label : row.GetAllBelow<engine::Label>())
            if (label->Owner().name == part) return label->Text();
        return "";
    }
    void Race(TYPE_PVP type, const std::string& rtid) {
        ShortRoad::wantedStage = 0;
        // Captures copies, because the scene calls this later, during Run.
        ShortRoad::start = [type, rtid] {
            DRequestParam rp;
            rp.Add("raceType", int(type));
            rp.Add("rtid", rtid);
            rp.Add("boost", "000");
            GSApi::impl->StartRace2Mode(rp, &EnterRace, nullptr);
        };
        // Starts from a fresh driver, without anything left from an earlier race.
        player = {};
        ASSERT_TRUE(Run("ShortRoad", true));
        ASSERT_TRUE(Mode()->isClear);
    }
};

TEST_F(TwoPlayersTest, AKeyIsFoundInTheMailAndARunIsRacedAgainst) {
    TakePhoneOf("Ben");
    const std::string ben = G::ME->uid;

    TakePhoneOf("Ann");
    const std::string ann = G::ME->uid;
    // Equal ids would mean that both phones share one account, and the rest would prove nothing.
    ASSERT_NE(ann, ben);
    auto& friends = Open(TYPE_POPUP::friends);
    for (FriendPickCell* cell : friends.Owner().GetAllBelow<FriendPickCell>())
        if (Word(cell->Owner(), "Name") == "Ben") Tap(*GameDesk::Part(cell->Owner(), "Tick"));
    Tap(*GameDesk::Part(friends.Owner(), "Send"));
    ASSERT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::keySendConfirm);
    Race(TYPE_PVP::challenge, ben);
    const std::string run = Game::result->ghost;
    // Ben has no run yet that could be shown, so Ann drives alone although she challenges him.
    EXPECT_EQ(world.FindComponent<GhostManager>()->ghosts.size(), 0u) << "he has not driven yet";

    TakePhoneOf("Ben");
    ASSERT_EQ(G::ME->uid, ben);
    // Read before the mail is opened, as Ben's stock of keys need not be zero.
    const int keys = G::BATTERY->GetCount(TYPE_BATTERY::normal);
    auto& mail = Open<PanelMessage>(TYPE_POPUP::message);
    ItemMessageList* letter = nullptr;
    for (ItemMessageList* row : mail.Owner().GetAllBelow<ItemMessageList>())
        if (Word(row->Owner(), "Title").starts_with("Ann")) letter = row;
    ASSERT_TRUE(letter);
    letter->OnClick();
    Frames(90);
    EXPECT_EQ(G::BATTERY->GetCount(TYPE_BATTERY::normal), keys + 1);
    // The first call closes what the letter has opened, the second the mailbox.
    Close();
    Close();

    std::string challenge;
    auto& duels = Open(TYPE_POPUP::gameReadyRace2);
    for (ItemRaceMsgList* row : duels.Owner().GetAllBelow<ItemRaceMsgList>()) {
        if (row->Record().info->uid != ann) continue;
        // Kept for the revenge further down, which names the challenge by this id and not by the
        // player.
        challenge = row->Record().message->msgId;
        row->OnClick_Replay();
    }
    // The condition ends the run as soon as the replay has started, so it is not finished.
    EXPECT_FALSE(Run(nullptr, false, [] { return Mode() && Mode()->isStarted; }));
    EXPECT_EQ(world.FindComponent<GhostManager>()->ghosts.size(), 1u) << "her run is seen first";

    // The same player again: a fresh start leaves the replay that was broken off.
    TakePhoneOf("Ben");
    Race(TYPE_PVP::revenge, challenge);
    const auto& ghosts = world.FindComponent<GhostManager>()->ghosts;
    ASSERT_EQ(ghosts.size(), 1u);
    const DUserGhost& rival = *G::LOBBY_RAC->stage->ghostUsers.front();
    // Joins id and name, so one comparison covers both.
    EXPECT_EQ(rival.uid + rival.name, ann + "Ann");
    // Ann's run as she recorded it must end with the last piece that Ben receives, closed by "@".
    // This shows that the ghost is her drive and arrived up to its end.
    EXPECT_TRUE(run.ends_with(rival.ghostData.back() + "@"));
}

/// Friends to invite come from the social network. A player who is not signed in there gets a button for it instead.
TEST_F(TwoPlayersTest, TheInvitationsOfAStrangerLeadToTheNetwork) {
    TakePhoneOf("Ann");
    auto& panel = Open<PanelFriendListDoor>(TYPE_POPUP::friends);
    panel.OpenInvitationTab();
    Frames(30);
    // Searches inside "Others" first, so the button is the one on the invitation page.
    Tap(*GameDesk::Part(*GameDesk::Part(panel.Owner(), "Others"), "Way"));
    EXPECT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::SocialLoginConfirm);
    EXPECT_TRUE(SocialControl::isFriendLoggedIn());
}

/// Rivals who are no friends are listed too. Below them there must still be the button that leads to friends.
TEST_F(TwoPlayersTest, WhoKnowsOnlyRivalsFindsTheWayToFriends) {
    TakePhoneOf("Ann");
    // Without friends, the rows checked below can only be rivals.
    G::FRIENDS->users.clear();
    auto& duels = Open(TYPE_POPUP::gameReadyRace2);
    ASSERT_FALSE(duels.Owner().GetAllBelow<ItemRaceMsgList>().empty());
    Tap(*GameDesk::Part(*GameDesk::Part(duels.Owner(), "Friends"), "LogIn"));
    EXPECT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::SocialLoginConfirm);
}

}  // namespace pimlo

/*
 * These tests drive the collection panel, the shop carousels and the tutorial lessons against a
 * local server, by calling handlers and dispatching events instead of touching most buttons. Each
 * step is followed by a number of frames in which replies and animations can finish, and only then
 * are the panel and the player record in G compared with what is expected. The carousel tests pass
 * their own JSON lists to sample shop panels. The lesson tests build a small scene around one
 * button, or leave the button out. An action whose frames are skipped would be checked before its
 * result has arrived.
 */
#include "../ui/ServedDesk.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Layers.h"
#include "engine/ui/Button.h"
#include "net/records/people/DUserMe.h"
#include "shop/carousels/ShopLists.h"
#include "shop/collection/InvenGroupDetailList.h"
#include "shop/collection/InvenGroupList.h"
#include "shop/collection/PanelInvenBase.h"

namespace pimlo {

/// Opens the collections as the game does, with the local server.
struct CollectionTest : ServedDesk {
    // Init must follow OpenPopup at once, since it tells the panel which collection to show. The
    // 90 frames let the panel open and its data arrive before a test looks at it.
    void Open(TYPE_POPUP popup, int gid) {
        panel = PopupControl::OpenPopup<PanelInvenBase>(popup);
        panel->Init(gid, false);
        Frames(90);
    }
    // Calls the handler of the first button at or below the named part, so neither the position on
    // the screen nor whatever covers the button matters. The frames afterwards leave time for the
    // reply.
    void Tap(std::string_view part) {
        Part(panel->Owner(), part)->GetBelow<engine::Button>()->OnClick();
        Frames(90);
    }

    // Turns false once the panel is destroyed, which is how a test sees that closing has really
    // finished.
    engine::Ref<PanelInvenBase> panel;
};

// Keeps the type of each event in order, so one comparison with a vector checks both the values
// and how many events came.
struct CpeListener : engine::Object {
    void On(EUIEvent& e) { told.push_back(e.cpeType); }
    std::vector<int> told;
};

// The choice is made in the game first, then a reward is taken whose reply still carries the old
// character. The choice must survive that reply, and the lobby must hear of it exactly once.
TEST_F(CollectionTest, AChoiceOutlastsRepliesThatNameTheOldOneAndIsReportedOnce) {
    CpeListener lobby;
    G::ED->AddEventListener(PimloEventType::CHANGED_CPE, &lobby, &CpeListener::On);
    Open(TYPE_POPUP::invenPimlo, 1);
    // Without this the test would prove nothing: choosing the character that is already active
    // changes nothing.
    ASSERT_NE(G::ME->car->pid, 2);
    panel->OnClickMember(2);
    Tap("Select");
    EXPECT_EQ(G::ME->car->pid, 2);
    Tap("Can");  // the reply still names the old character
    EXPECT_EQ(G::ME->car->pid, 2);
    EXPECT_EQ(G::ME->pimloCollectionLevel, 4);
    ASSERT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::invenReward);
    PopupControl::GetTopPopup()->Close();
    Frames(90);
    EXPECT_EQ(panel->GetRewardState(), PanelInvenBase::RewardState::Complete);
    EXPECT_EQ(panel->GetCollectionLevel(), 4);
    // The focus moves on to 4 although 2 remains the chosen character, so focus and choice are
    // separate values.
    EXPECT_EQ(panel->GetFocusPID(), 4);
    // The second call comes while the first is still being carried out. It must not report the
    // change again, so the listener ends with one entry and not two.
    panel->Close();
    panel->Close();
    Frames(30);
    EXPECT_FALSE(panel);
    EXPECT_EQ(lobby.told, std::vector{1});
}

/// Even if other members are still new. It comes back when the panel is opened again.
TEST_F(CollectionTest, TheMarkOfACollectionStaysAwayAfterTheFirstLook) {
    // Two new members, of which the test looks at just one. Member 3 is still new when the mark
    // has to be gone.
    for (const int pid : {2, 3}) UserStorage::SetKey_NewCars(pid);
    Open(TYPE_POPUP::invenPimlo, 1);
    // The reference is kept across the reward, so the last check looks at the same object after
    // the list has been refreshed.
    engine::SceneObject& mark = *Part(panel->Owner().GetBelow<InvenGroupList>()->GetItem(0)->Owner(), "New");
    EXPECT_TRUE(mark.IsActive());
    panel->OnClickMember(2);
    EXPECT_FALSE(mark.IsActive());
    Tap("Can");
    PopupControl::GetTopPopup()->Close();
    Frames(90);
    EXPECT_EQ(panel->GetCollectionLevel(), 4);
    EXPECT_FALSE(mark.IsActive());
}

TEST_F(CollectionTest, WhoIsNotThereYetCannotBeChosen) {
    Open(TYPE_POPUP::invenPimlo, 1);
    const int before = G::ME->car->pid;
    panel->OnClickMember(4);
    EXPECT_EQ(panel->GetFocusPID(), 4);
    EXPECT_FALSE(Part(panel->Owner(), "Select")->IsActive());
    // The tutorial's event is a second way to choose, which does not need the hidden button. It
    // must be refused as well.
    G::DispatchEvent(EventCreator::ClickInvenTutorialBtnSelectPimlo());
    EXPECT_EQ(G::ME->car->pid, before);
}

TEST_F(CollectionTest, APlayerWithoutPetsSeesAllThatAreToCome) {
    // Both the active pet and the list of owned ones go, and before the panel opens, so that it
    // has to find a focus without either.
    G::ME->pet = nullptr;
    G::ME->purchasedPetList.clear();
    Open(TYPE_POPUP::invenPet, 0);
    EXPECT_EQ(panel->GetFocusPID(), 1);
    for (int gid : panel->Table().GetCollectionIds()) {
        panel->OnClickGroup(gid);
        Frames(5);
        EXPECT_EQ(panel->GetCollectionLevel(), 0);
        EXPECT_EQ(panel->GetRewardState(), PanelInvenBase::RewardState::Impossible);
    }
}

/// The shop's carousel is sorted whatever the server's order, and a character counts as owned as soon as it is drawn.
TEST_F(CollectionTest, ACarouselKnowsWhoIsThere) {
    engine::Ref<BasePanel> shop = PopupControl::CreatePopup(TYPE_POPUP::none, "Scene/Panels/Samples/PimloShop", true);
    auto& list = *shop->Owner().GetBelow<PimloShopList>(true);
    int middle = 0;
    // The list is out of order on purpose, and "has" is "1", "0" or absent. Only 2 and 5 count as
    // owned, so the current count starts at 2 of 4.
    list.Init(*engine::JsonValue::Parse(R"([{"pid": 7}, {"pid": 2, "has": "1"}, {"pid": 16, "has": "0"}, {"pid": 5, "has": "1"}])"), 5,
              [&](int pid) { middle = pid; });
    Frames(90);
    EXPECT_EQ(middle, 5);
    EXPECT_EQ(list.GetCurCount(), 2);
    // 7 is new and 2 was owned already. Both are found and return true, but the count rises only
    // from 2 to 3.
    for (const char* drawn : {R"({"pid": 7})", R"({"pid": 2})"}) EXPECT_TRUE(list.UpdateByGatcha(*engine::JsonValue::Parse(drawn)));
    EXPECT_FALSE(list.UpdateByGatcha(*engine::JsonValue::Parse(R"({"pid": 9})")));
    EXPECT_EQ(list.GetCurCount(), 3);
    // In ascending order, 2, 5, 7, 16, index 2 is 7. In the order of the JSON it would be 16, so
    // this also checks the sorting.
    G::DispatchEvent(EventCreator::ClickPimloShopItem(2));  // index of the next card
    Frames(90);
    EXPECT_EQ(middle, 7);
    EXPECT_TRUE(list.CenterOnByPid(16));
    Frames(90);
    EXPECT_EQ(middle, 16);
    EXPECT_FALSE(list.CenterOnByPid(9));
    EXPECT_EQ(list.GetTotalCount(), 4);
}

TEST_F(CollectionTest, InTheCarouselThePetInTheMiddleStandsAndTheOthersHop) {
    engine::Ref<BasePanel> shop = PopupControl::CreatePopup(TYPE_POPUP::none, "Scene/Panels/Samples/PetShop", true);
    auto& list = *shop->Owner().GetBelow<PetShopList>(true);
    list.Init(*engine::JsonValue::Parse(R"([{"pid": 1}, {"pid": 2}, {"pid": 3}])"), 2, [](int) {});
    Frames(90);
    // Each pet adds 0 or 1 to both sums. With three pets, one in the middle and two beside it give
    // 1 and 2.
    int stand = 0, hop = 0;
    for (const auto* pet : list.Owner().GetAllBelow<engine::Animation>()) {
        stand += pet->IsPlaying("Idle");
        hop += pet->IsPlaying("Run");
    }
    EXPECT_EQ(stand, 1);
    EXPECT_EQ(hop, 2);
}

/// The light of a tutorial lies on its button from the first picture on, and waits for one that appears later.
TEST_F(CollectionTest, ALessonPointsAtNothingButItsButton) {
    engine::SceneObject& root = *PopupControl::FindRootUI();
    engine::world.Create("Eye", &root).Add<engine::Camera>().orthographic = true;
    engine::SceneObject& reveal = engine::world.Create("PanelResultCardpackCar", &root);
    engine::SceneObject& button = engine::world.Create("Zoom", &reveal);
    // Away from the centre, so that an aim on the button differs from one that still lies at x =
    // 0.
    button.SetLocalPosition({200, 100, 0});
    // Comes after the children are created, because the layer is given to the objects that exist
    // at this moment.
    root.SetLayerOfAll(engine::Layers::Find("UI"));
    for (const bool isLate : {false, true}) {
        // Hiding the parent hides the button too. In the late pass the lesson therefore starts
        // without a visible target, and its aim has alpha 0 and stays at x = 0 until the parent
        // appears.
        reveal.SetActive(!isLate);
        const BasePanel& lesson =
            *PopupControl::CreatePopup(TYPE_POPUP::lobbyTutorial, "Scene/Panels/Tutorial/PanelUITutoFlow_0003", false);
        engine::SceneObject& aim = *Part(lesson.Owner(), "Aim");
        while (!aim.IsActive()) Frames(1);
        EXPECT_EQ(aim.Get<engine::Widget>()->Alpha(), isLate ? 0 : 1);
        EXPECT_NEAR(aim.Position().x, isLate ? 0 : button.Position().x, 0.001f);
        reveal.SetActive(true);
        Frames(1);
        EXPECT_EQ(aim.Get<engine::Widget>()->Alpha(), 1);
        EXPECT_NEAR(aim.Position().x, button.Position().x, 0.001f);
        engine::world.Destroy(lesson.Owner());
        Frames(1);
    }
}

/// The panel of the button may have closed meanwhile, for example. No other touch reaches the game.
TEST_F(CollectionTest, ALessonThatDoesNotFindItsButtonCanSoonBeLeft) {
    const engine::Ref lesson = PopupControl::CreatePopup(TYPE_POPUP::lobbyTutorial, "Scene/Panels/Tutorial/PanelUITutoFlow_0003", false);
    // The first tap comes after 10 frames and must leave the lesson open. The second comes after
    // another 120 and must end it, so the Ref is true after the first pass and false after the
    // second.
    for (const bool isSeen : {false, true}) {
        Frames(isSeen ? 120 : 10);
        Desk::Tap(0, 0);
        Frames(10);
        EXPECT_EQ(bool(lesson), !isSeen);
    }
}

TEST_F(CollectionTest, LessonsOpenAsPanels) {
    for (const char* number : {"0004", "0008", "0021", "0022"}) {
        BasePanel* lesson =
            PopupControl::CreatePopup(TYPE_POPUP::lobbyTutorial, std::string("Scene/Panels/Tutorial/PanelUITutoFlow_") + number, false);
        ASSERT_TRUE(lesson) << number;
        Frames(30);
        // Skips the closing animation. The frames that follow let the lesson go before the next
        // one is created.
        lesson->DestroyWithoutTween();
        Frames(30);
    }
}

}  // namespace pimlo

/*
 * Opens the lobby scene with a local desk answering instead of the network, and checks the maps
 * and panels by tapping, playing acts and looking at the objects in the scene. The game moves on
 * only when a test steps it with Frames or FramesUntil, so whatever is read straight after a call
 * shows what that call did at once. The fixture replaces global services before the scene loads
 * and puts them back once the scene is gone. Acts report their end through a callback, while
 * PopupControl tells whether touches are still blocked.
 */
#include "../net/DeskServer.h"
#include "../ui/GameDesk.h"
#include "core/events/EventDispatcher.h"
#include "data/storage/UserStorage.h"
#include "data/tables/SQLiteManager.h"
#include "engine/draw/Camera.h"
#include "engine/files/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "maps/LobbyCrazyMgr.h"
#include "maps/LobbyStageMgr.h"
#include "maps/holders/StageMapHolderManager.h"
#include "maps/panels/PanelCrazyWorld.h"
#include "maps/panels/PanelStageWorld.h"
#include "maps/stage/CharacterOnStageMap.h"
#include "maps/stage/PumpkinOnStageMap.h"
#include "maps/stage/ReactionObjOnStageMapMgr.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/doors/AdvStageRankDoor.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "world/maps/ItemStageMapBlock.h"
#include "world/maps/MapDataLoader.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;
using engine::world;

/// The lobby as the game opens it, for a player who has cleared 27 stages.
struct LobbyMapsTest : GameDesk {
    // Tables, map source and desk are set before the scene is loaded, because building the lobby
    // already asks for them. The waiting then follows the order in which the lobby fills: maps
    // first, then the popups that open by themselves.
    LobbyMapsTest() {
        SQLiteManager::instance().Connect("kiva7");
        engine::Files::CreateFolder("map");
        MapDataLoader::request = &ServeMap;
        GSApi::impl = std::make_unique<DeskServer>("middle");
        world.LoadScene("Lobby");
        EXPECT_TRUE(FramesUntil([] { return LobbyCrazyMgr::GetCharacter() != nullptr; })) << "the crazy map is built last";
        stage = world.FindComponent<LobbyStageMgr>();
        crazy = world.FindComponent<LobbyCrazyMgr>();
        Frames(60);
        EXPECT_TRUE(FramesUntil([] { return !PopupControl::IsBlockOpened(); }));
        // Closing one popup may bring up the next, so each gets 60 frames before the loop looks
        // again.
        while (BasePanel* news = PopupControl::GetTopPopup()) {
            news->Close();
            Frames(60);
        }
        // Set before the map is built again, so that the new map shows 27 stages as cleared and 28
        // as the next.
        G::ME->finalClearedStageId = 27;
        bool isBuilt = false;
        // The callback writes to a local variable, so the constructor must not go on before it has
        // come.
        stage->CreateStageMap(28, G::LOBBY_ADV->map, [&] { isBuilt = true; });
        EXPECT_TRUE(FramesUntil([&] { return isBuilt; }));
    }
    // Popups and scene go first, while the desk and the tables that they may use still exist. Only
    // then are the usual services restored for the next test.
    ~LobbyMapsTest() override {
        PopupControl::Clear();
        world.Clear();
        GSApi::impl = std::make_unique<GSApiOvix>();
        MapDataLoader::request = usualRequest;
        SQLiteManager::instance().Dispose();
    }
    /// Stands in for the download of a map.
    static void ServeMap(const std::string& url, std::function<void(const engine::JsonValue&)> ok, std::function<void()>) {
        // Takes the name between the last slash and the last dot: "maps/12.json" gives "12".
        const std::string id = url.substr(url.rfind('/') + 1, url.rfind('.') - url.rfind('/') - 1);
        // Answers before it returns. A map without a file is delivered with empty blocks, and the
        // failure callback is never used.
        ok(engine::JsonValue::Object{{"blocks", engine::ReadFile(BuildFolder() + "/content/map/" + id).value_or("")}});
    }
    // Asks before each frame, so a condition that already holds costs none. The limit turns
    // something that never happens into a failed expectation instead of a hanging test.
    template <class F>
    static bool FramesUntil(F isSo, int most = 1800) {
        for (int i = 0; i < most; i++) {
            if (isSo()) return true;
            Frames(1);
        }
        return false;
    }
    static SceneObject& PlaceOf(int stageId) {
        for (auto* place : world.FindComponents<ItemStageMapBlock>())
            if (place->stageNum == stageId) return place->Owner();
        // Records the failure but still returns an object that exists, since a reference can't be
        // empty and the test goes on after ADD_FAILURE.
        ADD_FAILURE() << "the map has no stage " << stageId;
        return *world.Find("UI Root");
    }
    /// Taps the number on the front of a stage.
    void TapPlate(int stageId) {
        // The point is given in the stage's own space and projected by the main camera, so the tap
        // hits the plate wherever the map has scrolled to. Tap counts from the middle: the screen
        // point 640, 360 becomes 0, 0.
        const Vec3 at = engine::Camera::Main()->WorldToScreen(PlaceOf(stageId).ToWorld({0, -0.35f, -0.7f}));
        Tap(at.x - 640, at.y - 360);
    }
    // Looked up anew each time, as the map and its character can be rebuilt or destroyed. There
    // must be a character when this is called.
    static Vec3 Character() { return world.FindComponent<CharacterOnStageMap>()->GetCharacter()->Position(); }

    // Initialised before the constructor's body replaces the request, so it holds the original for
    // the destructor.
    const MapDataLoader::Request usualRequest = MapDataLoader::request;
    LobbyStageMgr* stage = nullptr;
    LobbyCrazyMgr* crazy = nullptr;
};

TEST_F(LobbyMapsTest, ATapLeadsTheCharacterToAStageAndToItsGame) {
    // With 27 stages cleared, 28 is the last open one. A tap on 29 must neither block the screen
    // nor change the chosen stage.
    TapPlate(29);
    Frames(30);
    EXPECT_FALSE(PopupControl::IsBlockOpened()) << "it is locked";
    EXPECT_EQ(G::stageId, 28);

    const Vec3 wanted = PlaceOf(25).Position();
    TapPlate(25);
    // No frame has passed since the tap, so the block must begin with the tap itself and not with
    // the first step.
    EXPECT_TRUE(PopupControl::IsBlockOpened()) << "nobody is called back half-way";
    BasePanel* ready = nullptr;
    // The assignment is intended: it keeps the popup that ends the waiting.
    EXPECT_TRUE(FramesUntil([&] { return ready = PopupControl::GetTopPopup(); }, 600));
    EXPECT_TRUE(FramesUntil([] { return !PopupControl::IsBlockOpened(); }, 120));
    ASSERT_TRUE(ready);
    EXPECT_EQ(ready->popupType, TYPE_POPUP::gameReadyStage);
    EXPECT_EQ(G::stageId, 25);
    EXPECT_EQ(int(UserStorage::Game::lastPlacedStageId), 25);
    EXPECT_LT(glm::distance(Character(), wanted), 0.02f);
}

/// Touches are blocked during these scenes, so each must end even if something that it needs is missing.
TEST_F(LobbyMapsTest, EveryActEndsAndLeavesTheScreenFree) {
    int ends = 0;
    const auto end = [&] { ends++; };
    const auto destroyCharacter = [] { world.DestroyNow(*world.FindComponent<CharacterOnStageMap>()->GetCharacter()); };
    struct Act {
        const char* what;
        std::function<void()> play;
    };
    // All acts play in the same lobby, so the order counts. The boss and the characters that one
    // act destroys are missing in those after it, and "a new chapter without a character" relies
    // on the act before it for that.
    const Act acts[] = {
        {"a walk to the next stage", [&] { stage->PlayGameReadyAct(28, end); }},
        {"to a stage that the map does not have", [&] { stage->PlayGameReadyAct(999, end); }},
        {"a new stage", [&] { stage->PlayNewStageOpenAct(28, false, end); }},
        {"a new chapter", [&] { stage->PlayAdvChapterClearAct(false, end); }},
        {"a new chapter without a boss",
         [&] {
             world.DestroyNow(world.FindComponent<BossOnStageMap>()->Owner());
             stage->PlayAdvChapterClearAct(false, end);
         }},
        {"a box where there is none", [&] { stage->PlayAct_AdvClearReward(end); }},
        {"the next box where none waits", [&] { stage->PlayAct_FallNextRewardBox(0.3f, end); }},
        {"a walk without a character", [&] { destroyCharacter(), stage->PlayGameReadyAct(25, end); }},
        {"a new chapter without a character", [&] { stage->PlayAdvChapterClearAct(false, end); }},
        {"on to the next crazy stage", [&] { crazy->PlayGameReadyAct(end); }},
        {"a lost crazy game", [&] { crazy->PlayFailAct(false, end); }},
        {"a lost crazy game without a character", [&] { world.DestroyNow(*crazy->GetCharacter()), crazy->PlayFailAct(false, end); }},
        {"a crazy chapter without anything to show", [&] { crazy->PlayCompleteAct(end); }},
    };
    for (const Act& act : acts) {
        SCOPED_TRACE(act.what);
        ends = 0;
        act.play();
        EXPECT_TRUE(FramesUntil([&] { return ends > 0; }));
        // Gives a second call of the callback time to arrive, since an act must end exactly once.
        Frames(90);
        EXPECT_EQ(ends, 1);
        EXPECT_TRUE(FramesUntil([] { return !PopupControl::IsBlockOpened(); }, 120));
        while (BasePanel* panel = PopupControl::GetTopPopup()) {
            panel->Close();
            // A panel that refuses to go would otherwise keep this loop running forever.
            if (!FramesUntil([&] { return PopupControl::GetTopPopup() != panel; }, 120)) break;
        }
    }
}

TEST_F(LobbyMapsTest, ANewCubeRisesWhileTheListCloses) {
    UserStorage::Game::unlockCrazyList = std::vector<int>();
    auto* list = PopupControl::OpenPopup<PanelCrazyWorld>(TYPE_POPUP::crazyWorld);
    list->Init();
    Frames(90);
    const SceneObject& plate = *CrazyMapHolderManager::GetHolderList()[0];
    const float high = plate.Position().y;
    list->Close();
    // Read without a frame in between: closing the list lowers the plate at once, and the
    // following frames lift it back to where it was.
    const float low = plate.Position().y;
    EXPECT_LT(low, high);
    ASSERT_TRUE(FramesUntil([&] { return plate.Position().y > low; }));
    // The closing list must still be there when the plate begins to rise.
    EXPECT_FALSE(PopupControl::Empty());
    ASSERT_TRUE(FramesUntil([] { return !PopupControl::IsBlockOpened(); }));
    EXPECT_NEAR(plate.Position().y, high, 0.01f);
}

TEST_F(LobbyMapsTest, ACompletedCrazyChapterAsksForItsMapOnce) {
    struct Ear : engine::Object {
        void OnRequest(EUIEvent&) { requests++; }
        int requests = 0;
    } ear;
    G::ED->AddEventListener(PimloEventType::REQUEST_CREATING_CRAZY_MAP, &ear, &Ear::OnRequest);
    // Gives the act a completed chapter to show, with the reward that the lobby itself holds.
    DCrazyLobby::completeInfo = std::make_shared<DCrazyCompleteInfo>();
    DCrazyLobby::completeInfo->reward = *G::LOBBY_CRA->reward;
    bool hasEnded = false;
    crazy->PlayCompleteAct([&] { hasEnded = true; });
    BasePanel* chest = nullptr;
    ASSERT_TRUE(FramesUntil([&] { return chest = PopupControl::GetTopPopup(); }));
    EXPECT_EQ(chest->popupType, TYPE_POPUP::crazyRewardView);
    ASSERT_TRUE(FramesUntil([] { return !PopupControl::IsBlockOpened(); }));
    chest->Close();
    // Closes the chest again without a frame in between, like a hasty second tap. The map may
    // still be requested only once.
    chest->Close();
    EXPECT_TRUE(FramesUntil([&] { return hasEnded; }));
    EXPECT_EQ(ear.requests, 1);
    Frames(60);
    ASSERT_TRUE(PopupControl::GetTopPopup());
    EXPECT_EQ(PopupControl::GetTopPopup()->popupType, TYPE_POPUP::crazyWorld);
}

TEST_F(LobbyMapsTest, BestFriendsAreThreeWithThePlayerAmongThem) {
    // Played for its effect: the ready act brings up the door with the ranking.
    stage->PlayGameReadyAct(28, [] {});
    ASSERT_TRUE(FramesUntil([] { return world.FindComponent<AdvStageRankDoor>() != nullptr; }));
    auto* board = world.FindComponent<AdvStageRankDoor>();
    const auto friends = G::FRIENDS->GetGameUsers();
    ASSERT_GE(friends.size(), 3u);
    const auto entry = [](const std::string& uid, int rank) {
        // The score falls as the rank grows, so the two never contradict each other: rank 1 has 99
        // points and rank 7 has 93.
        return engine::JsonValue(engine::JsonValue::Object{{"uid", uid}, {"nick", uid}, {"adv_rank", rank}, {"adv_score", 100 - rank}});
    };
    const engine::JsonValue first = entry(friends[0]->uid, 1), second = entry(friends[1]->uid, 2), third = entry(friends[2]->uid, 3);
    const engine::JsonValue stranger = entry("999999", 1);
    const auto me = [&](int rank) { return entry(G::ME->uid, rank); };
    struct Case {
        const char* what;
        engine::JsonValue::List ranks;
        // The player's own rank, handed over apart from the list. With 0 the board shows no place
        // for the player.
        int mine;
        std::vector<std::string> places;
    };
    // In the first row three friends hold the places 1 to 3 and the player is seventh, so the
    // third friend makes way and the board reads 1, 2, 7. In the third row the player is both in
    // the list and handed over separately, yet appears once.
    const Case cases[] = {
        {"the seventh stands in the place of the third", {first, second, third}, 7, {"1", "2", "7"}},
        {"strangers are left out", {stranger, first, second, third}, 0, {"1", "2", "3"}},
        {"nobody stands there twice", {me(1), second}, 1, {"1", "2"}},
        {"alone", {me(1)}, 1, {"1"}},
        {"nobody has been here", {}, 0, {}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        board->Init(one.ranks, me(one.mine));
        std::vector<std::string> places;
        // Collects the places in the order of the scene, so the comparison covers their order as
        // well as their number.
        for (auto* label : board->Owner().GetAllBelow<engine::Label>())
            if (label->Owner().name == "Place") places.push_back(label->Text());
        EXPECT_EQ(places, one.places);
    }
    const auto press = [&](const char* button) { Part(board->Owner(), button)->Get<engine::Button>()->onClick(); };
    const auto isOut = [&] { return Part(board->Owner(), "Slides")->LocalPosition().x > -100; };
    press("Open");
    Frames(30);
    EXPECT_TRUE(isOut());
    board->Reset();
    // No frame has passed since Reset, so the board must jump back instead of sliding.
    EXPECT_FALSE(isOut()) << "the next stage opens without it";
    EXPECT_FALSE(Part(board->Owner(), "Away")->IsSelfActive());
}

TEST_F(LobbyMapsTest, TwoQuickTapsOnAnArrowPassTwoChapters) {
    auto* list = PopupControl::OpenPopup<PanelStageWorld>(TYPE_POPUP::stageWorld);
    list->Init();
    Frames(90);
    ASSERT_EQ(G::chapterId, 3);
    const SceneObject& back = *Part(*Part(list->Owner(), "Prev"), "Block");
    for (int i = 0; i < 2; i++) {
        ASSERT_TRUE(back.IsActive());
        Tap(-600, 0);
        // Four frames are little time for the list to move, so the second tap comes early. It must
        // still count: from chapter 3, two taps lead to chapter 1, which has none before it.
        Frames(4);
    }
    EXPECT_FALSE(back.IsActive()) << "the first one is in the middle";
}

TEST_F(LobbyMapsTest, ALockedChapterCannotBeEntered) {
    struct Ear : engine::Object {
        void OnChosen(EUIEvent&) { ++chosen; }
        int chosen = 0;
    } ear;
    G::ED->AddEventListener(PimloEventType::CLICK_STAGE_CHAPTER, &ear, &Ear::OnChosen);
    for (const int opened : {2, 3}) {
        // Set before the list is opened, because its cards take their locks from it. Chapter 3 is
        // locked in the first round and open in the second.
        G::LOBBY_ADV->openedChapterId = opened;
        auto* list = PopupControl::OpenPopup<PanelStageWorld>(TYPE_POPUP::stageWorld);
        list->Init();
        Frames(90);
        for (auto* card : list->Owner().GetAllBelow<ItemStageWorld>()) {
            if (card->GetChapterID() != 3) continue;
            EXPECT_EQ(Part(card->Owner(), "Lock")->IsActive(), opened < 3);
            // Called directly, so the card itself has to turn the click down, not just the lock
            // drawn over it.
            card->OnClick();
        }
        Frames(60);
        // The count runs on over both rounds: 0 after the locked one, 1 after the open one.
        EXPECT_EQ(ear.chosen, opened < 3 ? 0 : 1);
    }
}

TEST_F(LobbyMapsTest, HoldersTellHowFarOneHasCome) {
    const auto holders = StageMapHolderManager::GetHolderList();
    ASSERT_EQ(holders.size(), 10u);
    for (int i = 0; i < 10; i++) {
        SCOPED_TRACE(i + 21);
        SceneObject& holder = *holders[std::size_t(i)];
        const auto shows = [&](const char* part) { return holder.Child(part)->IsSelfActive(); };
        // The ten holders stand for the stages 21 to 30. Those with i from 0 to 7 are the stages
        // 21 to 28, meaning the cleared ones and the next to play.
        const bool isOpen = i < 8;
        EXPECT_EQ(shows("StageBase_On"), isOpen);
        EXPECT_EQ(shows("StageMark"), isOpen);
        EXPECT_EQ(shows("StageBase_Last"), i == 7);
        // Connectors lead on to the following holder, so the tenth has none.
        EXPECT_EQ(shows("Connector"), i < 9);
        if (!isOpen) continue;
        // The number of stars picks the part: two stars show "StageMark/Star02".
        EXPECT_TRUE(shows(("StageMark/Star0" + std::to_string(G::LOBBY_ADV->GetStageStar(i + 21))).c_str()));
    }
}

TEST(FocusStageNavigationTest, DotsAreSharedByTenths) {
    // Writes the dot of each entry as one digit, which works because there are ten dots, 0 to 9.
    const auto row = [](int entries) {
        std::string dots;
        for (int i = 0; i < entries; i++) dots += std::to_string(FocusStageNavigation::DotOf(i, entries));
        return dots;
    };
    EXPECT_EQ(row(10), "0123456789");
    EXPECT_EQ(row(4), "0479");
    // With more entries than dots, neighbours share one, but the first and the last dot belong to
    // the first and the last entry alone. Fewer entries leave gaps: four use the dots 0, 4, 7 and
    // 9.
    EXPECT_EQ(row(24), "011122233444556677788889");
}

}  // namespace pimlo

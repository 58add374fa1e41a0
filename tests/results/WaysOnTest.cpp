/*
 * Checks what a result panel offers or opens once its animations are over. Each test lets
 * SampleRun fill the global records, changes the few values that matter to it, and only then opens
 * the panel and calls Init. After some frames it reads which parts are active or which popup is on
 * top. The records and the popups are global, so a test that goes through several cases clears the
 * popups and destroys the panel after each one.
 */
#include <gmock/gmock.h>
#include <algorithm>
#include "../ui/ServedDesk.h"
#include "core/Game.h"
#include "engine/ui/Label.h"
#include "net/account/PlainServices.h"
#include "net/records/people/DFriend.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"
#include "results/SampleRun.h"
#include "results/adventure/PanelGameClearAdv.h"
#include "results/crazy/PanelGameFailCrazy.h"
#include "results/races/PanelGameResultRace.h"

namespace pimlo {

// Holds the shared way through a panel: Close is called in each frame once the panel has opened,
// for at most 600 frames. The 60 frames after that give a following popup time to open.
struct WaysOn : ServedDesk {
    /// Skips the animations of a result.
    static void SeeToTheEnd(PanelResultBase& panel) {
        for (int i = 0; i < 600 && !panel.IsActEnd(); i++) {
            if (panel.IsTweenCompleted()) panel.Close();
            Frames(1);
        }
        Frames(60);
    }
};

/// A result can offer to go on, to go home and to try again, but not always all of them.
TEST_F(WaysOn, AreOfferedWhereThereAreAny) {
    struct {
        const char* when;
        int stage;
        bool opensStage, opensChapter, endsGame;
        // The names appear in the order in which the loop below asks for them, each with a space
        // after it. A new way has to be added to both in the same place.
        const char* ways;
    } const cases[]{
        {"the very first stage", 1, true, false, false, "Next "},
        {"a stage", 5, true, false, false, "Home Again Next Share Friendless "},
        {"the end of a chapter", 10, true, true, false, "Home Next Share Friendless "},
        {"the end of the game", 30, false, false, true, "Next "},
        {"the end of the game, once more", 30, false, false, false, "Home Again Share Friendless "},
    };
    for (const auto& [when, stage, opensStage, opensChapter, endsGame, ways] : cases) {
        const engine::JsonValue reply = SampleRun::Adventure();
        // The sample run sets the records first, so the values of the case have to be written
        // after it and before Init.
        G::LOBBY_ADV->InitStage(stage);
        // Stage 10 ends a chapter, so with three chapters stage 30 is the end of the game.
        G::LOBBY_ADV->chapterLimit = 3;
        G::isNewAdvStageOpen = opensStage;
        G::isNewAdvChapterOpen = opensChapter;
        G::isFinalStageCleardFirst = endsGame;
        auto* panel = PopupControl::OpenPopup<PanelGameClearAdv>(TYPE_POPUP::gameClearStage);
        panel->Init(reply);
        Frames(60);
        std::string offered;
        for (const char* way : {"Home", "Again", "Next", "Share", "Friendless"})
            if (Part(panel->Owner(), way)->IsSelfActive()) offered += std::string(way) + " ";
        EXPECT_EQ(offered, ways) << when;
        // The panel uses up this flag, so the end of the game is announced only once. That is why
        // the last two cases differ although both are about stage 30.
        EXPECT_FALSE(G::isFinalStageCleardFirst);
        engine::world.Destroy(panel->Owner());
        PopupControl::Clear();
        Frames(2);
    }
    G::isNewAdvStageOpen = G::isNewAdvChapterOpen = false;
}

/// What has been reached of a cube can be kept, so only a loss on its first side offers nothing.
TEST_F(WaysOn, LeadBackIntoALostCubeUnlessItHadJustBegun) {
    for (const int side : {0, 1, 3}) {
        engine::JsonValue reply = SampleRun::CrazyFail();
        // The count starts at 0, which stands for a loss on the first side. In that case the panel
        // itself stays on top, while 1 and 3 bring up the offer to continue.
        G::LOBBY_CRA->stageToClear = side;
        auto* panel = PopupControl::OpenPopup<PanelGameFailCrazy>(TYPE_POPUP::gameFailCrazy);
        panel->Init(reply);
        SeeToTheEnd(*panel);
        EXPECT_EQ(PopupControl::GetTopPopup()->popupType, side == 0 ? TYPE_POPUP::gameFailCrazy : TYPE_POPUP::crazyContinue) << side;
        PopupControl::Clear();
        engine::world.Destroy(panel->Owner());
        Frames(2);
    }
}

/// After beating a friend, the player can send them a message.
TEST_F(WaysOn, LeadToAFriendWhoWasBeaten) {
    // The fake service logs in before the friend is added, and the friend's "uid" of 503 is what
    // the first two cases refer to. Only a win against this uid leads to the message: a lost race
    // and a stranger both leave the result panel on top.
    SocialService::friendSlot = std::make_unique<FakeFriendService>();
    SocialService::friendSlot->LogIn([](bool) {});
    G::FRIENDS->AddByServer({engine::JsonValue::Object{{"uid", "503"}, {"pt", "4"}, {"pid", "lili"}, {"nick", "Lili"}}});
    struct {
        const char* rival;
        int place;
        TYPE_POPUP last;
    } const cases[]{
        {"503", 1, TYPE_POPUP::SendRace2Msg},
        {"503", 2, TYPE_POPUP::gameFailRace2},
        {"a stranger", 1, TYPE_POPUP::gameClearRace2},
    };
    for (const auto& [rival, place, last] : cases) {
        const engine::JsonValue reply = SampleRun::Race(TYPE_PVP::revenge, place);
        // The sample has a rival of its own, who is replaced before Init reads the records.
        G::LOBBY_RAC->stage->ghostUsers[0]->uid = rival;
        auto* panel = PopupControl::OpenPopup<PanelGameResultRace2>(place == 1 ? TYPE_POPUP::gameClearRace2 : TYPE_POPUP::gameFailRace2);
        panel->Init(reply, true);
        SeeToTheEnd(*panel);
        EXPECT_EQ(PopupControl::GetTopPopup()->popupType, last) << rival << " " << place;
        PopupControl::Clear();
        engine::world.Destroy(panel->Owner());
        Frames(2);
    }
    // The slot is shared, so the fake must not stay for other tests.
    SocialService::friendSlot.reset();
}

/// Only the first success brings a reward.
TEST_F(WaysOn, AMissionCountsAsFulfilledWithAndWithoutAReward) {
    for (const bool isFulfilled : {false, true}) {
        SampleRun::Adventure();
        // The run itself says whether the mission was fulfilled. The empty reply below brings no
        // reward, and the panel still has to show the right one of its two marks.
        Game::result->mission = isFulfilled ? "1" : "0";
        auto* panel = PopupControl::OpenPopup<PanelGameClearAdv>(TYPE_POPUP::gameClearStage);
        panel->Init(engine::JsonValue::Object{});
        SeeToTheEnd(*panel);
        EXPECT_EQ(Part(panel->Owner(), "Done")->IsSelfActive(), isFulfilled);
        EXPECT_EQ(Part(panel->Owner(), "Missed")->IsSelfActive(), !isFulfilled);
        PopupControl::Clear();
        engine::world.Destroy(panel->Owner());
        Frames(2);
    }
}

TEST_F(WaysOn, AFriendWhoHasStillToDriveHasATimeOfNought) {
    const engine::JsonValue reply = SampleRun::Race(TYPE_PVP::challenge, 1);
    // A time of 0 has to be written out as a time like any other, not left blank.
    G::LOBBY_RAC->stage->ghostUsers[0]->time = 0;
    auto* panel = PopupControl::OpenPopup<PanelGameResultRace2>(TYPE_POPUP::gameClearRace2);
    panel->Init(reply, true);
    Frames(60);
    std::vector<std::string> words;
    for (const auto* label : panel->Owner().GetAllBelow<engine::Label>(true)) words.push_back(label->Text());
    EXPECT_THAT(words, testing::Contains("00:00.00"));
    engine::world.Destroy(panel->Owner());
    PopupControl::Clear();
    Frames(2);
}

TEST_F(WaysOn, TheListOfRacersIsInTheOrderOfTheirTimes) {
    for (const int place : {1, 3, 5}) {
        const engine::JsonValue reply = SampleRun::Race(TYPE_PVP::vs5, place);
        // The first three places count as a success and open the other kind of panel, so the list
        // is checked in both kinds.
        const TYPE_POPUP kind = place <= 3 ? TYPE_POPUP::gameClearRace5 : TYPE_POPUP::gameFailRace5;
        auto* panel = PopupControl::OpenPopup<PanelGameResultRace5>(kind);
        panel->Init(reply, true);
        SeeToTheEnd(*panel);
        std::vector<std::string> times;
        for (int number = 1; number <= 5; ++number) {
            engine::SceneObject& row = *Part(panel->Owner(), "Row" + std::to_string(number));
            // The player's row has its time in a label of its own, so reading "Time" there would
            // give the wrong text.
            const bool isMine = Part(row, "Mine")->IsSelfActive();
            EXPECT_EQ(isMine, number == place) << "row " << number << " for place " << place;
            times.push_back(Part(row, isMine ? "MyTime" : "Time")->Get<engine::Label>()->Text());
        }
        // Comparing as text works because the times are padded with zeros to the same width:
        // "00:59.90" comes before "01:02.10". Equal times are allowed.
        EXPECT_TRUE(std::ranges::is_sorted(times)) << testing::PrintToString(times);
        PopupControl::Clear();
        engine::world.Destroy(panel->Owner());
        Frames(2);
    }
}

/// A star takes exactly the score that the stage asks for.
TEST_F(WaysOn, AStageShowsTheStarsThatItsScoreEarns) {
    for (int stars = 0; stars <= 3; ++stars) {
        const engine::JsonValue reply = SampleRun::Adventure();
        const int score = Game::result->score();
        // Each comparison adds 1 to the goals that should be missed. For two stars the goals are
        // score, score and score + 1, so the first two are met exactly and the third is missed by
        // a single point.
        G::LOBBY_ADV->stage->starMission = {score + (stars < 1), score + (stars < 2), score + (stars < 3)};
        auto* panel = PopupControl::OpenPopup<PanelGameClearAdv>(TYPE_POPUP::gameClearStage);
        panel->Init(reply);
        SeeToTheEnd(*panel);
        int shown = 0;
        // IsSelfActive gives a bool, so each lit star adds 1.
        for (const char* star : {"On1", "On2", "On3"}) shown += Part(*Part(panel->Owner(), "Stars"), star)->IsSelfActive();
        EXPECT_EQ(shown, stars);
        PopupControl::Clear();
        engine::world.Destroy(panel->Owner());
        Frames(2);
    }
}

}  // namespace pimlo

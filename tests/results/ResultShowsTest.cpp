/*
 * Plays the panels that follow a run, from their opening to the end of their last act, and checks
 * that the outcome does not depend on how the player gets there. Each entry of a table gives the
 * commands for the local server and a function that sets the records and opens the panel. The
 * server's reply goes into that function, then frames run until the panel says that its acts are
 * over. What is visible by then is written out as text, so that two plays can be compared as
 * strings. The plays of a test follow each other in the same world, so each has to clear away its
 * panel.
 */
#include <algorithm>
#include <cmath>
#include <set>
#include <utility>
#include "../ui/ServedDesk.h"
#include "core/events/EventDispatcher.h"
#include "core/services/AdService.h"
#include "core/services/Upstairs.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/text/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/UiTween.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DReward.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DRaceLobby.h"
#include "results/SampleRun.h"
#include "results/acts/ResultActBase.h"
#include "results/adventure/PanelGameClearAdv.h"
#include "results/adventure/PanelGameFailStage.h"
#include "results/crazy/PanelGameClearCrazy.h"
#include "results/crazy/PanelGameFailCrazy.h"
#include "results/popups/PanelAdvChapterClearReward.h"
#include "results/races/PanelGameResultRace.h"
#include "results/rewards/ResultRewardBase.h"

namespace pimlo {

using engine::JsonValue;
using engine::SceneObject;
using engine::world;

/// A result panel, opened with the local server's reply to such a run.
struct Show {
    const char* name;
    const char *begins, *ends;             // commands that start and end the run
    // A plain function pointer, so the lambdas in the table cannot capture anything. It runs again
    // for each play and has to set up the records each time.
    void (*open)(const JsonValue& reply);  // sets the records as they are after the run and opens the panel
    bool takesPicture = false;             // for sharing, when the first phase is complete
};
// GoogleTest finds this function by its name and argument, and so names the run in its messages
// instead of printing the bytes of the struct.
void PrintTo(const Show& show, std::ostream* out) { *out << show.name; }

template <class P>
static P& Panel(TYPE_POPUP kind) {
    return *PopupControl::OpenPopup<P>(kind);
}

/// The last stage of a chapter adds a chest.
static void OpenChapterEnd(const JsonValue& reply) {
    SampleRun::Adventure();
    // Comes after the sample run, whose records it changes, and before Init, which builds the
    // panel from them.
    G::LOBBY_ADV->InitStage(10);
    // The reply is const and is used again for further plays, so the chest goes into a copy.
    JsonValue withChest = reply;
    withChest.Set("rewardLobby", JsonValue::List{JsonValue::Object{{"rt", int(TYPE_REWARD::carGatchaTicket)}, {"rp", 0}, {"ra", 1}}});
    Panel<PanelGameClearAdv>(TYPE_POPUP::gameClearStage).Init(withChest);
}

using enum TYPE_POPUP;
// The comma in the lambdas makes sure that the records are set before the panel opens. The place
// given to SampleRun::Race has to agree with the rank in the command: LeagueFail sends rank=5 and
// sets place 5.
static const Show shows[]{
    {"ChapterClear", "GAME_STAGE_INIT&stage=10&boost=000", "GAME_STAGE_CLEAR&star=3&mission=1&score=3060&time=41.3&coin=63", OpenChapterEnd,
     true},
    {"AdventureClear", "GAME_STAGE_INIT&stage=12&boost=000", "GAME_STAGE_CLEAR&star=3&mission=1&score=3060&time=41.3&coin=63",
     [](const JsonValue& reply) { SampleRun::Adventure(), Panel<PanelGameClearAdv>(gameClearStage).Init(reply); }, true},
    {"AdventureFail", "GAME_STAGE_INIT&stage=12&boost=000", "GAME_STAGE_FAIL&coin=23",
     [](const JsonValue& reply) { SampleRun::AdventureFail(), Panel<PanelGameFailStage>(gameFailStage).Init(false, 23, &reply); }},
    {"CrazyClear", "GAME_CRAZY_INIT&crazy=1&boost=000", "GAME_CRAZY_CLEAR&coin=34",
     [](const JsonValue& reply) { SampleRun::Crazy(), Panel<PanelGameClearCrazy>(gameClearCrazy).Init(reply); }},
    {"CrazyFail", "GAME_CRAZY_INIT&crazy=1&boost=000", "GAME_CRAZY_FAIL&coin=12",
     [](const JsonValue& reply) { SampleRun::CrazyFail(), Panel<PanelGameFailCrazy>(gameFailCrazy).Init(reply); }},
    {"LeagueClear", "GAME_RACE5_INIT&league=1&boost=000", "GAME_RACE5_RESULT&rank=2&time=55.25&coin=20",
     [](const JsonValue& reply) { SampleRun::Race(TYPE_PVP::vs5, 2), Panel<PanelGameResultRace5>(gameClearRace5).Init(reply, true); },
     true},
    {"LeagueFail", "GAME_RACE5_INIT&league=1&boost=000", "GAME_RACE5_RESULT&rank=5&time=75.25&coin=20",
     [](const JsonValue& reply) { SampleRun::Race(TYPE_PVP::vs5, 5), Panel<PanelGameResultRace5>(gameFailRace5).Init(reply, false); }},
    {"DuelClear", "GAME_RACE2_INIT&raceType=2&rtid=503&boost=000", "GAME_RACE2_RESULT&rank=1&time=54.5&coin=20",
     [](const JsonValue& reply) { SampleRun::Race(TYPE_PVP::revenge, 1), Panel<PanelGameResultRace2>(gameClearRace2).Init(reply, true); },
     true},
    {"DuelFail", "GAME_RACE2_INIT&raceType=2&rtid=503&boost=000", "GAME_RACE2_RESULT&rank=2&time=64.5&coin=20",
     [](const JsonValue& reply) { SampleRun::Race(TYPE_PVP::revenge, 2), Panel<PanelGameResultRace2>(gameFailRace2).Init(reply, true); }},
};

// Looks at the panel at the very moment when the picture is requested. A tween that is still
// enabled then would be caught in mid-movement, so the name of its parent is noted for the failure
// message.
struct PictureListener : engine::Object {
    void OnTake(EUIEvent&) {
        isTaken = true;
        for (const auto* tween : world.FindComponent<PanelResultBase>()->Owner().GetAllBelow<engine::UiTween>())
            if (tween->IsEnabled()) moving += tween->Owner().Parent()->name + " ";
    }
    bool isTaken = false;
    std::string moving;  // what had not reached its place yet
};

/// Plays result panels and describes what they show in the end.
struct ResultShows : ServedDesk, testing::WithParamInterface<Show> {
    static JsonValue Ask(std::string command, const std::string& more = "") {
        // Splits at the first "&": "GAME_CRAZY_FAIL&coin=12" becomes the command "GAME_CRAZY_FAIL"
        // and the parameters "&coin=12", to which `more` is added. A command without any "&" would
        // make substr throw.
        const std::size_t cut = command.find('&');
        return Server().Ask(command.substr(0, cut), command.substr(cut) + more);
    }
    static JsonValue Served() {
        const JsonValue run = Ask(GetParam().begins);
        // The end of a run has to name the transaction that its beginning returned, so the two
        // commands cannot be asked on their own.
        const JsonValue reply = Ask(GetParam().ends, "&tx=" + run["tx"].Text());
        EXPECT_FALSE(run.Has("error") || reply.Has("error")) << reply.Write();
        RequestUtil::HandleReply("", reply, nullptr, nullptr);
        return reply;
    }

    /// Lists all visible objects with their positions and texts. Models and particles are left out, as they are always moving.
    static void Describe(SceneObject& object, std::string& text) {
        const engine::Vec3 at = object.LocalPosition(), scale = object.LocalScale();
        // Returns before the children are visited, so whatever lies below a hidden, shrunken or
        // particle object is left out too.
        if (!object.IsSelfActive() || scale.x < 0.01f || object.Get<engine::ParticleSystem>()) return;
        text += engine::Format("{0} {1:0},{2:0}", object.name, at.x, at.y);
        if (auto* label = object.Get<engine::Label>()) text += " \"" + label->Text() + "\"";
        text += "\n";
        for (SceneObject& child : object.Children())
            if (child.name != "Model") Describe(child, text);
    }

    /// Closes whatever opens above a result, like a player would. True if it was a chest.
    static bool CloseWhatIsAbove(SceneObject& panel) {
        // A notice is answered with yes, but does not count for the result: the caller may still
        // act on the panel in the same frame. A chest takes up the frame.
        if (SceneObject* notice = Part(panel, "Notice"); notice && notice->IsActive())
            Part(*notice, "Yes")->Get<engine::Button>()->OnClick();
        auto* chest = world.FindComponent<PanelAdvChapterClearReward>();
        if (chest) chest->Close();
        return chest;
    }

    /// Plays a result to its end and describes what it then shows. `act` is called in every frame that accepts input, with the frame's
    /// number.
    template <class F>
    std::string Play(const JsonValue& reply, F act) {
        // The same seed for each play, or random choices would make two descriptions differ.
        engine::Random::Seed(7);
        PictureListener picture;
        // Listens before the panel opens, so that no request for a picture can be missed.
        G::ED->AddEventListener(PimloEventType::TAKE_SHARE_IMAGE, &picture, &PictureListener::OnTake);
        GetParam().open(reply);
        auto* panel = world.FindComponent<PanelResultBase>();
        auto* show = panel->Owner().Get<ResultActBase>();
        int frame = 0;
        // Gives up after 3600 frames, so a panel that hangs fails the test instead of blocking it.
        for (int i = 0; i < 60 * 60 && !panel->IsActEnd(); i++) {
            Frames(1);
            // Frames in which the panel would not take input are not counted. This keeps the frame
            // numbers comparable between plays. The end is tested again because the frame just run
            // may have brought it.
            if (!panel->IsTweenCompleted() || PopupControl::IsBlockOpened() || panel->IsActEnd()) continue;
            if (!CloseWhatIsAbove(panel->Owner())) act(*panel, *show, frame++);
        }
        EXPECT_TRUE(panel->IsActEnd()) << "it hangs";
        EXPECT_EQ(picture.isTaken, GetParam().takesPicture);
        EXPECT_EQ(picture.moving, "") << "on the picture";
        Frames(150);  // lets the last animations end
        EXPECT_FALSE(PopupControl::IsBlockOpened());
        for (auto* sound : panel->Owner().GetAllBelow<engine::AudioSource>())
            EXPECT_FALSE(sound->IsPlaying() && sound->Owner().Parent()->name != "Music") << sound->Owner().name;
        std::string text;
        Describe(panel->Owner(), text);
        // The next play looks up its panel by type, so the old one has to be gone by then.
        world.Destroy(panel->Owner());
        PopupControl::Clear();
        Frames(2);
        return text;
    }
    static void GoOn(ResultActBase& show) {
        // Skips only between acts, so that each animation is seen in full.
        if (!show.IsActing()) show.OnClick_Skip();
    }
};

TEST_P(ResultShows, EndTheSameHoweverTheyAreWatched) {
    // An empty object stands for a reply in which every entry is missing. The panel has to reach
    // its end with that as well.
    const JsonValue served = Served(), smallest = JsonValue::Object{};
    for (const JsonValue& reply : {served, smallest}) {
        SCOPED_TRACE(reply.Size() ? "the server's reply" : "the smallest reply");
        std::set<int> moments;  // the first and the last frame of each act
        int act = -1;
        const std::string watched = Play(reply, [&](PanelResultBase& panel, ResultActBase& show, int frame) {
            if (frame == 0) { EXPECT_FALSE(Part(panel.Owner(), "Home")->IsActive()) << "a high window shows where it waits"; }
            // When the act changes in frame 40, frames 39 and 40 are noted: the last of the old
            // act and the first of the new one. A change in frame 0 gives just 0, as there is no
            // frame before it.
            if (std::exchange(act, show.CurActIndex()) != show.CurActIndex()) moments.insert({std::max(frame - 1, 0), frame});
            GoOn(show);
        });
        // Makes sure that acts were really noticed, as the loop below would prove little with an
        // almost empty set.
        EXPECT_GT(moments.size(), 10u);
        EXPECT_EQ(watched, Play(reply, [](PanelResultBase& panel, auto&, int) { panel.Close(); })) << "by the back key";
        for (int moment : moments) {
            // In the chosen frame it skips even in the middle of an act, otherwise it goes on as
            // in the watched play. Until then both plays get the same input, so the frame number
            // means the same moment in both.
            const auto skip = [moment](auto&, ResultActBase& show, int frame) { frame == moment ? show.OnClick_Skip() : GoOn(show); };
            ASSERT_EQ(watched, Play(reply, skip)) << "skipped in frame " << moment;
        }
    }
}

/// A video ad that is loaded while the panel opens, and watched to its end at once.
struct LateFilm : AdServiceImpl {
    // Claims that there is no film until the panel has finished opening. It needs an open panel,
    // as it uses the one it finds without a check.
    bool IsFailedRequest() const override { return !world.FindComponent<PanelResultBase>()->IsTweenCompleted(); }
    void WatchAd(OnWatched onComplete) override { onComplete(AdResultType::Success); }
};

TEST_P(ResultShows, BringWhatTheirFilmPromises) {
    // Has to be in place before the panel opens. The service is shared by the whole program, so
    // the plain one is put back at the end.
    AdService::impl = std::make_unique<LateFilm>();
    const JsonValue reply = Served();
    GetParam().open(reply);
    auto* panel = world.FindComponent<PanelResultBase>();
    for (int i = 0; i < 60 * 60 && !panel->IsActEnd(); i++) {
        Frames(1);
        if (panel->IsTweenCompleted() && !panel->IsActEnd() && !CloseWhatIsAbove(panel->Owner())) panel->Close();
    }
    // Panels without this button have only been played to their end here.
    if (SceneObject* watch = Part(panel->Owner(), "Watch")) {
        const int before = G::MONEY->coin, promised = reply["lucky"][0]["ra"].Int();
        EXPECT_GT(promised, 0);
        ASSERT_TRUE(watch->IsActive());
        auto* boxes = panel->Owner().GetBelow<ResultRewardAdv>();  // after a cleared stage, the film adds to what its first box shows
        auto* sum = boxes ? Part(boxes->Owner(), "Amount")->Get<engine::Label>() : nullptr;
        // stoi stops at the first character that is not a digit, so this works for amounts without
        // a thousands separator.
        const int earned = sum ? std::stoi(sum->Text()) : 0;
        watch->Get<engine::Button>()->OnClick();
        Frames(120);
        EXPECT_EQ(G::MONEY->coin, before + promised);
        if (sum) { EXPECT_EQ(std::stoi(sum->Text()), earned + promised); }
        // The button has to disappear, so that the reward cannot be fetched a second time.
        EXPECT_FALSE(watch->IsActive());
    }
    AdService::impl = std::make_unique<AdServiceImpl>();
}
// Each of the nine runs goes through both tests above.
INSTANTIATE_TEST_SUITE_P(All, ResultShows, testing::ValuesIn(shows));

}  // namespace pimlo

/*
 * Checks what the player sees on the panels around a run: the HUD with rocket, hearts and score,
 * the loading and pause panels, and the marks of missions. A test instantiates a panel from its
 * template, feeds it through widget calls, events or shared records, runs frames and then reads
 * bars, labels and visible parts by name. Lobby, user and settings are static and outlive a test,
 * so tests that fill them put them back at the end. Many expected values depend on the number of
 * frames run, because bars and numbers move gradually.
 */
#include "../Allocations.h"
#include "../ui/GameDesk.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/Camera.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/template/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Widget.h"
#include "engine/ui/paint/PaintList.h"
#include "hazards/abilities/AbilityBase.h"
#include "hazards/abilities/RechargeStrategies.h"
#include "ingame_ui/hud/BtnSkill.h"
#include "ingame_ui/hud/WidAbility.h"
#include "ingame_ui/hud/WidCounts.h"
#include "ingame_ui/hud/WidEnergyGauge.h"
#include "ingame_ui/loading/PanelGameLoadingCrazy.h"
#include "ingame_ui/loading/PanelGameLoadingRace.h"
#include "ingame_ui/pause/PanelGamePauseBase.h"
#include "modes/GameModeBase.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DCrazyLobby.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/progress/MissionViewAdv.h"
#include "ui/progress/ProgressState_Crazy.h"
#include "ui/progress/ResultStarGauge.h"
#include "world/effects/GameFX.h"

namespace pimlo {

using engine::ProgressBar;
using engine::SceneObject;

struct HudTest : GameDesk {
    // The new panel hangs below `panel`, where Value, IsSeen and Text search by name, so a test
    // can ignore the result and use those helpers.
    SceneObject& Make(const char* path = "Scene/Panels/Game/PanelGameUiStage") {
        return engine::UiRoot::AddChild(*panel, *engine::Resources::Load<engine::Template>(path));
    }
    float Value(const char* bar) { return Part(*panel, bar)->Get<ProgressBar>()->Value(); }
    bool IsSeen(const char* part) { return Part(*panel, part)->IsActive(); }
    std::string Text(const char* label) { return Part(*panel, label)->Get<engine::Label>()->Text(); }
};

/// Beside the names of cubes there is their side.
TEST_F(HudTest, LongNamesOfCubesAreWrittenOut) {
    auto& name = *Part(Make("Scene/Panels/Game/PanelGameUiCrazy"), "Stage")->Get<engine::Label>();
    for (const char* cube : {"Toy Cube", "Clockwork Cube", "Cube of Cubes"}) {
        name.SetText(engine::Format("{0} 1/4", cube));
        EXPECT_FALSE(name.IsCut()) << cube;
    }
}

// ---- the rocket

TEST_F(HudTest, TheRocketsSparksGrowWithItsCharge) {
    Make();
    SceneObject& sparks = *Part(*panel, "Sparks");
    const auto Count = [&](float charge) {
        sparks.Get<WidAbilityFeverParticle>()->UpdateEmission(charge);
        // Two seconds' worth of frames let the sparks of the previous charge die out and the new
        // rate settle before the visible copies are counted.
        Frames(120);
        return sparks.Get<engine::ParticleSystem>()->Renderer().copies.size();
    };
    EXPECT_EQ(Count(0), 0u);
    const std::size_t half = Count(0.5f);
    EXPECT_GT(half, 0u);
    // Growth in proportion would only double the number from half to full charge. Five times as
    // many means that the sparks swell clearly towards the end.
    EXPECT_GT(Count(1), 5 * half);
}

TEST_F(HudTest, TheRocketShinesWhileOneOfSeveralIsLeft) {
    struct Two : ArsCount {
        Two() : ArsCount(2) { type = TYPE_ABILITY_RECHARGE::count; }
    };
    struct Rockets : AbilityBase {
        Rockets() { ars = std::make_unique<Two>(); }
        void Act() override {}
    } rockets;
    Make();
    auto& button = *Part(*panel, "Skill")->Get<BtnSkill>();
    button.Init(panel->Add<GameModeBase>(), &rockets);
    // The status is read before each use, so the three rounds see two rockets, one and none. The
    // button may go dark only at none, not after the first shot.
    for (const bool isReady : {true, true, false}) {
        button.UpdateStatus();
        EXPECT_EQ(Part(button.Owner(), "Full")->IsSelfActive(), isReady);
        rockets.ars->Use();
    }
}

// ---- hearts

/// The gauge of hearts, full at first.
struct Hearts : HudTest {
    // An energy of 18 makes nine hearts of two points each, so one heart is 1/9 of a bar. That is
    // the unit used by the tests below.
    Hearts() {
        Make();
        Frames(1);
        gauge = Part(*panel, "Hearts")->Get<WidEnergyGauge>();
        Game::carEnergy = 18;
        gauge->Init(1, 1);
    }
    // The energy is static and would otherwise reach the tests that follow.
    ~Hearts() override { Game::carEnergy = 0; }
    /// Sets the energy, runs some frames and returns the gauge's three bars in hearts: energy, loss that drains, gain that grows.
    std::string After(int frames, float hearts) {
        // Sets the current level directly. The draining or growing is started by SetDamage or
        // SetCharge, which the tests call beforehand with the new level, not with the difference.
        gauge->SetEnergy(hearts / 9);
        Frames(frames);
        return engine::Format("{0:0.0} {1:0.0} {2:0.0}", Value("Curr") * 9, Value("Decr") * 9, Value("Incr") * 9);
    }
    engine::Ref<WidEnergyGauge> gauge;
};

TEST_F(Hearts, TheGroundFitsThemHoweverOftenTheyAreSet) {
    // A reference, so it follows the widget, while `once` below keeps a copy of the first result.
    // An Init that scaled the current width instead of the original one would shrink it to a third
    // again.
    const auto& width = Part(*panel, "Hearts")->Get<engine::Widget>()->size.x;
    gauge->Init(1 / 3.f, 1 / 3.f);
    const float once = width;
    gauge->Init(1 / 3.f, 1 / 3.f);
    EXPECT_FLOAT_EQ(width, once);
}

TEST_F(Hearts, ALossDrainsAndTheNextOneDrainsFurther) {
    gauge->SetDamage(8 / 9.f);
    // The energy drops at once and the loss bar still stands at the old 9 hearts. After 26 more
    // frames it is halfway to 8, at 8.5.
    EXPECT_EQ(After(1, 8), "8.0 9.0 0.0");
    EXPECT_EQ(After(26, 8), "8.0 8.5 0.0");
    gauge->SetDamage(7 / 9.f);
    // The second loss must go on from 8.5, where the bar is, without jumping back up to 8. When it
    // arrives, the bar is emptied to 0 and does not stay hidden behind the energy at 7.
    EXPECT_EQ(After(1, 7), "7.0 8.5 0.0");
    EXPECT_EQ(After(60, 7), "7.0 0.0 0.0");
}

TEST_F(Hearts, AGainGrowsEvenWhileALossDrains) {
    After(1, 5);
    gauge->SetCharge(6 / 9.f);
    // Here the roles are reversed: the gain bar shows the goal of 6 at once and the energy
    // follows, 5.5 being half the way. Once the energy arrives, the gain bar is emptied.
    EXPECT_EQ(After(27, 6), "5.5 0.0 6.0");
    EXPECT_EQ(After(40, 6), "6.0 0.0 0.0");
    gauge->SetDamage(5 / 9.f);
    After(27, 5);
    gauge->SetCharge(7 / 9.f);  // a gain while a loss still drains
    // The first four characters are the energy and a space. They are skipped because the energy is
    // on its way at that moment; what matters is that the gain has ended the loss bar.
    EXPECT_EQ(After(1, 7).substr(4), "0.0 7.0");
    EXPECT_EQ(After(60, 7), "7.0 0.0 0.0");
}

/// The game is paused after a death and during the revive offer, so the gauge is not updated then.
TEST_F(Hearts, TheLastLossDrainsWhileTheGameStands) {
    After(1, 1);
    gauge->SetDamage(0);
    // Only frames run here, without a further SetEnergy, so the gauge has to finish the drain by
    // itself.
    Frames(60);
    EXPECT_EQ(Value("Curr"), 0);
    EXPECT_EQ(Value("Decr"), 0);
}

TEST_F(Hearts, TheLastOneBeats) {
    // Two points are exactly the last heart. Neither three points nor a single one may show the
    // beating part.
    for (auto [energy, beats] : {std::pair{3, false}, {2, true}, {1, false}}) {
        Game::carEnergy = energy;
        gauge->SetEnergy(float(energy) / 18);
        EXPECT_EQ(IsSeen("Low"), beats) << energy;
    }
    gauge->ToggleEnergyEmptyAlert(true);
    EXPECT_TRUE(IsSeen("Empty"));
}

// ---- score

TEST_F(HudTest, TheScoreRunsAfterItsTotalAndEarnsStars) {
    Make();
    Part(*panel, "Stars")->Get<ResultStarGauge>()->Init({500, 900, 1000});
    Frames(2);
    G::DispatchEvent(EventCreator::ScoreEvent({0, 0, 0}, 950, 950));
    // The bar is measured by the highest threshold: 950 of 1000. The score has passed 500 and 900,
    // so two stars are lit and the third still shows its unlit look.
    EXPECT_FLOAT_EQ(Value("Stars"), 0.95f);
    EXPECT_TRUE(IsSeen("On1") && IsSeen("On2") && !IsSeen("On3") && IsSeen("Off3") && !IsSeen("Off1"));
    Frames(6);
    // The number runs to the new total over several frames and is halfway at the sixth, 475 of
    // 950. The bar and the stars above did not wait for it.
    EXPECT_EQ(Text("Score"), "475");
    Frames(8);
    EXPECT_EQ(Text("Score"), "950");
    G::DispatchEvent(EventCreator::ScoreEvent({0, 0, 0}, 1234, 284));
    Frames(14);
    EXPECT_EQ(Text("Score"), "1,234");
    // A float holds all whole numbers only up to 16,777,216 and would turn this total into
    // 20,000,000. The last digit shows whether the running number stays exact.
    G::DispatchEvent(EventCreator::ScoreEvent({0, 0, 0}, 20'000'001, 1));
    Frames(14);
    EXPECT_EQ(Text("Score"), "20,000,001");
}

/// A turn scores for itself and for its combo.
TEST_F(HudTest, PointsThatComeTogetherCanBothBeRead) {
    // Two cameras are needed: the one tagged MainCamera sees the car in the world, and the
    // orthographic one belongs to the flat interface where the points are shown.
    SceneObject& eye = engine::world.Create("Eye");
    eye.tag = "MainCamera";
    eye.Add<engine::Camera>();
    engine::world.Create("Flat", root).Add<engine::Camera>().orthographic = true;
    auto* effects = engine::Resources::Load<engine::Template>("Game/_GamePlayFX")->Instantiate().Get<GameFX>();
    effects->Init();
    SceneObject& points = *Part(Make(), "Points");
    // Nine units straight ahead of the camera, so the car is certainly in front of it and not
    // behind.
    const engine::Vec3 car = eye.Position() + eye.Forward() * 9.f;
    effects->PlayNormalScores(51, points, car);
    effects->PlayComboScores(20, points, car);
    Frames(6);
    std::vector<float> heights;
    // Both the label and its parent may be shifted, so only the sum of the two heights tells where
    // the text stands.
    for (const engine::Label* label : points.GetAllBelow<engine::Label>())
        heights.push_back(label->Owner().LocalPosition().y + label->Owner().Parent()->LocalPosition().y);
    ASSERT_EQ(heights.size(), 2u);
    EXPECT_GT(heights[1] - heights[0], 48) << "half the height of each";
}

/// The HUD is refreshed ten times a second during a run.
TEST_F(HudTest, ARefreshAsksForNoMemory) {
    Make();
    engine::PaintList list;
    auto* time = Part(*panel, "Time")->Get<WidLapTime>();
    Part(*panel, "Hearts")->Get<WidEnergyGauge>()->Init(1 / 3.f, 1 / 3.f);
    // One round stands for a tenth of a second: a refresh followed by six painted frames. The
    // energy cycles through 3, 4 and 5 of 18, so gains and losses both occur, and every tenth
    // round adds points and a coin.
    auto play = [&](int from, int to) {
        for (int i = from; i < to; ++i) {
            time->UpdateTime(float(i) * 0.1f);
            Part(*panel, "Hearts")->Get<WidEnergyGauge>()->SetEnergy(float(i % 3 + 3) / 18);
            if (i % 10 == 0) G::DispatchEvent(EventCreator::ScoreEvent({0, 0, 0}, i, 10));
            if (i % 10 == 0) G::DispatchEvent(EventCreator::CoinEvent({0, 0, 0}, i / 10, 1));
            for (int frame = 0; frame < 6; ++frame) {
                Frames(1);
                // Painting is part of the measurement, since a changed text could also ask for
                // memory there and not just in the widget.
                list.Update(*root->Get<engine::UiRoot>(), {});
            }
        }
    };
    // The first minute lets buffers grow to their final size. Only the half minute after it has to
    // do without any allocation.
    play(0, 600);
    const std::size_t before = Allocations();
    play(600, 900);
    EXPECT_EQ(Allocations(), before);
}

// ---- loading panels

TEST_F(HudTest, AChapterShowsItsOwnSteps) {
    Make("Scene/Panels/Game/PanelGameLoadingCrazy");
    G::LOBBY_CRA = std::make_shared<DCrazyLobby>();
    G::LOBBY_CRA->stageLimit = 6;
    // The letters stand for cleared, playable and locked, and a dot for a step that is not shown.
    // With a limit of 6 the last four of ten steps are dots; after three cleared stages the fourth
    // is playable, and after six none is.
    for (auto [next, wanted] : {std::pair{0, "PLLLLL...."}, {3, "CCCPLL...."}, {6, "CCCCCC...."}}) {
        Part(*panel, "Steps")->Get<ProgressState_Crazy>()->Init(next);
        std::string looks;
        for (int i = 1; i <= 10; i++) {
            SceneObject& step = *Part(*panel, engine::Format("Step{0}", i));
            char look = '.';
            // Takes the first letter of the child's name. A later name replaces an earlier one, so
            // a step showing both Lock and Play would be read as P.
            for (const char* name : {"Lock", "Clear", "Play"}) look = step.Child(name)->IsActive() ? *name : look;
            looks += look;
        }
        EXPECT_EQ(looks, wanted);
    }
    G::LOBBY_CRA.reset();
}

TEST_F(HudTest, AChallengeTellsThatTheOtherOneHasNotDriven) {
    G::ME = std::make_shared<DUserMe>("1");
    G::LOBBY_RAC = std::make_shared<DRaceLobby>();
    G::LOBBY_RAC->stage = std::make_shared<DRaceStage>();
    G::LOBBY_RAC->stage->ghostUsers = {std::make_shared<DUserGhost>("2")};
    // Both drivers need a car, so that a hidden Car1 is due to the kind of race and not to a
    // missing model.
    G::ME->carMid = G::LOBBY_RAC->stage->ghostUsers[0]->carMid = 1;
    for (auto kind : {TYPE_PVP::challenge, TYPE_PVP::revenge}) {
        G::LOBBY_RAC->stage->type = kind;
        engine::Ref race = PopupControl::OpenPopup<PanelGameLoadingRace>(TYPE_POPUP::gameLoadingRace5);
        Frames(60);
        auto isSeen = [&](const char* part) { return Part(race->Owner(), part)->IsActive(); };
        EXPECT_EQ(isSeen("Challenge"), kind == TYPE_PVP::challenge);
        EXPECT_EQ(isSeen("Car1"), kind != TYPE_PVP::challenge);
        // There is one opponent on a panel made for five, so the place of a third driver must stay
        // empty.
        EXPECT_TRUE(isSeen("Car0") && isSeen("User1") && !isSeen("User2"));
        race->OnClick_Screen();
        Frames(60);
        // The Ref turns empty when the closed popup has been destroyed, so the next kind starts
        // with a fresh panel.
        EXPECT_FALSE(race);
    }
    G::ME.reset();
    G::LOBBY_RAC.reset();
}

/// The cars drive in one after another. Until then none of them may stand on the screen, in somebody else's place.
TEST_F(HudTest, RacersWaitOutsideTheScreen) {
    G::ME = std::make_shared<DUserMe>("me");
    G::ME->carMid = 1;
    G::LOBBY_RAC = std::make_shared<DRaceLobby>();
    for (auto [kind, cars] :
         {std::pair{TYPE_POPUP::gameLoadingRace2, 2}, {TYPE_POPUP::gameLoadingRace5, 5}, {TYPE_POPUP::gameLoadingRaceReplay, 6}}) {
        G::LOBBY_RAC->stage = std::make_shared<DRaceStage>();
        for (int i = 0; i < cars; i++) {
            G::LOBBY_RAC->stage->ghostUsers.push_back(std::make_shared<DUserGhost>(std::to_string(i)));
            G::LOBBY_RAC->stage->ghostUsers.back()->carMid = 1;
        }
        engine::Ref race = PopupControl::OpenPopup<PanelGameLoadingRace>(kind);
        const auto car = [&](int i) -> SceneObject& { return *Part(race->Owner(), engine::Format("Car{0}", i)); };
        // Stops at the first frame in which a car is shown, before it has moved in noticeably. The
        // limit of 120 frames keeps a panel that shows no car from hanging the test; the checks
        // below then fail.
        for (int frame = 0; frame < 120 && !car(0).IsActive(); frame++) Frames(1);
        for (int i = 0; i < cars; i++) {
            constexpr float leftEdge = -640, halfCar = 75;
            EXPECT_TRUE(car(i).IsActive());
            // A position is the middle of a car, so it must lie left of -640 - 75 = -715 for the
            // whole car to be outside. ToLocal brings it into the units of the interface, whatever
            // the car's parents are.
            EXPECT_LT(root->ToLocal(car(i).Position()).x, leftEdge - halfCar) << i << " of " << cars;
        }
        race->OnClick_Screen();
        Frames(60);
    }
    G::ME.reset();
    G::LOBBY_RAC.reset();
}

// ---- pause

TEST_F(HudTest, TheChosenQualityCountsWhenThePauseEnds) {
    // Both ways out of the pause, going on and leaving, have to store the choice.
    for (auto end : {&PanelGamePauseBase::OnClick_Close, &PanelGamePauseBase::OnClick_Exit_Yes}) {
        UserStorage::Setting::gameQuality = UserStorage::QUALITY_HIGH;
        auto* pause = dynamic_cast<PanelGamePauseBase*>(
            PopupControl::CreatePopup(TYPE_POPUP::gamePauseStage, "Scene/Panels/Game/PanelGamePauseStage", false));
        ASSERT_TRUE(pause);
        pause->destroy = false;  // as in a game
        Frames(30);
        Part(*Part(pause->Owner(), "Quality"), "Bar")->Get<engine::Slider>()->SetValue(0.3f);
        // Moving the slider alone must not change the setting. On leaving, 0.3 becomes the low
        // quality and is not stored as it is.
        EXPECT_EQ(UserStorage::Setting::gameQuality, UserStorage::QUALITY_HIGH);
        (pause->*end)();
        Frames(30);
        EXPECT_FLOAT_EQ(UserStorage::Setting::gameQuality, UserStorage::QUALITY_LOW);
    }
    UserStorage::Setting::gameQuality = UserStorage::QUALITY_HIGH;
}

/// With two buttons pressed at once, the one that is released first decides.
TEST_F(HudTest, NobodyGoesOnAndLeaves) {
    BasePanel* pause = PopupControl::CreatePopup(TYPE_POPUP::gamePauseStage, "Scene/Panels/Game/PanelGamePauseStage", false);
    Frames(30);
    // The interface is 720 pixels high for 2 units, hence 360 pixels per unit. Each finger has its
    // own number, so the two presses remain separate touches.
    auto touch = [&](engine::Touch::Phase phase, const char* block, int finger) {
        const engine::Vec3 at = Part(*Part(pause->Owner(), "Blocks"), block)->Position() * 360.f;  // the screen is 2 units high
        Finger(phase, at.x, at.y, finger);
    };
    touch(engine::Touch::Pressed, "Close", 1);
    touch(engine::Touch::Pressed, "Exit", 2);
    touch(engine::Touch::Released, "Close", 1);
    // The popup is still open while it closes, so the second release does meet the Exit button. It
    // must have no effect there.
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    touch(engine::Touch::Released, "Exit", 2);
    EXPECT_FALSE(engine::world.FindComponent<PanelGameExitConfirm>());
}

// ---- missions

TEST_F(HudTest, AMissionThatWasJustPassedGetsItsMarkAndPays) {
    // Adds up the cubes that arrive with the event at the end of the icon's flight, so a payment
    // made twice would show as 10 instead of 5.
    struct Purse : engine::Object {
        void Hear(EUIEvent& e) { cubes += e.num; }
        int cubes = 0;
    } purse;
    G::ED->AddEventListener(PimloEventType::MOVE_END_NEW_CLEARED_MISSION_ICON, &purse, &Purse::Hear);
    auto stage = std::make_shared<DAdventureStage>();
    stage->descMission = "Collect 60 coins";
    stage->mission = std::make_shared<DAdventureMission>();
    stage->mission->reward = std::make_shared<DReward>();
    stage->mission->reward->type = TYPE_REWARD::cube;
    stage->mission->reward->amount = 5;
    G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->stage = stage;
    G::ME = std::make_shared<DUserMe>();

    struct Case {
        bool was, is;
        bool mark, prize;  // at first
        int cubes;
    };
    // The cases are a mission not passed, one passed earlier and one passed just now. Only the
    // last starts with the prize instead of the mark and pays 5 cubes; the one passed earlier has
    // its mark at once and pays nothing.
    for (const Case& c : {Case{false, false, false, false, 0}, {true, true, true, false, 0}, {false, true, false, true, 5}}) {
        SceneObject& view = Make("Samples/MissionSample");
        stage->mission->isClear = c.is;
        // The list holds the state before the run. Comparing it with isClear is what tells a new
        // success from an old one.
        G::ME->missionClearBeforeAdv = {c.was};
        purse.cubes = 0;
        bool hasEnded = false;
        Part(view, "Missions")->Get<MissionViewAdv>()->InitWithAct([&] { hasEnded = true; });
        EXPECT_EQ(Part(view, "Mark")->IsActive(), c.mark);
        EXPECT_EQ(Part(view, "Icon")->IsActive(), c.prize);
        Frames(120);
        EXPECT_TRUE(hasEnded);
        EXPECT_EQ(purse.cubes, c.cubes);
        // By the end the mark depends only on whether the mission is passed now, so the third case
        // has gained it during the animation.
        EXPECT_EQ(Part(view, "Mark")->IsActive(), c.is);
        engine::world.DestroyNow(view);
    }
    G::LOBBY_ADV.reset();
    G::ME.reset();
}

TEST_F(HudTest, WhatHasAPlaceOfItsOwnIsHiddenUntilItIsNeeded) {
    engine::SceneObject& hud = PopupControl::CreatePopup(TYPE_POPUP::none, "Samples/HudSample", true)->Owner();
    Frames(10);
    // The argument `true` includes inactive objects. Without it the hidden widgets would not be
    // found, and the loop would pass without checking anything.
    for (auto* waiting : hud.GetAllBelow<WidAbilityRechargeTime>(true)) {
        EXPECT_FALSE(waiting->Owner().IsActive());
        waiting->Init();
        EXPECT_TRUE(waiting->Owner().IsActive());
    }
    auto& several = *hud.GetBelow<WidAbilityRechargeCount>(true);
    several.Init(1);
    several.UpdateStatus(2, 0.5f);
    EXPECT_EQ(several.Owner().GetBelow<engine::Label>()->Text(), "2");

    auto& speed = *hud.GetBelow<WidSpeedMeter>();
    speed.UpdateSpeed(0.5f, 4.5f);
    // The meter shows the second value times thirty: 4.5 becomes 135.
    EXPECT_EQ(speed.Owner().GetBelow<engine::Label>()->Text(), "135");

    hud.GetBelow<WidMissionAdv>()->ToggleStars({true});
    // The list passed to ToggleStars has a single entry, so the first line is lit and the second,
    // which has no entry, must be dark.
    const auto lines = hud.GetAllBelow<ItemMission>();
    EXPECT_TRUE(Part(lines[0]->Owner(), "Lit")->IsActive() && !Part(lines[0]->Owner(), "Dark")->IsActive());
    EXPECT_TRUE(!Part(lines[1]->Owner(), "Lit")->IsActive() && Part(lines[1]->Owner(), "Dark")->IsActive());
}

}  // namespace pimlo

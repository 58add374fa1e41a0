/*
 * Drives the sound manager with game events and simulated frames, then checks which clips play and
 * how loud. A test enters a scene, which renews the pools and the event dispatcher and initialises
 * the manager, and then sends events and lets time pass. Results are read from the audio sources
 * in the world, so the manager is judged by what would be heard. The world, the dispatcher, the
 * volume settings and the manager itself are global and shared with the fixture, so the order of
 * setup and teardown matters.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include "Allocations.h"
#include "Places.h"
#include "core/G.h"
#include "core/constants/TYPE_POPUP.h"
#include "core/events/EventCreator.h"
#include "data/GameFiles.h"
#include "data/pools/ObjectPool.h"
#include "data/sound/GameResultBgmPlayer.h"
#include "data/sound/ObstacleSfxRepository.h"
#include "data/sound/PanelBgmPlayer.h"
#include "data/sound/PimloSfxRepository.h"
#include "data/sound/SoundManager.h"
#include "data/sound/SoundSurroundings.h"
#include "data/storage/UserStorage.h"
#include "data/tables/SQLiteManager.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Speakers.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "sound/SoundFile.h"

using namespace pimlo;
using engine::AudioSource;
using engine::world;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

/// Supplies the stage and the driver that the sound manager asks for.
struct Surroundings : SoundSurroundingsImpl {
    std::optional<Stage> CurrentStage() override { return stage; }
    // The car is ignored, so EnterGame() can announce a null car and a test still decides which
    // driver is found.
    PimloSfxRepository* SfxRepositoryOf(engine::Ref<CarActor>) override { return driver.Get(); }
    bool IsGiant(engine::Ref<CarActor>) override { return isGiant; }

    // Empty outside a game. EnterGame() fills it, and tests reset it before they go back to
    // another scene.
    std::optional<Stage> stage;
    engine::Ref<PimloSfxRepository> driver;
    bool isGiant = false;
};

/// Plays the game's real sounds without speakers, and tells which clips are playing.
struct SoundsInGame : testing::Test {
    // The members are constructed before this body runs, so files.written is ready here. Ownership
    // of the surroundings moves to SoundSurroundings::impl, and only a plain pointer is kept to
    // change them later.
    SoundsInGame() {
        engine::Files::Open(files.written, BuildFolder() + "/content");
        auto made = std::make_unique<Surroundings>();
        around = made.get();
        SoundSurroundings::impl = std::move(made);
    }
    // The world goes first, while the dispatcher and the surroundings still exist for its objects.
    // Replacing impl deletes the Surroundings, so `around` must not be used afterwards.
    ~SoundsInGame() override {
        world.Clear();
        G::ED.reset();
        SoundSurroundings::impl = std::make_unique<SoundSurroundingsImpl>();
    }

    /// Does what BaseScene does when a scene starts.
    void Enter(TYPE_SCENE scene) {
        // The order counts: the new dispatcher has to exist before Init(), and the scene event
        // comes last, when the manager is set up to answer it.
        ObjectPool::AllClear();
        G::ED = std::make_unique<EventDispatcher>();
        SoundManager::instance().Init(scene);
        G::DispatchEvent(EventCreator::ChangeSceneEvent(scene));
    }
    // Stops short of GameStartEvent, so a test that wants the track's music has to send that
    // itself. The stage is set after the scene change but before the event that reports it as
    // loaded.
    void EnterGame() {
        Enter(TYPE_SCENE::GameAdventure);
        around->stage = {"BGM_GameStage", AMBIENT_SOUND_TYPE::Forest};
        G::DispatchEvent(EventCreator::CompleteInGameStageLoad());
        G::DispatchEvent(EventCreator::CarInitEvent(nullptr));
    }
    // Time passes in steps of .05 s and is rounded up: Run(.12) makes three frames. Zero or less
    // makes none.
    static void Run(double seconds) {
        for (; seconds > 0; seconds -= .05) world.Frame(.05f);
    }
    /// Names of the clips that are playing.
    static std::vector<std::string> Heard() {
        // A clip is listed once for each source that plays it, so two coins at once give two equal
        // names.
        std::vector<std::string> clips;
        for (AudioSource* source : world.FindComponents<AudioSource>()) {
            if (!source->IsPlaying()) continue;
            // Keeps what follows the last slash: "Sound/Clip/title" becomes "title". Without a
            // slash, rfind returns npos, adding 1 wraps to 0, and the whole path is kept.
            clips.push_back(source->clip->Path().substr(source->clip->Path().rfind('/') + 1));
        }
        return clips;
    }
    // Gives null when the clip isn't playing, so a caller that uses the result directly relies on
    // the clip being heard. The added slash makes the whole file name match and not just its
    // ending.
    static AudioSource* Find(const std::string& clip) {
        for (AudioSource* source : world.FindComponents<AudioSource>())
            if (source->IsPlaying() && source->clip->Path().ends_with("/" + clip)) return source;
        return nullptr;
    }
    /// Names of the clips that start because of an event.
    template <class E>
    static std::vector<std::string> Answer(E& event) {
        // Compares the lists before and after the event as multisets. Each old entry cancels only
        // one new entry: with "coin_04" before and "coin_04" twice after, one "coin_04" is
        // reported as new.
        std::vector<std::string> before = Heard(), now;
        G::DispatchEvent(event);
        for (const std::string& clip : Heard()) {
            auto old = std::find(before.begin(), before.end(), clip);
            if (old == before.end())
                now.push_back(clip);
            else
                before.erase(old);
        }
        // Removes the effects and lets one short frame pass, so that the next call starts without
        // leftovers from this one.
        SoundManager::instance().RemoveAllSfx();
        world.Frame(.01f);
        return now;
    }

    // As a member it outlives the destructor's body, so the files are still there while the world
    // is cleared.
    GameFiles files;
    // Owned by SoundSurroundings::impl and valid from the constructor until the destructor
    // replaces it.
    Surroundings* around;
};

constexpr engine::Vec3 here{0};

}  // namespace

// ---- music

TEST_F(SoundsInGame, TheTitleSongIsFollowedByItsLoop) {
    Enter(TYPE_SCENE::Title);
    EXPECT_THAT(Heard(), ElementsAre("title"));
    EXPECT_EQ(Find("title")->Volume(), 1);
    // Stops half a second before the end, where the title must still play alone. The .6 s that
    // follow cross the end, so the loop has to take over within about .1 s.
    Run(Find("title")->clip->Length() - .5);
    EXPECT_THAT(Heard(), ElementsAre("title"));
    Run(.6);
    EXPECT_THAT(Heard(), ElementsAre("title_loop"));
    EXPECT_EQ(Find("title_loop")->Volume(), 1);
    Run(40);
    EXPECT_THAT(Heard(), ElementsAre("title_loop"));
}

TEST_F(SoundsInGame, ScenesCrossfadeAndSmallOnesKeepTheMusic) {
    Enter(TYPE_SCENE::Title);
    Enter(TYPE_SCENE::Lobby);
    // No frame has run since the scene change, so the old song is still there while the new one
    // begins.
    EXPECT_THAT(Heard(), UnorderedElementsAre("title", "lobby"));
    Run(5);
    EXPECT_THAT(Heard(), ElementsAre("lobby"));
    EXPECT_EQ(Find("lobby")->Volume(), 1);
    // The intro brings no music of its own and must leave the lobby's song running.
    Enter(TYPE_SCENE::Intro);
    Run(5);
    EXPECT_THAT(Heard(), ElementsAre("lobby"));
}

TEST_F(SoundsInGame, MusicThatIsTurnedOffWhileItFadesInStaysOff) {
    Enter(TYPE_SCENE::Title);
    Enter(TYPE_SCENE::Lobby);
    Run(2);
    // The setting changes in the middle of the fade. A fade that headed for a fixed volume would
    // make the music audible again during the next three seconds.
    UserStorage::Setting::bgmVolume = 0;
    Run(3);
    EXPECT_EQ(Find("lobby")->Volume(), 0);
}

TEST_F(SoundsInGame, AGameIsSilentUntilItStarts) {
    Enter(TYPE_SCENE::Lobby);
    EnterGame();
    // Gives the lobby's song time to fade out, so that silence afterwards means the game has
    // started nothing yet.
    Run(3);
    EXPECT_THAT(Heard(), IsEmpty());
    G::DispatchEvent(EventCreator::GameStartEvent());
    EXPECT_THAT(Heard(), UnorderedElementsAre("stage", "farm"));
    EXPECT_EQ(Find("stage")->Volume(), 1);
    G::DispatchEvent(EventCreator::GameStartEvent());  // a second start has no effect
    Run(3);
    EXPECT_THAT(Heard(), UnorderedElementsAre("stage", "farm"));
    // The stage has to be gone before the lobby is entered, as it would be after a real game.
    around->stage.reset();
    Enter(TYPE_SCENE::Lobby);
    Run(5);
    EXPECT_THAT(Heard(), ElementsAre("lobby"));
}

TEST_F(SoundsInGame, WhatNeverPlayedIsNotKept) {
    EnterGame();
    std::size_t kept = SoundManager::instance().Owner().ChildCount();
    // Each round prepares a game that is never started. If the manager kept the unused sounds, its
    // number of children would grow with every round.
    for (int i = 0; i < 3; ++i) {
        EnterGame();
        Run(.1);
    }
    EXPECT_EQ(SoundManager::instance().Owner().ChildCount(), kept);
}

TEST_F(SoundsInGame, ResultsBringTheirOwnMusic) {
    EnterGame();
    G::DispatchEvent(EventCreator::GameStartEvent());
    engine::SceneObject& panel = world.Create("panel");
    auto add = [&](const char* name, bool loop) {
        auto& source = world.Create(name, &panel).Add<AudioSource>();
        source.clip = engine::Resources::Load<engine::SoundClip>(std::string("Sound/Clip/") + name);
        source.SetLooping(loop);
        return engine::Ref<AudioSource>(&source);
    };
    // Without this the stage's music and ambience would still be heard beside the result.
    SoundManager::instance().StopAs();
    SoundManager::instance().PlayBgm({add("result", false), add("result_rest", true)});
    // The panel disappears right after it handed over its songs, so the music must not depend on
    // the panel staying alive.
    world.Destroy(panel);
    world.Frame(.01f);
    EXPECT_THAT(Heard(), ElementsAre("result"));
    // Long enough for the first song to end. The second one loops and therefore remains.
    Run(10);
    EXPECT_THAT(Heard(), ElementsAre("result_rest"));
}

TEST_F(SoundsInGame, VolumesFollowTheSettings) {
    EnterGame();
    G::DispatchEvent(EventCreator::GameStartEvent());
    // Neither the manager is called nor a frame run after this, so new settings must take effect
    // at once.
    UserStorage::Setting::bgmVolume = .5f;
    UserStorage::Setting::sfxVolume = .25f;
    EXPECT_EQ(Find("stage")->Volume(), .5f);
    // The ambience follows the volume for effects although it starts together with the music.
    EXPECT_EQ(Find("farm")->Volume(), .25f);
    EXPECT_EQ(engine::AudioListener::Volume(), .25f);
    SoundManager& sounds = SoundManager::instance();
    sounds.MuteBgm();
    sounds.MuteSfx();
    // Volumes can't be negative, so a sum of 0 proves that all three are 0.
    EXPECT_EQ(Find("stage")->Volume() + Find("farm")->Volume() + engine::AudioListener::Volume(), 0);
    sounds.RestoreMuteBgm();
    sounds.RestoreMuteSfx();
    // Restoring goes back to the player's settings and not to full volume.
    EXPECT_EQ(Find("stage")->Volume(), .5f);
    EXPECT_EQ(engine::AudioListener::Volume(), .25f);
}

TEST_F(SoundsInGame, MusicThatFadedOutStaysSilentUntilItIsFadedIn) {
    EnterGame();
    G::DispatchEvent(EventCreator::GameStartEvent());
    SoundManager::instance().FadeOutBgm();
    Run(1);
    // Half the volume after one second means a fade of two seconds. One frame of .05 s changes it
    // by .025, so the margin allows for about two frames.
    EXPECT_NEAR(Find("stage")->Volume(), .5, .06);
    SoundManager::instance().FadeInBgm();  // ends the other fade
    // The new fade starts close to silence and doesn't continue from the .5 that was reached.
    EXPECT_LT(Find("stage")->Volume(), .1);
    Run(3);
    EXPECT_EQ(Find("stage")->Volume(), 1);
    SoundManager::instance().FadeOutBgm();
    Run(1);
    SoundManager::instance().FadeOutBgm();  // once more, half-way
    Run(3);
    SoundManager::instance().RestoreMuteBgm();  // as after a video ad
    // Ending a mute must not undo a fade-out. Only FadeInBgm() brings the music back, and the
    // ambience is silenced along with it.
    EXPECT_EQ(Find("stage")->Volume() + Find("farm")->Volume(), 0);
    SoundManager::instance().FadeInBgm();
    Run(3);
    EXPECT_EQ(Find("stage")->Volume(), 1);
}

TEST_F(SoundsInGame, APanelsSongsOverlap) {
    engine::Problems problems;
    // bgmList names the child objects whose sources are played in turn.
    engine::Template::AddText(R"(
folder Test
Songs
    + PanelBgmPlayer bgmList=First,Second
    First
        + AudioSource clip=Sound/Clip/result
    Second
        + AudioSource clip=Sound/Clip/big_coin
)",
                              problems);
    UserStorage::Setting::bgmVolume = .5f;
    engine::Resources::Load<engine::Template>("Test/Songs")->Instantiate().Get<PanelBgmPlayer>()->Play();
    EXPECT_EQ(Find("result")->Volume(), .5f);
    // At 75% of the first song it plays alone, and at 85% the second has joined, so the overlap
    // must begin in between.
    Run(Find("result")->clip->Length() * .75);
    EXPECT_THAT(Heard(), ElementsAre("result"));
    Run(Find("result")->clip->Length() * .1);
    EXPECT_THAT(Heard(), UnorderedElementsAre("result", "big_coin"));
    Run(5);
    EXPECT_THAT(Heard(), IsEmpty());
}

// ---- effects

TEST_F(SoundsInGame, EventsOfAGameAreAnswered) {
    EnterGame();
    // The return type is spelled out because a lambda would otherwise return a copy, which can't
    // bind to the non-const reference that Answer() takes.
    auto item = [](TYPE_ITEM type) -> EHitItemEvent& { return EventCreator::HitItemEvent(here, type, 1); };
    EXPECT_THAT(Answer(item(TYPE_ITEM::shield)), UnorderedElementsAre("field_item", "shield"));
    EXPECT_THAT(Answer(item(TYPE_ITEM::fever)), ElementsAre("field_item"));
    EXPECT_THAT(Answer(EventCreator::HitCoinEvent(here, TYPE_ITEM::coinBig)), ElementsAre("big_coin"));
    EXPECT_THAT(Answer(EventCreator::JumpEvent(here, true)), ElementsAre("double_jump"));
    EXPECT_THAT(Answer(EventCreator::GameOverFxEvent(here, TYPE_GAMEOVER::wrongRoad)), ElementsAre("crash"));
    // Leaving the game by choice ends it without a crash sound.
    EXPECT_THAT(Answer(EventCreator::GameOverFxEvent(here, TYPE_GAMEOVER::exit)), IsEmpty());
    EXPECT_THAT(Answer(EventCreator::ActionTurnEvent(here, int(ACTION_RESULT::great), 10, true)), ElementsAre("turn_great"));
    EXPECT_THAT(Answer(EventCreator::ActionTurnNotFirst(int(ACTION_RESULT::bad))), ElementsAre("turn_bad_again"));
    // A result without a sound of its own must be ignored quietly.
    EXPECT_THAT(Answer(EventCreator::ActionTurnNotFirst(7)), IsEmpty());
    EXPECT_THAT(Answer(EventCreator::ActionComboEvent(here, 1)), ElementsAre("combo_01"));
    // A combo beyond the last clip uses the last one: 1 gives combo_01 and 99 gives combo_10.
    EXPECT_THAT(Answer(EventCreator::ActionComboEvent(here, 99)), ElementsAre("combo_10"));
    EXPECT_THAT(Answer(EventCreator::ActionPauseStartEvent(here)), ElementsAre("sign_pause"));  // the loop for waiting needs a driver
    // Footsteps come from the driver's repository, and there is no driver here.
    EXPECT_THAT(Answer(EventCreator::FootStepLeftAniSoundEvent()), IsEmpty());
    EXPECT_THAT(Answer(EventCreator::ClickTutorial()), ElementsAre("tutorial_click"));  // any track may contain a tutorial
}

TEST_F(SoundsInGame, ARunAsksForNoMemory) {
    EnterGame();
    G::DispatchEvent(EventCreator::GameStartEvent());
    // One drive is 200 frames of .1 s, thus 20 seconds with 200 coins and 40 jumps, so sounds
    // overlap and have to be reused.
    auto drive = [] {
        for (int i = 0; i < 200; ++i) {
            G::DispatchEvent(EventCreator::HitCoinEvent(here, TYPE_ITEM::coin));
            if (i % 5 == 0) G::DispatchEvent(EventCreator::JumpEvent(here, false));
            world.Frame(.1f);
        }
    };
    for (int i = 0; i < 5; ++i) drive();  // warm-up, until lists and pools have reached their size
    // Must be read after the warm-up, since pools and lists are allowed to allocate while they
    // grow.
    std::size_t before = Allocations();
    drive();
    EXPECT_EQ(Allocations(), before);
}

TEST_F(SoundsInGame, PopupsHaveSoundsOfTheirKind) {
    Enter(TYPE_SCENE::Lobby);
    auto open = [](TYPE_POPUP type) { return Answer(EventCreator::StartPopupOpeningTween(type)); };
    EXPECT_THAT(open(TYPE_POPUP::gameClearCrazy), ElementsAre("popup_open"));
    EXPECT_THAT(open(TYPE_POPUP::gameClearStage), IsEmpty());
    EXPECT_THAT(open(TYPE_POPUP::normalConfirm), ElementsAre("popup_drop"));
    EXPECT_THAT(open(TYPE_POPUP::gameRetry), ElementsAre("ice_cube"));
    EXPECT_THAT(open(TYPE_POPUP::spinRewardConfirm), ElementsAre("reward"));
}

TEST_F(SoundsInGame, OneItemLoopsAtATime) {
    EnterGame();
    G::DispatchEvent(EventCreator::StartShield());
    Run(10);
    EXPECT_THAT(Heard(), ElementsAre("shield_loop"));
    G::DispatchEvent(EventCreator::StartGiant());
    Run(3);
    EXPECT_THAT(Heard(), ElementsAre("giant_loop"));
    // All items share one loop, so the end of the shield also ends the giant's loop that replaced
    // it.
    G::DispatchEvent(EventCreator::EndShield());
    Run(3);
    EXPECT_THAT(Heard(), IsEmpty());

    G::DispatchEvent(EventCreator::StartShield());
    SoundManager::instance().RemoveAllSfx();
    G::DispatchEvent(EventCreator::StartShield());  // must not reuse the removed sound
    // No frame has passed since the removal, so only the last entry is checked.
    EXPECT_EQ(Heard().back(), "shield_loop");
    around->stage.reset();
    Enter(TYPE_SCENE::Title);  // leaves in the middle of a game
    Run(3);
    EXPECT_THAT(Heard(), ElementsAre("title"));
}

TEST_F(SoundsInGame, ASecondTeleportForgetsTheFirst) {
    EnterGame();
    G::DispatchEvent(EventCreator::ActionTeleportStartEvent(here));
    G::DispatchEvent(EventCreator::ActionTeleportStartEvent(here));
    G::DispatchEvent(EventCreator::ActionTeleportEndEvent());
    // The second start has replaced the first, so this end has nothing left to stop and must do no
    // harm.
    G::DispatchEvent(EventCreator::ActionTeleportEndEvent());
    Run(1.9);  // the clips are shorter than their fade-out
    EXPECT_THAT(Heard(), IsEmpty());
    G::DispatchEvent(EventCreator::ActionTeleportStartEvent(here));
    // The earlier fade-out must not leave its low volume on the next teleport.
    EXPECT_EQ(Find("teleport")->Volume(), 1);
}

TEST_F(SoundsInGame, OneOfSeveralSoundsIsPickedAtRandom) {
    EnterGame();
    std::set<std::string> heard;
    // at(0) throws if a coin makes no sound. With three equally likely clips, the chance that 50
    // draws miss one is below one in a hundred million.
    for (int i = 0; i < 50; ++i) heard.insert(Answer(EventCreator::HitCoinEvent(here, TYPE_ITEM::coin)).at(0));
    EXPECT_THAT(heard, ElementsAre("coin_04", "coin_05", "coin_07"));
}

TEST_F(SoundsInGame, ADriverJoinsIn) {
    engine::Problems problems;
    engine::Template::AddText(R"(
folder Test
Driver
    + PimloSfxRepository
        jump playRate=30 sfxList=Sound/voice_jump_a
        feverStart sfxList=Sound/voice_fever
        footStep_Left sfxList=Sound/step_left_a
        footStep_Left_Giant sfxList=Sound/giant_step_left
)",
                              problems);
    // The driver has to be in place before EnterGame(), which announces the car.
    around->driver = engine::Resources::Load<engine::Template>("Test/Driver")->Instantiate().Get<PimloSfxRepository>();
    EnterGame();
    EXPECT_THAT(Answer(EventCreator::FeverStartEvent(here, 1)), UnorderedElementsAre("fever_start", "voice_fever", "fever_loop"));
    // Set after the car was announced, so the manager must ask for the size when the step happens.
    // The giant's step replaces the normal one.
    around->isGiant = true;
    EXPECT_THAT(Answer(EventCreator::FootStepLeftAniSoundEvent()), ElementsAre("giant_step_left"));
    int voices = 0;
    // One clip is the ordinary jump sound, so whatever exceeds it is the voice.
    for (int i = 0; i < 200; ++i) voices += int(Answer(EventCreator::JumpEvent(here, false)).size()) - 1;
    // The expected count is 200 * .3 = 60 with a standard deviation of about 6.5, so a margin of
    // 30 makes a chance failure very unlikely.
    EXPECT_NEAR(voices, 60, 30);  // playRate=30: three times in ten
}

TEST_F(SoundsInGame, ObstaclesFindTheirSoundsInPools) {
    EnterGame();
    std::vector<SoundType> swing = {SoundType::ObstacleSwingS, SoundType::None}, cannon = {SoundType::ObstacleCannon};
    // Obstacles announce their sounds before Init() fills the pools. The pool grows with the
    // demand: two swings give 5 copies, one cannon gives 4. The None in the list must be
    // tolerated.
    for (auto* types : {&swing, &swing, &cannon}) G::DispatchEvent(EventCreator::InitObstacle(nullptr, types));
    ObstacleSfxRepository& repository = ObstacleSfxRepository::instance();
    repository.Init();
    EXPECT_EQ(ObjectPool::CountPooled(*repository.GetSoundPrefab(SoundType::ObstacleSwingS)), 5);
    EXPECT_EQ(ObjectPool::CountPooled(*repository.GetSoundPrefab(SoundType::ObstacleCannon)), 4);

    SQLiteManager::instance().Connect("kiva7");
    // The database and the chapter have to be set before Init(), because boss sounds are looked up
    // by them.
    G::chapterId = 2;
    ObstacleSfxRepository& bosses = world.Create("bosses").Add<ObstacleSfxRepository>();
    bosses.AddSfx({SoundType::BossAttackReady, SoundType::BossDead});
    bosses.Init();
    ASSERT_TRUE(bosses.GetSoundPrefab(SoundType::BossAttackReady));
    EXPECT_EQ(bosses.GetSoundPrefab(SoundType::BossAttackReady)->Path(), "gamekit/game2/PO_Audio_SFX_Boss_Ready_C02");
    // A type for which nothing is found yields null and is no error.
    EXPECT_FALSE(bosses.GetSoundPrefab(SoundType::BossDead));

    engine::SceneObject& obstacle = world.Create("obstacle");
    obstacle.SetPosition({3, 0, 0});
    G::DispatchEvent(EventCreator::PlayAniSoundObstacle(SoundType::ObstacleCannon, &obstacle));
    ASSERT_TRUE(Find("cannon"));
    EXPECT_EQ(Find("cannon")->Owner().Position().x, 3);
    world.Destroy(obstacle);  // which ends its sound as well
    Run(.1);
    EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(SoundsInGame, AnObstacleIsHeardFromWhereItStands) {
    EnterGame();
    world.Create("ears").Add<engine::AudioListener>();
    ObstacleSfxRepository::instance().AddSfx({SoundType::ObstacleCannon});
    ObstacleSfxRepository::instance().Init();
    // Records half a second of one cannon shot and returns its peak. The speakers are closed
    // before the file is read, so that the recording is complete.
    const auto loudest = [&](float blocksAway) {
        engine::SceneObject& obstacle = world.Create("obstacle");
        obstacle.SetPosition({blocksAway, 0, 0});
        const std::string file = files.written / "heard.wav";
        engine::Speakers::Record(file);
        SoundManager::instance().PlaySound_SFX_Obstacle(SoundType::ObstacleCannon, &obstacle);
        Run(.5);
        engine::Speakers::Close();
        return band::LoadSound(file).Peak();
    };
    const double beside = loudest(1);
    // Guards the next check, which would also succeed if nothing were heard at any distance.
    EXPECT_GT(beside, .01);
    EXPECT_NEAR(loudest(6.5f), beside / 2, beside / 20);
    // Exactly 0: far obstacles are silent and not merely quiet.
    EXPECT_EQ(loudest(30), 0);
}

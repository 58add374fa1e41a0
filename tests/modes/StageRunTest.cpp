/*
 * Plays stages frame by frame through Run() of the fixture and judges the outcome: the scripted
 * player has to win, while one without taps or without a stage's key skill must miss the goal.
 * Run() returns true once the result panel is there, won or lost, so a win is read from
 * Mode()->isClear. Tests look into a run through watch, called after each frame, and through a
 * predicate that ends it early and makes Run() return false. Those that play several tracks in one
 * fixture reset the player and clear the world themselves.
 */
#include "modes/StageRunTest.h"
#include <algorithm>
#include <map>
#include <random>
#include <vector>
#include "data/sound/SoundManager.h"
#include "data/storage/UserStorage.h"
#include "engine/audio/AudioSource.h"
#include "engine/draw/BlobShadow.h"
#include "engine/draw/Light.h"
#include "engine/physics/Collider.h"
#include "hazards/items/FieldItems.h"
#include "ingame_ui/hud/WidEnergyGauge.h"
#include "modes/car/CarActor.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/widgets/UIFollowPos.h"

namespace pimlo {

struct Stages : StageRunTest, testing::WithParamInterface<int> {};

TEST_P(Stages, IsClearedByAnAttentivePlayer) {
    ASSERT_TRUE(Run(GetParam(), true));
    EXPECT_TRUE(Mode()->isClear) << Game::result->time << " s, " << Game::result->coin << " coins, at " << Mode()->ctlCar->Position().x
                                 << " " << Mode()->ctlCar->Position().y << " " << Mode()->ctlCar->Position().z;
    // Run() counts allocations from two seconds of lap time until the end, so loading and the
    // countdown don't matter. Stages 1 to 9 may make none in that time; from 11 on, up to 200 per
    // run are allowed.
    EXPECT_LE(allocations, GetParam() < 10 ? 0u : 200u);  // later stages have falling roads and more sounds
    std::printf("stage %d: %.1f s, %d coins, %d hearts\n", GetParam(), double(Game::result->time), Game::result->coin,
                Game::result->remainHeartNum);
}
// Range leaves out its end, so this is 1 to 9. Multiples of ten are boss stages, which belong in
// another scene than the one Run(int) loads.
INSTANTIATE_TEST_SUITE_P(Farm, Stages, testing::Range(1, 10));
INSTANTIATE_TEST_SUITE_P(Desert, Stages, testing::Range(11, 20));
INSTANTIATE_TEST_SUITE_P(Harbour, Stages, testing::Range(21, 30));

/// All cubes of the crazy chapters and all race tracks.
TEST_F(StageRunTest, CubesAndRacesAreWon) {
    std::vector<int> tracks;
    for (int chapter = 0; chapter < 5; chapter++) {
        for (int step = 1; step <= 4; step++) tracks.push_back(49000 + 10 * chapter + step);
    }
    for (int race = 1; race <= 6; race++) tracks.push_back(50000 + race);
    for (const int track : tracks) {
        SCOPED_TRACE(track);
        G::stageId = track;
        G::LOBBY_RAC = nullptr;
        player = {};
        ASSERT_TRUE(Run(track > 50000 ? "GameRace" : "GameCrazy", true));
        EXPECT_TRUE(Mode()->isClear) << "at " << Mode()->ctlCar->Position().x << " " << Mode()->ctlCar->Position().z;
        std::printf("track %d: %.1f s, %d hearts\n", track, double(Game::result->time), Game::result->remainHeartNum);
        // The result panel of the first run is still there, and Run() returns at the first one it
        // finds. Without this the second run could end after one frame with the wrong outcome.
        world.Clear();
        Run(track > 50000 ? "GameRace" : "GameCrazy", false);
        EXPECT_FALSE(Mode()->isClear) << "without a tap";
        world.Clear();
    }
}

/// Fallen slabs and used items must be back after a revive, or the car can't get past.
TEST_F(StageRunTest, ADeathIsNotTheEnd) {
    const struct {
        int track;
        float second;
    } cases[]{{13, 13}, {19, 16}, {49011, 9}, {49042, 9}};
    for (const auto& [track, second] : cases) {
        SCOPED_TRACE(track);
        player = {};
        bool hasDied = false;
        watch = [&] {
            for (const FieldItemGiant* giant : world.FindComponents<FieldItemGiant>()) {
                const bool isTaken = !giant->Owner().Get<engine::Collider>()->IsEnabled();
                const auto* shadow = giant->Owner().ChildWithPart("PF_Shadow");
                EXPECT_TRUE(isTaken || !shadow || shadow->IsActive()) << "the shadow has to come back, too";
            }
            // Dies once, in the first frame whose lap time has reached the given second, for
            // instance 13 s into stage 13. Mode() may still be null during loading.
            if (hasDied || !Mode() || !Mode()->isStarted || Mode()->mgrLap->time < second) return;
            hasDied = true;
            Mode()->ctlCar->ProcDead(TYPE_GAMEOVER::instanceDeath);
        };
        ASSERT_TRUE(RunTrack(track));
        EXPECT_TRUE(hasDied && Mode()->isClear) << "at " << Mode()->ctlCar->Position().x << " " << Mode()->ctlCar->Position().z;
        world.Clear();
    }
}

TEST_P(Stages, WithoutATapNobodyArrives) {
    EXPECT_TRUE(Run(GetParam(), false));
    EXPECT_FALSE(Mode()->isClear);
}

/// A player who misses taps now and then may fall, but must never stand at a wall for ever.
TEST_P(Stages, DreamersNeverStandStill) {
    std::mt19937 chance(10);  // this seed misses the first sign of one bend and the second sign of the next
    int dream = 0, stood = 0;
    engine::Vec3 last{0};
    const auto stands = [&] {
        if (dream-- <= 0) player.Play();
        // While awake, one frame in 160 on average starts a dream of 20 to 119 frames, at most two
        // seconds. A new one can't begin until the old one has run out.
        if (dream <= 0 && chance() % 160 == 0) dream = 20 + int(chance() % 100);
        // Loading and pauses are no standstill: last + 1 lies about 1.7 units away, beyond the 0.3
        // below, so the count goes back to 0.
        const engine::Vec3 at = Mode() && Mode()->ctlCar && !Game::isPaused ? Mode()->ctlCar->Position() : last + 1.f;
        // last moves only when the car has got 0.3 units away from it, so trembling on the spot
        // still counts as standing. More than 600 such frames in a row, ten seconds, end the run.
        stood = glm::distance(at, last) < 0.3f ? stood + 1 : 0;
        if (stood == 0) last = at;
        return stood > 10 * 60;
    };
    G::stageId = GetParam();
    EXPECT_TRUE(Run("GameAdventure", false, stands)) << "at " << last.x << " " << last.z;
}

/// Stage 6 is played at night. Lower qualities leave out the shadows of decorations.
TEST_F(StageRunTest, ANightIsDarkAndDecorationsThrowShadowsOnlyAtTheBestQuality) {
    UserStorage::Setting::gameQuality = UserStorage::QUALITY_LOW;
    UserStorage::Setting::preload = true;
    G::stageId = 6;
    // False is wanted: the predicate ends the run as soon as it has started, and the scene stays
    // for inspection.
    EXPECT_FALSE(Run("GameAdventure", false, [] { return Mode() && Mode()->isStarted; }));
    EXPECT_LT(world.Find("_GamePlayCore/Sun")->Get<engine::Light>()->colour.r, 0.9f);
    const auto shadows = world.Find("_Track/_Deco")->GetAllBelow<engine::BlobShadow>();
    // none_of holds for an empty list as well, so the shadows have to be there first.
    EXPECT_GT(shadows.size(), 20u);
    EXPECT_TRUE(std::ranges::none_of(shadows, &engine::BlobShadow::IsEnabled));
    EXPECT_GT(world.Find("WarmUp/Stage")->ChildCount(), 5u) << "things were shown to a hidden camera";
    UserStorage::Setting::gameQuality = UserStorage::QUALITY_HIGH;
    UserStorage::Setting::preload = false;
}

TEST_F(StageRunTest, MusicFadesForGoodAtTheGoal) {
    float volume = 1;
    bool hasBirds = false;
    watch = [&] {
        engine::SceneObject& sounds = SoundManager::instance().Owner();
        engine::SceneObject* around = sounds.ChildWithPart("AS_");
        hasBirds |= around && around->Get<engine::AudioSource>()->IsPlaying();
        engine::SceneObject* music = sounds.ChildWithPart("BGM_");
        if (!Mode() || !Mode()->HasEnded() || !music) return;
        // Each volume becomes the limit for the next frame, so a rise after the end fails. If no
        // music is found then, volume stays 1 and the check for 0.2 fails.
        EXPECT_LE(music->Get<engine::AudioSource>()->Volume(), volume);
        volume = music->Get<engine::AudioSource>()->Volume();
    };
    ASSERT_TRUE(Run(1, true));
    EXPECT_LT(volume, 0.2f);
    EXPECT_TRUE(hasBirds) << "or whatever is heard around this stage";
}

TEST_F(StageRunTest, TheTutorialShowsHeartsWhenTheRaceBegins) {
    bool hasWaited = false;
    watch = [&] {
        const bool isThere = world.FindComponent<WidEnergyGauge>();
        // Holds in both directions: no hearts before the start, and hearts in the very frame in
        // which it starts, as watch is called before the predicate that ends the run.
        ASSERT_EQ(isThere, Mode() && Mode()->isStarted);
        hasWaited |= !isThere;
    };
    EXPECT_FALSE(Run("GameTutorial", false, [] { return Mode() && Mode()->isStarted; }));
    EXPECT_TRUE(hasWaited && Mode()->isStarted);
}

TEST_F(StageRunTest, ScoresShowWhereTheyWereEarnedFromTheFirstPictureOn) {
    std::map<engine::Id, engine::Vec3> before;
    int seen = 0;
    watch = [&] {
        std::map<engine::Id, engine::Vec3> now;
        for (auto* score : world.FindComponents<UIFollowPos>()) now[score->id] = score->Owner().LocalPosition();
        for (const auto& [id, at] : now) {
            // A new score has no earlier place to compare with, so its second frame is the first
            // to be checked.
            if (!before.contains(id)) continue;
            EXPECT_LT(glm::distance(before[id], at), 60) << "units in a frame";
            ++seen;
        }
        before = std::move(now);
    };
    G::stageId = 1;
    Run("GameAdventure", true, [&] { return seen > 200; });
    EXPECT_GT(seen, 200);
}

/// Each stage requires a certain skill: a player without it must not reach the goal.
using Skill = AutoPlayer::Skill;
struct Ideas : StageRunTest, testing::WithParamInterface<std::pair<int, Skill>> {};

TEST_P(Ideas, AreAskedFor) {
    player.missing = GetParam().second;
    // The return value doesn't matter: the player may lose or be stuck until the time is up, as
    // long as the goal isn't reached.
    Run(GetParam().first, true);
    EXPECT_FALSE(Mode()->isClear);
}
INSTANTIATE_TEST_SUITE_P(Farm, Ideas,
                         testing::Values(std::pair(1, Skill::turn), std::pair(2, Skill::jump), std::pair(3, Skill::secondJump),
                                         std::pair(4, Skill::jump), std::pair(5, Skill::stop), std::pair(6, Skill::stomp),
                                         std::pair(7, Skill::fly), std::pair(8, Skill::rocket)));
INSTANTIATE_TEST_SUITE_P(Desert, Ideas,
                         testing::Values(std::pair(11, Skill::jump), std::pair(12, Skill::jump), std::pair(13, Skill::jump),
                                         std::pair(14, Skill::stop), std::pair(15, Skill::rocket), std::pair(16, Skill::secondJump),
                                         std::pair(17, Skill::stomp), std::pair(18, Skill::secondJump), std::pair(19, Skill::secondJump)));
INSTANTIATE_TEST_SUITE_P(Harbour, Ideas,
                         testing::Values(std::pair(21, Skill::secondJump), std::pair(22, Skill::jump), std::pair(23, Skill::jump),
                                         std::pair(24, Skill::stomp), std::pair(25, Skill::secondJump), std::pair(26, Skill::fly),
                                         std::pair(27, Skill::jump), std::pair(28, Skill::jump), std::pair(29, Skill::fly)));

}  // namespace pimlo

/*
 * Races and replays recorded runs and checks that ghosts drive, rank and stop as their records
 * say. Invite puts the racers into the global lobby, then a race or replay scene is run with a
 * callback that looks at the cars in each frame. Several tests first record a run and feed it back
 * through Racer, as the server would. The lobby, the map data and the result are global and the
 * world is shared, so a test that races repeatedly clears the world between rounds. The last tests
 * give the parser shipped, damaged and handmade records.
 */
#include <filesystem>
#include <map>
#include <random>
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/events/EventCreator.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/BlobShadow.h"
#include "engine/text/Json.h"
#include "engine/ui/Label.h"
#include "ingame_ui/hud/PanelGameUiRace.h"
#include "ingame_ui/hud/WidPvpRank.h"
#include "modes/StageRunTest.h"
#include "modes/car/CarActor.h"
#include "modes/car/GameAudioListener.h"
#include "modes/ghost/CarGhost.h"
#include "modes/ghost/GhostHistory.h"
#include "modes/ghost/GhostManager.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/ComboParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/pet/PetControl.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"
#include "world/track/RoadPathChecker.h"
#include "world/track/builders/BuilderUtil.h"

namespace pimlo {

using engine::JsonValue;

constexpr int TRACK = 50001;

static std::string ShippedRun(int number, int track = TRACK) {
    return engine::ReadFile(BuildFolder() + "/content/ghosts/" + std::to_string(track) + "-" + std::to_string(number)).value();
}

/// A racer with a recorded run, as read from a reply of the server.
static std::shared_ptr<DUserGhost> Racer(const std::string& uid, const std::string& run) {
    auto user = std::make_shared<DUserGhost>(uid);
    user->UpdateByJson(JsonValue::Object{{"uid", uid}, {"name", uid}, {"file", uid}, {"time", 40'000}, {"ghost", "run@" + run}});
    return user;
}

/// Races against given ghosts.
struct Ghosts : StageRunTest {
    // The lobby is global and would otherwise outlast this fixture.
    ~Ghosts() override { G::LOBBY_RAC = nullptr; }
    // Call it before the scene is loaded. It replaces the whole lobby, so nothing of an earlier
    // race remains.
    static void Invite(std::vector<std::shared_ptr<DUserGhost>> users, int track = TRACK) {
        G::stageId = track;
        G::LOBBY_RAC = std::make_shared<DRaceLobby>();
        G::LOBBY_RAC->stage = std::make_shared<DRaceStage>();
        G::LOBBY_RAC->stage->id = track;
        G::LOBBY_RAC->stage->type = TYPE_PVP::vs5;
        // Must come before the next line, which moves the users away.
        G::LOBBY_RAC->stage->ghostMax = int(users.size());
        G::LOBBY_RAC->stage->ghostUsers = std::move(users);
    }
    // Valid only while a race scene is loaded, since the result of the search is dereferenced
    // unchecked.
    static const GhostManager& Manager() { return *world.FindComponent<GhostManager>(); }
};

/// At any frame rate, a ghost must be at the recorded position when it performs a recorded action.
TEST_F(Ghosts, StandWhereTheirRecordsSay) {
    for (const int rate : {20, 60, 144}) {
        Invite({Racer("a", ShippedRun(0)), Racer("b", ShippedRun(3))});
        const std::vector<GhostHistory> run = GhostHistory::ReadRun(G::LOBBY_RAC->stage->ghostUsers[0]->ghostData);
        ASSERT_GT(run.size(), 10u);
        // Starts at 1 so that run[next - 1] exists from the first frame on. The number of
        // comparisons is kept to prove at the end that there were any.
        std::size_t next = 1, met = 0;
        world.LoadScene("GameRace");
        for (int frame = 0; frame < 90 * rate && !(Mode() && Mode()->HasEnded()); frame++) {
            player.Play();
            world.Frame(1 / float(rate));
            if (!Mode() || !Mode()->isStarted || Game::isPaused) continue;
            // A frame may pass several actions, and only the last of them is compared. The slack
            // of a twentieth of a frame, about 0.0008 s at 60 frames per second, absorbs rounding
            // of the clock.
            const float now = Mode()->mgrLap->time;
            bool isNow = false;
            while (next < run.size() && run[next].actionTime <= now + 0.05f / float(rate)) isNow = true, next++;
            // A revival is passed over, as the ghost need not be at its recorded position in that
            // frame.
            const bool stays = run[next - 1].actionType != TYPE_GHOST_ACTION::actRevive;
            if (!isNow || !stays) continue;
            EXPECT_LT(glm::distance(Manager().ghosts[0]->Position(), run[next - 1].actionPos), 1e-4f)
                << "action " << next - 1 << " at " << rate;
            met++;
        }
        EXPECT_GT(met, 10u);
        world.Clear();
    }
}

/// A ghost must follow the recorded way between the actions as well: in quick hops, and after a fall at the first corner or out of a combo.
TEST_F(Ghosts, DriveAsTheyDrove) {
    // The player stops tapping once its combo reaches the first number. With -1 that is so at once
    // and the car falls at the first corner; with 8 it falls out of a combo. The second number is
    // the deviation allowed in blocks.
    for (const auto& [combo, most] : {std::pair(-1, 1.5f), {8, 0.5f}}) {
        Invite({});
        std::map<float, engine::Vec3> way;
        bool misses = false, hasFallen = false;
        float unheard = 0;
        Run("GameRace", false, [&] {
            if (Mode() && Mode()->isStarted && !Mode()->HasEnded()) {
                CarActor& car = *Mode()->ctlCar;
                way[Mode()->mgrLap->time] = car.Position();
                // Adds the quick hops: in the first two seconds the car jumps whenever it touches
                // the ground.
                if (Mode()->mgrLap->time < 2 && car.IsGrounded()) car.JumpSingle();
                misses = misses || car.ctlParam->combo->count >= combo;
                hasFallen = hasFallen || car.Position().y < -1;
                if (!hasFallen) unheard = std::max(unheard, glm::distance(GameAudioListener::instance->Owner().Position(), car.Position()));
            }
            // The callback plays by itself, so that it can withhold the taps until the car has
            // fallen. After that the player must go on, or the run would not be cleared.
            if (!misses || hasFallen) player.Play();
            return false;
        });
        ASSERT_TRUE(hasFallen && Mode()->isClear);
        EXPECT_LT(unheard, 1) << "one hears what is near the car";
        // Has to be read before the next race replaces the result.
        const auto me = Racer("me", Game::result->ghost);
        world.Clear();

        Invite({me});
        G::openRaceReplay = false;
        float farthest = 0;
        Run("GameRaceReplay", true, [&] {
            if (!Mode() || !Mode()->isStarted) return G::openRaceReplay;
            // Looks up the recorded frame at this time or just after it. The millisecond of slack
            // keeps a tiny rounding difference from selecting the following frame, where the car
            // was already further on.
            const auto at = way.lower_bound(Mode()->mgrLap->time - 1e-3f);
            if (at != way.end()) farthest = std::max(farthest, glm::distance(at->second, Manager().ghosts[0]->Position()));
            return G::openRaceReplay;
        });
        EXPECT_TRUE(G::openRaceReplay);
        EXPECT_LT(farthest, most) << "blocks, after a combo of " << combo;
        world.Clear();
    }
}

/// The viewer of a replay can change its speed. Long flights and jumps in quick succession have to keep up with it.
TEST_F(Ghosts, FlyAndJumpAsFastAsTheReplayRuns) {
    for (const auto& [track, run] : {std::pair(50005, 0), {50006, 20}}) {
        // The track's layout is set here, raw and parsed, because Invite only sets the stage's
        // number.
        G::mapData = engine::Files::ReadShipped("stage/" + std::to_string(track)).value();
        G::mapDataList = BuilderUtil::ParseMapData(G::mapData);
        std::map<float, engine::Vec3> way;  // at normal speed
        // Normal speed has to come first, since it fills the way that the other speeds are
        // measured against. In that round each place is compared with itself.
        for (const float speed : {1.f, 4.f, 0.5f}) {
            Invite({Racer("a", ShippedRun(run, track))}, track);
            G::openRaceReplay = false;
            Game::result = std::make_shared<DGameResult>();
            float farthest = 0;
            // The speed button is clicked until the wanted speed is set, so each speed in the list
            // must be one that the button offers.
            Run("GameRaceReplay", true, [&] {
                if (!Mode() || !Mode()->isStarted) return G::openRaceReplay;
                while (Game::timeScale != speed) world.FindComponent<PanelGameUiRaceReplay>()->OnClick_ChangeSpeed();
                const engine::Vec3 place = Manager().ghosts[0]->Position();
                if (speed == 1) way[Mode()->mgrLap->time] = place;
                // At other speeds the frames fall between the recorded ones, so the place found
                // may be slightly later. The limit of one block leaves room for that.
                const auto at = way.lower_bound(Mode()->mgrLap->time);
                if (at != way.end()) farthest = std::max(farthest, glm::distance(at->second, place));
                return G::openRaceReplay;
            });
            EXPECT_TRUE(G::openRaceReplay);
            EXPECT_LT(farthest, 1) << "blocks, on track " << track << " at speed " << speed;
            world.Clear();
        }
    }
}

/// On a circuit, the cars start on the last blocks of the way. They must not count as having driven it.
TEST_F(Ghosts, BeginWithTheWholeWayAhead) {
    for (int track = TRACK; track < TRACK + 6; track++) {
        // Five cars in both scenes: a race has the player and four ghosts, a replay has ghosts
        // only.
        for (const auto& [scene, rivals] : {std::pair("GameRace", 4), {"GameRaceReplay", 5}}) {
            std::vector<std::shared_ptr<DUserGhost>> users;
            for (int i = 0; i < rivals; i++) users.push_back(Racer(std::to_string(i), ShippedRun(0, track)));
            Invite(users, track);
            int farthest = 0;
            // The callback ends the run by returning true, and Run then returns false. So
            // ASSERT_FALSE makes sure that the two seconds were really reached.
            ASSERT_FALSE(Run(scene, true, [&] {
                if (!Mode() || !Mode()->isStarted) return false;
                for (const auto& car : Manager().userCars) farthest = std::max(farthest, car->roadPathChecker->PathIdx());
                return Mode()->mgrLap->time > 2;
            }));
            // A car that had counted its starting blocks as driven would have an index near the
            // end of the way.
            EXPECT_LT(farthest, 5) << scene << " on track " << track;
            world.Clear();
        }
    }
}

/// The quality can be changed in the pause, also while a ghost is transparent because it is close to the player's car.
TEST_F(Ghosts, ThrowNoShadowWhileTheyAreTransparent) {
    const auto rival = Racer("a", ShippedRun(0));
    // Gives the ghost a pet, so that two shadows belong to it: its own and the pet's.
    rival->petMid = 1;
    Invite({rival});
    const auto shadows = [] {
        const CarGhost& ghost = *Manager().ghosts[0];
        return std::ranges::count_if(engine::BlobShadow::Active(), [&](const engine::BlobShadow* shadow) {
            return shadow->Owner().GetAbove<CarGhost>() == &ghost || shadow->Owner().GetAbove<PetControl>() == ghost.GetPet();
        });
    };
    bool hadThem = false;
    ASSERT_FALSE(Run("GameRace", true, [&] {
        if (!Mode() || !Mode()->isStarted) return false;
        // Both shadows must have been seen before their absence means anything. Otherwise the run
        // would stop before the ghost had thrown any.
        hadThem |= shadows() == 2;
        return hadThem && shadows() == 0;
    }));
    // Two different qualities, so that at least one of the events is a real change. Neither may
    // bring the shadows back.
    for (const float quality : {UserStorage::QUALITY_VERY_LOW, UserStorage::QUALITY_LOW}) {
        G::DispatchEvent(EventCreator::ChangeGameQuality(quality));
        EXPECT_EQ(shadows(), 0);
    }
}

/// The third track has snow, which slows all cars down.
TEST_F(Ghosts, AreAsFastAsTheyWereInAnyWeather) {
    constexpr int snow = 50003;
    Invite({Racer("a", ShippedRun(0, snow))}, snow);
    const engine::Vec3 none(0);
    engine::Vec3 last = none, way = none;
    float back = 0;
    Run("GameRace", true, [&] {
        if (!Mode() || !Mode()->isStarted || Mode()->HasEnded()) return false;
        const engine::Vec3 at = Manager().ghosts[0]->Position(), step = at - last;
        // A right-angled corner gives a product of 0 and is no step back. Only a ghost that
        // overshot and is pulled back moves against its last step. The first frame has no
        // predecessor and is left out.
        if (last != none && glm::dot(step, way) < 0) back = std::max(back, glm::distance(at, last));
        last = at, way = step;
        return false;
    });
    EXPECT_LT(back, 0.1f) << "at a corner it was ahead of itself";
}

/// On this track, road falls behind the player's car that was whole when the ghosts were recorded.
TEST_F(Ghosts, DriveOnWhereThePlayerBreaksTheRoad) {
    constexpr int brittle = 50004;
    std::vector<std::shared_ptr<DUserGhost>> rivals;
    for (const int run : {0, 3, 12, 22}) rivals.push_back(Racer(std::to_string(run), ShippedRun(run, brittle)));  // from fast to slow
    Invite(rivals, brittle);
    float lowest = 0;
    Run("GameRace", true, [&] {
        if (!Mode() || !Mode()->isStarted || Mode()->HasEnded()) return false;
        // The road is at height 0, so a ghost below -1 has fallen through a gap that the player
        // left.
        for (const auto& ghost : Manager().ghosts) lowest = std::min(lowest, ghost->Position().y);
        return false;
    });
    EXPECT_TRUE(Mode()->isClear);
    EXPECT_GT(lowest, -1);
}

TEST_F(Ghosts, WhoGivesUpIsTheLast) {
    Invite({Racer("a", ShippedRun(0)), Racer("b", ShippedRun(2))});
    watch = [] {
        if (Mode() && Mode()->isStarted && Mode()->mgrLap->time > 1) Mode()->ctlCar->ProcDead(TYPE_GAMEOVER::exit);
    };
    ASSERT_TRUE(Run("GameRace", true));
    // Two ghosts and the player make three, and giving up puts the player behind both, although
    // they are still driving.
    EXPECT_EQ(Game::result->rank, 3);
}

/// The race is over then, also for a player without energy, who has lost: opponents who drove on without its clock would miss the next
/// corner.
TEST_F(Ghosts, StopWhenThePlayerArrives) {
    for (const int energy : {0, 6}) {
        Invite({Racer("a", ShippedRun(0))});
        engine::Vec3 last{0};
        ASSERT_FALSE(Run("GameRace", true, [&] {
            if (!Mode() || !Mode()->isStarted || Mode()->mgrLap->time < 5) return false;
            // std::exchange returns the place of the last frame and stores the new one. The bounds
            // exclude a ghost that stands still and the first measurement, which starts from the
            // origin.
            const float way = glm::distance(std::exchange(last, Manager().ghosts[0]->Position()), Manager().ghosts[0]->Position());
            return way > 0.01f && way < 0.1f;  // it is driving
        }));
        Mode()->ctlCar->ctlParam->energy->Reset(energy);
        // Ends the race at a chosen moment, without driving to the finish. The energy is set
        // before, because it decides whether the run counts as cleared.
        G::DispatchEvent(EventCreator::LapEndEvent(Mode()->ctlCar->Position()));
        EXPECT_TRUE(Mode()->HasEnded());
        EXPECT_EQ(Mode()->isClear, energy > 0);
        const engine::Vec3 place = Manager().ghosts[0]->Position();
        for (int frame = 0; frame < 2; frame++) world.Frame(1 / 60.f);
        // Compared exactly: the ghost may not move at all, not even by the rest of a frame.
        EXPECT_EQ(Manager().ghosts[0]->Position(), place);
        world.Clear();
    }
}

/// A replay must end with the same ranks and times as the race, and the ranking at the top of the screen must be right all the time.
TEST_F(Ghosts, ARaceEndsAgainAsItDid) {
    Invite({Racer("a", ShippedRun(0)), Racer("b", ShippedRun(2)), Racer("c", ShippedRun(20))});
    std::string shown;  // the player's place when the race ends
    watch = [&] {
        // Nothing is noted after the end, so "shown" keeps the place displayed in the last frame
        // of the race.
        if (!Mode() || !Mode()->isStarted || Mode()->HasEnded()) return;
        for (const auto* tag : world.FindComponents<ItemGhostUserRankTag>())
            if (tag->Owner().Child("Frame")->IsActive()) shown = tag->Owner().Child("Place/Rank")->Get<engine::Label>()->Text();
    };
    ASSERT_TRUE(Run("GameRace", true));
    watch = nullptr;
    ASSERT_TRUE(Mode()->isClear);
    const int rank = Game::result->rank;
    EXPECT_EQ(shown, std::to_string(rank));
    const float time = Game::result->time;
    const std::string mine = Game::result->ghost;
    ASSERT_FALSE(mine.empty());
    // Copies the pointers, not the racers. They survive the clearing of the lobby, and the flags
    // reset below are those that the replay has to set again.
    auto racers = G::LOBBY_RAC->stage->ghostUsers;
    for (const auto& racer : racers) racer->finished = false;
    racers.push_back(Racer("me", mine));
    world.Clear();

    Invite(racers);
    G::openRaceReplay = false;
    Game::result = std::make_shared<DGameResult>();
    world.LoadScene("GameRaceReplay");
    // At most two minutes of play, so that a replay that never ends fails the test rather than
    // hanging it.
    for (int frame = 0; frame < 120 * 60 && !G::openRaceReplay; frame++) {
        player.Play();
        world.Frame(1 / 60.f);
    }
    ASSERT_TRUE(G::openRaceReplay);
    for (const auto& racer : racers) EXPECT_TRUE(racer->finished) << racer->uid;
    DRaceStage::SortByOutcome(racers);
    const auto me = std::ranges::find(racers, "me", [](const auto& racer) { return racer->uid; });
    // After sorting, the index counts from 0 and the rank from 1.
    EXPECT_EQ(me - racers.begin() + 1, rank);
    EXPECT_NEAR((*me)->time, time, 1 / 60.f);
}

/// A ghost whose run can't be read is announced before the race but doesn't drive.
TEST(GhostHistory, ReadsEveryRunThatWeShip) {
    int count = 0;
    for (const auto& file : std::filesystem::directory_iterator(BuildFolder() + "/content/ghosts")) {
        const auto user = Racer("x", engine::ReadFile(file.path().string()).value());
        count++;
        // Each record is also read alone, so that a failure names the one at fault. ReadRun
        // returns an empty list for a run it can't use.
        for (const std::string& record : user->ghostData) EXPECT_TRUE(GhostHistory::Read(record)) << file.path().filename() << record;
        EXPECT_FALSE(GhostHistory::ReadRun(user->ghostData).empty()) << file.path().filename();
    }
    // Without this, an empty folder would pass.
    EXPECT_GT(count, 50);
}

/// Runs come from other players and may contain anything.
TEST_F(Ghosts, ABrokenRunCostsThatGhostOnly) {
    const std::string run = ShippedRun(1);
    // A fixed seed, and a remainder in place of a library distribution, give the same faults on
    // every platform.
    std::mt19937 chance(7);
    const auto pick = [&](std::size_t below) { return std::size_t(chance() % below); };
    int unread = 0;
    for (int i = 0; i < 4'000; ++i) {
        std::string broken = run;
        // One to three faults, each at a random place: a character replaced, up to 40 removed, up
        // to 12 equal ones inserted, or the rest cut off.
        for (std::size_t faults = 1 + pick(3); faults > 0; --faults) {
            const std::size_t at = pick(broken.size());
            static constexpr std::string_view odd = "|@,-.E9a0\0\xff";
            switch (pick(4)) {
                case 0:
                    broken[at] = odd[pick(odd.size())];
                    break;
                case 1:
                    broken.erase(at, 1 + pick(40));
                    break;
                case 2:
                    broken.insert(at, std::string(1 + pick(12), odd[pick(odd.size())]));
                    break;
                default:
                    broken.resize(at);
            }
            // The next fault picks a place below the size, which would be a division by zero for
            // an empty text.
            if (broken.empty()) broken = "@";
        }
        const auto user = Racer("x", broken);
        if (GhostHistory::ReadRun(user->ghostData).empty()) unread++;
        // Reading is quick but a race is not, so only every 400th run, ten in all, is also raced.
        if (i % 400) continue;
        Invite({user, Racer("b", run)});
        EXPECT_TRUE(Run("GameRace", true));
        EXPECT_GE(G::LOBBY_RAC->stage->ghostUsers.size(), 2u);
        world.Clear();
    }
    // Most damage must be noticed. If nearly all runs were still read, the faults would be too
    // mild or the parser too lenient.
    EXPECT_GT(unread, 2'000);
}

TEST(GhostHistory, TakesOnlyWhatAGameCanWrite) {
    struct {
        const char* record;
        bool isGood;
    } const cases[]{
        {"a|1,0,2|1E-05", true},
        {"e|1,0,2|2.5|3|1|4|7.5", true},
        {"e|1,0,2|2.5|4|1|4|7.5", false},    // no such heading
        {"e|1,0,2|2.5|3|1|4|NaN", false},    //
        {"e|1,0,2|1E+30|3|1|4|7.5", false},  // faster than anything
        {"d|1,0,2|0|0.5|1,1,0,0,1,x,1|3", false},
        {"D|1,0,2|0|2.5|3|9", true},
        {"D|1,0,2|1", false},
        {"q|1,0,2|1", false},
        {"", false},
        {"1|9.8|0.91|6|2.3|1.5|1,1,1,1,1|3|5|0.25,0,0|1.78|2|1.06,1.08,1.12,1.19||0", true},
        {"1|9.8|0.91|6|2.3|1.5|1,1|3|5|0.25,0,0|1.78|2|1.06,1.08,1.12,1.19||0", false},  // only two gears
        {"1|9.8|0.91|6|0|1.5|1,1,1,1,1|3|5|0.25,0,0|1.78|2|1.06,1.08,1.12,1.19||0", false},
    };
    // An unusable record gives an empty optional, not an exception.
    for (const auto& [record, isGood] : cases) EXPECT_EQ(GhostHistory::Read(record).has_value(), isGood) << record;
    EXPECT_EQ(GhostHistory::Read("a|1,0,2|1E-05")->actionTime, 0.00001f);
    EXPECT_FALSE(GhostHistory::Read("e|1,0,2|2.5|3|1|4|7.5")->moveParam) << "only the first turn has it";
    // Too few values are replaced by the defaults and the record stays valid, whereas a value that
    // isn't a number, like the x in the table, rejects the whole record.
    EXPECT_EQ(GhostHistory::Read("d|1,0,2|0|0.5|1,1,0,0,1,1|3").value().moveParam, GhostHistory::MoveParam{}) << "one value is missing";
    EXPECT_EQ(*GhostHistory::Read("D|1,0,2|0|2.5|3|9")->timeSpeedMax, 2.5f);
}

}  // namespace pimlo

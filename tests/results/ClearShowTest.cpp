/*
 * Opens the bonus banner of a perfect run, sends it totals as events and reads its number and its
 * counting sound after a fixed number of frames.
 */
#include "../ui/GameDesk.h"
#include "core/events/EventCreator.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "results/PanelGameClearShow.h"

namespace pimlo {

/// The banner after a perfect run, which counts up the bonus.
struct ClearShow : GameDesk {
    ClearShow() {
        PopupControl::OpenPopup<PanelGameClearShow>(TYPE_POPUP::gameClearShow)->Init(true);
        Frames(10);
    }
    static engine::SceneObject& Banner() { return engine::world.FindComponent<PanelGameClearShow>()->Owner(); }
    static std::string Number() { return Part(Banner(), "Bonus")->Get<engine::Label>()->Text(); }
    static bool IsHeard() { return Part(Banner(), "Counts")->Get<engine::AudioSource>()->IsPlaying(); }
    static void Tell(int total, bool first, bool final) { G::DispatchEvent(EventCreator::BonusScoreEvent(total, total, first, final)); }
};

TEST_F(ClearShow, CountsToEachGoalInAboutASecond) {
    EXPECT_TRUE(Part(Banner(), "Perfect")->IsActive());
    EXPECT_FALSE(Part(Banner(), "Clear")->IsActive());
    Tell(600, true, false);
    // Half of the 65 frames or so that a goal is given brings half of the amount: 300 of 600.
    Frames(30);
    EXPECT_EQ(Number(), "+300");
    EXPECT_TRUE(IsHeard());
    Frames(35);
    EXPECT_EQ(Number(), "+600");
    EXPECT_TRUE(IsHeard());  // the final amount has not been told yet
    Tell(1200, false, true);
    // The same final goal told twice must neither raise the number above 1,200 nor keep the sound
    // going.
    Tell(1200, false, true);
    Frames(65);
    EXPECT_EQ(Number(), "+1,200");
    EXPECT_FALSE(IsHeard());
}

TEST_F(ClearShow, ASmallBonusIsCountedBeforeItCouldBeHeard) {
    Tell(5, true, true);
    Frames(60);
    // Even a count of 5 has to end on its exact goal.
    EXPECT_EQ(Number(), "+5");
    EXPECT_FALSE(IsHeard());
}

}  // namespace pimlo

#include "engine/audio/Speakers.h"
#include "modes/StageRunTest.h"
#include "sound/Loudness.h"
#include "sound/SoundFile.h"

namespace pimlo {

/// Taps, coins and voices sound together in a run. Their sum must stay near the music's level and below full scale.
TEST_F(StageRunTest, EffectsStayNearTheMusic) {
    const std::string file = folder + "/run.wav";
    engine::Speakers::Record(file);
    ASSERT_TRUE(Run(3, true));
    engine::Speakers::Close();
    const band::Stereo heard = band::LoadSound(file);
    const band::Loudness loudness(heard);
    EXPECT_LT(loudness.Loudest() - loudness.Whole(), 6) << "at " << loudness.LoudestAt() << " s";
    EXPECT_NEAR(loudness.Whole(), -18, 2);
    EXPECT_LT(heard.Peak(), 1);
}

}  // namespace pimlo

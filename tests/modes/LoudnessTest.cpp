#include "data/storage/UserStorage.h"
#include "engine/audio/Speakers.h"
#include "modes/StageRunTest.h"
#include "sound/Loudness.h"
#include "sound/SoundFile.h"

namespace pimlo {

/// Taps, coins and voices sound together in a run. Their sum must stay below full scale, and the music well below them.
TEST_F(StageRunTest, EffectsStandOutFromTheMusic) {
    const auto record = [this](float music) {
        UserStorage::Setting::bgmVolume = music;
        const std::string file = folder + "/run.wav";
        engine::Speakers::Record(file);
        player = {};
        EXPECT_TRUE(Run(3, true));
        engine::Speakers::Close();
        world.Clear();
        return band::LoadSound(file);
    };
    const band::Stereo heard = record(1);
    const band::Loudness all(heard), effects(record(0));
    EXPECT_LT(heard.Peak(), .9);
    EXPECT_NEAR(all.Whole(), -19, 1.5);
    EXPECT_LT(all.Loudest() - all.Whole(), 6) << "at " << all.LoudestAt() << " s";
    EXPECT_LT(all.Whole() - effects.Whole(), 2) << "the music drowns the effects";
}

}  // namespace pimlo

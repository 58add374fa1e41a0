/*
 * Checks how a label counts from one number to another in frames of 0.02 seconds. Init sets the
 * start, Plus adds to it, and the callback given to Plus tells the end. The fixture puts the label
 * and its actor on one object, and the tests run frames and compare the written text.
 */
#include "../GameDesk.h"
#include "engine/template/Template.h"
#include "engine/ui/Label.h"
#include "ui/widgets/NumberPlusActor.h"

namespace pimlo {

/// A label that counts to new numbers.
struct NumberPlusActorTest : GameDesk {
    NumberPlusActorTest() {
        engine::Problems problems;
        engine::Template::AddText("folder Test\nNumber\n    + Label\n    + NumberPlusActor lblNumber=.", problems);
        auto& made = engine::UiRoot::AddChild(*panel, *engine::Resources::Load<engine::Template>("Test/Number"));
        number = made.Get<NumberPlusActor>();
        label = made.Get<engine::Label>();
        Frames(1, 0.02f);
    }
    NumberPlusActor* number;
    engine::Label* label;
};

/// At 50 frames a second.
TEST_F(NumberPlusActorTest, Counts) {
    struct Case {
        const char* what;
        double from, plus;
        float duration;
        std::vector<int> pauses;
        int frames;  // after the first step, which comes at once
        const char* then;
        int end;  // the frame in which the end is told
    };
    // 1000 in 0.8 seconds makes 40 steps of 25, and the first comes inside Plus, so 25 stands at
    // frame 0. The count from 450 goes by 11 and would show 681 at frame 20 without the pause at
    // 600. The sum above 3e9 exceeds a signed 32-bit integer, and a float would lose the 10.
    for (const Case& c :
         {Case{"up", 0, 1000, 0.8f, {}, 0, "25", 40}, Case{"up, to the end", 0, 1000, 0.8f, {}, 39, "1,000", 40},
          Case{"not below its start, and with one pause", 450, 550, 1, {300, 600}, 20, "600", 76},
          Case{"down", 1000, -300, 0.8f, {}, 60, "700", 40}, Case{"by nothing", 7, 0, 0.8f, {}, 0, "7", 0},
          Case{"in no time", 0, 5, 0, {}, 0, "5", 1}, Case{"a fortune, by a little", 3e9, 10, 0.8f, {}, 50, "3,000,000,010", 40}}) {
        SCOPED_TRACE(c.what);
        int frame = 0, end = -1;
        std::string shown;
        number->Init(c.from);
        number->Plus(c.plus, c.duration, c.pauses, [&] { end = frame; });
        while (frame < 120) {
            // The text is read before the frame number grows, so an end of 0 means that the
            // callback ran inside Plus.
            if (frame == c.frames) shown = label->Text();
            ++frame;
            Frames(1, 0.02f);
        }
        EXPECT_EQ(shown, c.then);
        EXPECT_EQ(end, c.end);
    }
}

TEST_F(NumberPlusActorTest, CountsAddUpAndOutliveTheirPanelsSleep) {
    number->Init(0);
    number->Plus(1000);
    Frames(10, 0.02f);
    // The first count is still running, and the new one must add to its target of 1,000, not to
    // the number shown.
    number->Plus(500);
    Frames(60, 0.02f);
    EXPECT_EQ(label->Text(), "1,500");
    number->Plus(100);
    Frames(3, 0.02f);
    number->Owner().SetActive(false);
    bool hasEnded = false;
    // On an inactive object the end is told at once, and 1,500 + 100 + 100 must stand as soon as
    // it wakes.
    number->Plus(100, [&] { hasEnded = true; });
    EXPECT_TRUE(hasEnded) << "whoever waits for it must not wait for ever";
    number->Owner().SetActive(true);
    EXPECT_EQ(label->Text(), "1,700");
    Frames(1, 0);
    number->Plus(-700);
    Frames(60, 0);  // the game stands still
    EXPECT_EQ(label->Text(), "1,000");
}

}  // namespace pimlo

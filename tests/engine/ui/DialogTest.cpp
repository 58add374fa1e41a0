/*
 * Opens each example dialog from its template, lets its tweens run, and checks what is painted and
 * what a finger would touch. Open builds the dialog and starts the tweens, Frames from the fixture
 * lets time pass, and Quads and Ends report the outcome. Both tests run once for each template
 * named at the end of the file.
 */
#include <gmock/gmock.h>
#include "Desk.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/paint/PaintList.h"
#include "engine/ui/touch/TouchRouter.h"
#include "engine/ui/tween/UiTween.h"

namespace engine {

/// Treats the templates of panels as the game does: hides the direct children for some frames, shows them again, plays their tweens, and
/// closes the panel by playing the tweens backwards.
struct DialogTest : Desk, testing::WithParamInterface<const char*> {
    void Open() {
        dialog = &UiRoot::AddChild(*root, *Resources::Load<Template>(GetParam()));
        for (SceneObject& child : dialog->Children())
            for (UiTween* tween : child.GetAll<UiTween>()) tweens.push_back(tween);
        // The tween that ends last, counting its delay, reports to an Ear, so one note stands for
        // the end of the whole movement.
        auto longest = [](UiTween* a, UiTween* b) { return a->delay + a->duration < b->delay + b->duration; };
        (*std::max_element(tweens.begin(), tweens.end(), longest))->onFinished.Set({&world.Create("Ear").Add<Ear>(), &Ear::Note});
        // The tweens are switched off before the children are hidden, so that none has advanced by
        // the time Play starts them together.
        for (UiTween* tween : tweens) tween->SetEnabled(false);
        for (SceneObject& child : dialog->Children()) child.SetActive(false);
        Frames(3);
        for (SceneObject& child : dialog->Children()) child.SetActive(true);
        Play(true);
    }
    void Play(bool forward) {
        // Only forward play resets the tweens. Backward play has to start from where they stand.
        if (forward)
            for (UiTween* tween : tweens) tween->ResetToBeginning();
        for (UiTween* tween : tweens) tween->Play(forward);
    }
    // Each call of Note adds the five characters of "note ", so ten characters mean two ends.
    int Ends() { return int(world.FindComponent<Ear>()->heard.size() / 5); }
    std::size_t Quads() {
        // The list is brought up to date first, so Panels is current only after a call of Quads.
        list.Update(*root->Get<UiRoot>(), {});
        return list.Quads().size();
    }
    SceneObject* dialog;
    std::vector<UiTween*> tweens;
    PaintList list;
};

TEST_P(DialogTest, OpensWithinHalfASecondAndCloses) {
    Open();
    // 30 frames of 1/60 second are the half second allowed.
    Frames(30);
    EXPECT_EQ(Ends(), 1);
    EXPECT_GT(Quads(), 20u);
    for (const PaintList::Panel& panel : list.Panels()) EXPECT_EQ(panel.alpha, 1);
    std::size_t open = Quads();
    Play(false);
    Frames(5);
    EXPECT_EQ(Quads(), open) << "it goes before one's eyes";
    Frames(25);
    // One end from opening and one from closing.
    EXPECT_EQ(Ends(), 2);
    const bool isWholeScreen = dialog->Child("Wall");  // stays until the panel is destroyed
    EXPECT_TRUE(isWholeScreen || Quads() < 80) << Quads();
}

/// No button may be covered by something else.
TEST_P(DialogTest, EveryButtonIsTouchedWhereItIsSeen) {
    Open();
    Frames(40);
    UiPanel* window = nullptr;
    int seen = 0;
    for (Button* button : dialog->GetAllBelow<Button>()) {
        Vec3 at = button->Owner().Position();
        window = button->Owner().GetAbove<UiPanel>();
        std::array<Vec3, 4> clip = window->ClipCorners();
        // Corners 0 and 2 lie opposite each other and give the lower and upper limits. A button
        // scrolled out of its window cannot be touched and is skipped.
        bool isInside = at.x > clip[0].x && at.x < clip[2].x && at.y > clip[0].y && at.y < clip[2].y;
        if (window->IsClipping() && !isInside) continue;
        ++seen;
        // One world unit is 360 pixels, half the screen's height, and the origin is the screen's
        // centre: (0.5, -0.25) becomes (820, 270).
        SceneObject* touched = TouchRouter::ObjectAt(Vec2(at) * 360.f + Vec2(640, 360));
        EXPECT_EQ(touched, &button->Owner()) << button->Owner().name << " lies under " << (touched ? touched->name : "nothing");
    }
    // Without this the test would pass if the loop had skipped every button.
    EXPECT_GT(seen, 0);
}

INSTANTIATE_TEST_SUITE_P(Examples, DialogTest,
                         testing::Values("Examples/LeaveRace", "Examples/BuyCoins", "Examples/Friends", "Examples/CoinShop",
                                         "Examples/StageReady", "Examples/NewFriend", "Examples/Settings"));

}  // namespace engine

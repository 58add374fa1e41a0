/*
 * Moves a row of three items past a mark and counts the events that the player sends through the
 * dispatcher. The dispatcher has to exist before a listener is added and before the player runs.
 */
#include <gtest/gtest.h>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "ui/widgets/UIHitSoundPlayer.h"

using namespace pimlo;
using engine::world;

namespace {

struct Ear : engine::Object {
    void OnTick(EUIEvent&) { ++ticks; }
    int ticks = 0;
};

}  // namespace

TEST(UIHitSoundPlayer, TicksOnceForEveryItemThatPasses) {
    engine::Problems problems;
    engine::Template::AddText("folder Test\nList\n    + ChapterDragSoundPlayer hitTarget=Mark checkX=1\n    Mark at=2,5,0\n", problems);
    auto& player = *engine::Resources::Load<engine::Template>("Test/List")->Instantiate().Get<ChapterDragSoundPlayer>();
    G::ED = std::make_unique<EventDispatcher>();
    Ear ear;
    G::ED->AddEventListener(PimloEventType::CHANGE_CHAPTER_FOCUS, &ear, &Ear::OnTick);

    std::vector<engine::Ref<engine::SceneObject>> items;
    for (int i = 0; i < 3; ++i) items.push_back(&world.Create("item"));
    player.Init(items, items[0]);
    player.Play();
    // The items stand 2 apart and slide left by 0.05 a frame. The mark is at x 2, so item 1 passes
    // it near shift 0 and item 2 near shift -2.
    for (float shift = 2; shift > -3; shift -= .05f) {
        for (int i = 0; i < 3; ++i) items[i]->SetPosition({shift + 2 * float(i), 0, 0});
        world.Frame(.02f);
    }
    EXPECT_EQ(ear.ticks, 2);  // the first one was there already
    // The scene goes while the dispatcher still exists, and the dispatcher goes before its
    // listener leaves scope.
    world.Clear();
    G::ED.reset();
}

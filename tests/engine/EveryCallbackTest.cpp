// Any callback may destroy its own object or others before it returns.
#include <gmock/gmock.h>
#include "engine/motion/Animation.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/ValueTween.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/list/WrapContent.h"
#include "engine/ui/tween/Tweens.h"

namespace engine {

namespace {

/// Destroys or hides something when called (`way` selects what), then uses its own members, which must still be valid.
class Bomb : public Component {
public:
    struct Description;
    void Explode();
    void Changed(float) { Explode(); }
    void Completed(Sequence&) { Explode(); }
    void Filled(SceneObject&, int) { Explode(); }
    Routine Wait() {
        // The condition itself explodes, so the routine may be destroyed while it is being asked.
        // The comma makes it true, so a routine that survives goes on and explodes a second time.
        co_await Until([this] { return Explode(), true; });
        Explode();
    }
    Routine Once() {
        // Lives in the coroutine's frame, and 50 characters are too many for the string's internal
        // buffer. Reading it after the explosion shows that a running routine isn't freed under
        // its own feet.
        std::string local(50, 'x');
        co_await FrameEnd{};
        Explode();
        EXPECT_EQ(local.size(), 50u);
    }
    // Each of the three explodes only if `hears` selects it, so one contact callback is tested at
    // a time. With -1 none of them does.
    void OnTriggerEnter(Collider&) override { hears == 0 ? Explode() : void(); }
    void OnTriggerStay(Collider&) override { hears == 1 ? Explode() : void(); }
    void OnTriggerExit(Collider&) override { hears == 2 ? Explode() : void(); }

    // Shared by both bombs. The test sets them anew for each combination.
    static inline int way, explosions;
    int hears = -1;  // contact callback that explodes: 0 enter, 1 stay, 2 exit
    // The bomb owns its sequence, so destroying the bomb may release the sequence while that is
    // still calling `completed`.
    std::shared_ptr<Sequence> sequence;

private:
    std::string memory = std::string(50, 'm');  // read after the explosion, where the sanitizer would report freed memory
};
// Makes Explode() callable by name, which the delayed call, Send() and the clip's event need.
DESCRIBE(Bomb) { OPERATIONS(Explode); }

void Bomb::Explode() {
    ++explosions;
    // Object, parent and neighbour are looked up before anything is destroyed. The neighbour of
    // "left" is "right" and the other way round.
    SceneObject &object = Owner(), *parent = object.Parent();
    SceneObject* neighbour = parent ? parent->Child(object.name == "left" ? "right" : "left") : nullptr;
    // Destroy() and DestroyNow() are both tried on the object, the component and the parent,
    // because the immediate form is the harder one for a caller that is still running.
    switch (way) {
        case 0:
            world.Destroy(object);
            break;
        case 1:
            world.DestroyNow(object);
            break;
        case 2:
            world.Destroy(*this);
            break;
        case 3:
            world.DestroyNow(*this);
            break;
        case 4:
            parent ? world.Destroy(*parent) : void();
            break;
        case 5:
            parent ? world.DestroyNow(*parent) : void();
            break;
        case 6:
            neighbour ? world.DestroyNow(*neighbour) : void();
            break;
        case 7:
            object.SetActive(false);
            break;
        case 8:
            world.LoadScene("Empty");
            break;
    }
    EXPECT_EQ(memory.size(), 50u);
    EXPECT_FALSE(Owner().name.empty());
}
// Must equal the number of cases in Explode(). A case added there isn't run until this is raised.
constexpr int ways = 9;

/// Runs frames and moves the visitors, since contacts are only tested for moving objects.
void Go(int frames) {
    while (frames--) {
        // The steps are tiny, .01 in ten frames, so a visitor stays in contact while it moves.
        for (SceneObject* visitor : world.FindAllTagged("visitor")) visitor->Move({0.001f, 0, 0});
        world.Frame(0.01f);
    }
}

void Touching(Bomb& bomb, int contact) {
    bomb.hears = contact;
    bomb.Owner().Add<BoxCollider>().SetTrigger(true);
    bomb.Owner().Add<SphereCollider>();
    // Created without a parent, so it survives when the bomb's parent is destroyed.
    SceneObject& visitor = world.Create("visitor");
    visitor.tag = "visitor";
    visitor.Add<BoxCollider>();
    visitor.SetPosition(bomb.Owner().Position());
}

/// A kind of callback, and how to make it call Bomb::Explode().
struct Kind {
    const char* name;
    // Some kinds explode while they are being armed, others only in the frames that follow. The
    // bomb may therefore be gone when this returns.
    void (*arm)(Bomb&);
};
const Kind kinds[] = {
    {"routine", [](Bomb& bomb) { bomb.StartRoutine(bomb.Once()); }},
    {"free routine", [](Bomb& bomb) { bomb.StartFreeRoutine(bomb.Once()); }},
    {"condition", [](Bomb& bomb) { bomb.StartRoutine(bomb.Wait()); }},
    {"delayed call", [](Bomb& bomb) { bomb.CallLater("Explode", 0); }},
    {"operation by name", [](Bomb& bomb) { bomb.Owner().Send("Explode"); }},
    {"click",
     [](Bomb& bomb) {
         auto& button = bomb.Owner().Add<Button>();
         button.onClick.Add(&bomb, &Bomb::Explode);
         button.OnClick();
     }},
    {"check box",
     [](Bomb& bomb) {
         auto& box = bomb.Owner().Add<CheckBox>();
         box.onChange.Add(&bomb, &Bomb::Explode);
         box.Switch();
     }},
    {"progress bar",
     [](Bomb& bomb) {
         // Held by a Ref because the frame below may remove it: in way 4 the left bomb has already
         // asked for the destruction of the common parent.
         Ref<ProgressBar> bar = &bomb.Owner().Add<ProgressBar>();
         bar->onChange.Add(&bomb, &Bomb::Explode);
         world.Frame(0.01f);
         if (bar) bar->SetValue(0.7f);
     }},
    {"list",
     [](Bomb& bomb) {
         for (int i = 0; i < 3; ++i) world.Create("row", &bomb.Owner());
         Ref<WrapContent> list = &bomb.Owner().Add<WrapContent>();
         list->onFill = {&bomb, &Bomb::Filled};
         world.Frame(0.01f);
         if (list) list->Refresh();
     }},
    {"panel tween",
     [](Bomb& bomb) {
         auto& tween = bomb.Owner().Add<TweenScale>();
         // Two frames of .01 s, so the end falls well within the ten frames that the test runs.
         tween.duration = 0.02f;
         tween.onFinished.Add(&bomb, &Bomb::Explode);
     }},
    {"sequence",
     [](Bomb& bomb) {
         bomb.sequence = std::make_shared<Sequence>();
         bomb.sequence->Insert(0, Tween::Y(bomb.Owner(), 1, 0.02f));
         bomb.sequence->completed = {&bomb, &Bomb::Completed};
         bomb.sequence->Restart();
     }},
    {"value",
     [](Bomb& bomb) {
         ValueTween::Start(bomb.Owner(), "v", 0, 1, 0.02f, Ease::linear, {&bomb, &Bomb::Changed});
     }},
    {"end of a value",
     [](Bomb& bomb) {
         ValueTween::Start(bomb.Owner(), "v", 0, 1, 0.02f, Ease::linear, {}, {&bomb, &Bomb::Explode});
     }},
    {"clip",
     [](Bomb& bomb) {
         auto& animation = bomb.Owner().Add<Animation>();
         animation.AddClip(*Resources::Load<AnimationClip>("Test/Tick"));
         animation.Play("Tick");
     }},
    {"enter", [](Bomb& bomb) { Touching(bomb, 0); }},
    {"stay", [](Bomb& bomb) { Touching(bomb, 1); }},
    {"leave",
     [](Bomb& bomb) {
         Touching(bomb, 2);
         Ref<SceneObject> object = &bomb.Owner();
         // Contact must exist before it can end. These frames also run the other bomb's callbacks:
         // when "right" is armed, "left" has been moved away and its exit may destroy "right",
         // hence the check.
         Go(2);
         if (object) object->Move({0, 50, 0});
     }},
};

}  // namespace

TEST(EveryCallback, MayEndWhatItLikes) {
    Problems problems;
    // Tick serves the clip kind, and Empty is the scene that way 8 loads.
    Template::AddText("folder Test\nTick = AnimationClip length=.05\n    events\n        - at=.02 call=Explode\nfolder Scenes\nEmpty\n",
                      problems);
    EXPECT_THAT(problems.lines, testing::IsEmpty());
    for (const Kind& kind : kinds) {
        for (Bomb::way = 0; Bomb::way < ways; ++Bomb::way) {
            SCOPED_TRACE(testing::Message() << kind.name << ", way " << Bomb::way);
            Bomb::explosions = 0;
            SceneObject& parent = world.Create("parent");
            Ref<Bomb> bombs[] = {&world.Create("left", &parent).Add<Bomb>(), &world.Create("right", &parent).Add<Bomb>()};
            // Keeps the two bombs and their visitors apart, so that each only touches its own
            // visitor.
            bombs[1]->Owner().SetPosition({5, 0, 0});
            for (auto& bomb : bombs) {
                // Arming the left bomb may already have destroyed or hidden the right one.
                if (bomb && bomb->IsActive()) kind.arm(*bomb);
            }
            Go(10);
            // Without this, a kind whose callback is not called at all would pass.
            EXPECT_GT(Bomb::explosions, 0);
            world.Clear();
        }
    }
}

}  // namespace engine

// Any callback may create, move, hide or destroy any object. Each component checks that its own callbacks come in the right order.
#include <cstdlib>
#include <random>
#include "engine/scene/Actor.h"
#include "engine/template/Describe.h"

using namespace engine;

namespace {

/// Performs random actions on a crowd of objects; `left` is how many more are allowed.
struct Mischief {
    void Begin(unsigned seed);
    void Do();
    // Gives 0 to sides - 1; `sides` must be above 0.
    int Dice(int sides) { return int(random() % unsigned(sides)); }
    SceneObject* Anyone();

    std::minstd_rand random;
    // Refs turn empty when their object is destroyed; Anyone() clears them out as it meets them.
    std::vector<Ref<SceneObject>> crowd;
    // `depth` counts nested calls of Do(), and `awake` the imps that have woken but not yet ended.
    int left = 0, depth = 0, awake = 0;
} mischief;

/// Performs random actions in each of its callbacks.
class Imp : public Component {
public:
    struct Description;
    // An imp that woke must have had its OnDestroy before it is freed. One that never woke needs
    // none.
    ~Imp() override { EXPECT_TRUE(!isAwake || isDead) << "freed without its end"; }

    Routine Wander() {
        // Long enough to need its own memory in common libraries, so a routine that is dropped
        // without being cleaned up shows as a leak.
        std::string own(40, 'o');
        for (;;) {
            co_await Frames{mischief.Dice(3)};
            // A routine bound to its component must not run on while the object is inactive.
            Check(Owner().IsActive());
            mischief.Do();
            if (mischief.Dice(5) == 0) co_await Nest(2);
            if (mischief.Dice(9) == 0) co_return;
        }
    }
    // Awaits itself, from 2 down to 0, so that destruction can hit a whole chain of waiting
    // routines.
    Routine Nest(int depth) {
        std::string own(40, 'n');
        co_await FrameEnd{};
        mischief.Do();
        if (depth) co_await Nest(depth - 1);
        // The condition does mischief too, so it may destroy the imp whose routine is waiting.
        co_await Until([&] {
            mischief.Do();
            return mischief.Dice(2) == 0;
        });
        EXPECT_EQ(own.size(), 40u);
    }
    Routine Drift() {
        co_await Seconds{0.02f};
        // This routine is started as a free one, so it only requires that the imp has not ended,
        // not that it is active.
        Check(true);
        mischief.Do();
    }
    void Called() { Check(true), mischief.Do(); }

protected:
    void Awake() override {
        Check(!isAwake && Owner().IsActive());
        // Here and in the callbacks below the flags change before Act(), since Act() may lead
        // straight back into another callback of this imp. OnEnable, for one, may disable it, and
        // OnDisable then expects isOn.
        isAwake = true;
        ++mischief.awake;
        Act();
    }
    void OnEnable() override {
        Check(isAwake && !isOn && IsActive());
        isOn = true;
        Act();
    }
    void Start() override {
        // Start must not come in the frame in which the imp was made.
        Check(isOn && !isStarted && IsActive() && world.frame > born);
        isStarted = true;
        Act();
    }
    void Update() override {
        Check(isOn && isStarted && IsActive());
        Act();
    }
    void LateUpdate() override {
        Check(isOn && isStarted);
        Act();
    }
    void OnDisable() override {
        Check(isAwake && isOn);
        isOn = false;
        Act();
    }
    void OnDestroy() override {
        // Being switched off must come before the end.
        Check(isAwake && !isOn);
        isDead = true;
        --mischief.awake;
        Act();
    }

private:
    void Check(bool holds) { EXPECT_TRUE(holds && !isDead); }
    void Act() {
        mischief.Do();
        EXPECT_EQ(memory.size(), 30u);  // the sanitizer reports it here if this object was freed too early
    }

    bool isAwake = false, isOn = false, isStarted = false, isDead = false;
    std::uint32_t born = world.frame;
    std::string memory = std::string(30, 'm');
};
DESCRIBE(Imp) { OPERATIONS(Called); }

void Mischief::Begin(unsigned seed) {
    random.seed(seed);
    crowd.clear();
}

// Returns a random living object, or null if there is none. An empty Ref is overwritten by the
// last one and the list shortened, so the loop ends.
SceneObject* Mischief::Anyone() {
    while (!crowd.empty()) {
        Ref<SceneObject>& one = crowd[std::size_t(Dice(int(crowd.size())))];
        if (one) return one.Get();
        one = crowd.back();
        crowd.pop_back();
    }
    return nullptr;
}

void Create(SceneObject* parent) {
    if (mischief.crowd.size() >= 60) return;
    SceneObject& made = world.Create("imp", mischief.Dice(2) ? parent : nullptr);
    // Entered before the imps are added, as their Awake may already do mischief to this object.
    mischief.crowd.push_back(&made);
    made.Add<Imp>();
    if (mischief.Dice(2)) made.Add<Imp>();
}

void Mischief::Do() {
    // Only one call in three acts. Callbacks call Do() again, so the nesting limit and the budget
    // in `left` keep the chain finite.
    if (left <= 0 || depth > 6 || Dice(3)) return;
    --left;
    ++depth;
    SceneObject *one = Anyone(), *other = Anyone();
    Imp* imp = one ? one->Get<Imp>() : nullptr;
    int what = Dice(21);
    // Draws 0 to 3 create, 4 and 5 destroy, 6 and 7 hide, 8 to 10 show, and 11 and 12 move.
    // Without any object it creates one at the top.
    if (what < 4 || !one) {
        Create(one);
    } else if (what == 4) {
        world.Destroy(*one);
    } else if (what == 5) {
        world.DestroyNow(*one);
    } else if (what < 8) {
        one->SetActive(false);
    } else if (what < 11) {
        one->SetActive(true);
    } else if (what < 13) {
        // An object must not move under its own descendant, which would close the tree into a
        // loop.
        if (!other || !other->IsBelow(*one)) one->SetParent(Dice(3) ? other : nullptr, Placing(Dice(3)));
    } else if (what == 13) {
        one->Add<Imp>();
    } else if (what == 14) {
        one->SetPosition({float(Dice(9)), 0, 0});
    } else if (what == 20) {
        world.Keep(*one);
    } else if (imp) {
        switch (what) {
            case 15:
                imp->SetEnabled(!imp->IsEnabled());
                break;
            case 16:
                imp->StartRoutine(imp->Wander());
                break;
            case 17:
                imp->StartFreeRoutine(imp->Drift()), imp->CallLater("Called", 0.03f);
                break;
            case 18:
                Dice(2) ? imp->StopRoutine("Wander") : imp->CancelCalls();
                break;
            case 19:
                Dice(2) ? world.Destroy(*imp) : world.DestroyNow(*imp);
                break;
        }
    }
    --depth;
}

}  // namespace

/// The environment variable MISCHIEF_ROUNDS sets the number of rounds.
TEST_F(SceneTest, AnyHookMayDoAnything) {
    const char* wanted = std::getenv("MISCHIEF_ROUNDS");
    unsigned rounds = wanted ? unsigned(std::atoi(wanted)) : 2000;
    // The round is the seed, and the loop stops at the first failure, so the trace names the round
    // to look at.
    for (unsigned round = 1; round <= rounds && !HasFailure(); ++round) {
        SCOPED_TRACE(testing::Message() << "round " << round);
        mischief.Begin(round);
        for (int frame = 0; frame < 30; ++frame) {
            // The budget is renewed for each frame and shared by the calls here and those within
            // callbacks.
            mischief.left = 40;
            for (int i = 0; i < 5; ++i) mischief.Do();
            Go();
        }
        // Without a budget, callbacks that run during the clearing create nothing new, so the
        // counts below must reach zero.
        mischief.left = 0;
        world.Clear();
        EXPECT_EQ(world.RoutineCount(), 0u);
        EXPECT_EQ(mischief.awake, 0);
    }
}

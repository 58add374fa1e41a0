// Cost of objects, their updates, routines and templates.
#include <vector>
#include "Counts.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

namespace engine {

namespace {

// Has no Update(), so the 9,000 of them show what idle components cost in a frame.
class Still : public Component {
    struct Description;
};
DESCRIBE(Still) {}

// Changes its object's position in each update, so matrices have to follow. Its routines differ in
// what they wait for: the next frame, a time, or a condition.
class Mover : public Component {
    struct Description;

public:
    Routine EveryFrame() {
        for (;;) co_await Frames{};
    }
    Routine EveryTenth() {
        for (;;) co_await Seconds{0.1f};
    }
    Routine Asking() {
        // The condition holds at checks 10, 20, 30 and so on, so nine checks of ten leave the
        // routine waiting.
        for (;;) co_await Until([this] { return ++polls % 10 == 0; });
    }
    // Ends after one wait, which makes starting and ending a routine the main cost.
    Routine Once() { co_await Frames{}; }

protected:
    void Update() override { Owner().SetLocalPosition(Owner().LocalPosition() + Vec3(world.deltaTime, 0, 0)); }

private:
    int polls = 0;
};
DESCRIBE(Mover) {}

/// 10,000 objects: 1,000 things with nine parts each. In every other thing one part moves, and 200 of those also run a routine.
struct Crowd {
    explicit Crowd(bool wholeThingsMove = false) {
        for (int i = 0; i < 1000; ++i) {
            SceneObject& top = world.Create("thing");
            for (int part = 0; part < 9; ++part) {
                SceneObject& child = world.Create("part", &top);
                child.SetLocalPosition({0, float(part), 0});
                child.Add<Still>();
                parts.push_back(&child);
            }
            // Odd numbers get a mover, 500 in total. It sits on the ninth part, just added, or on
            // the top object, which carries its nine parts along.
            if (i % 2) movers.push_back(&(wholeThingsMove ? top : *parts.back()).Add<Mover>());
        }
        for (int i = 0; i < 200; ++i) {
            Mover& mover = *movers[std::size_t(i)];
            // Of the 200 routines, 50 wait for each frame, 50 ask a condition and 100 wait for a
            // tenth of a second.
            mover.StartRoutine(i % 4 == 0 ? mover.EveryFrame() : i % 4 == 1 ? mover.Asking() : mover.EveryTenth());
        }
        // Runs 1.7 seconds of game time, so that the routines are under way and first-time work is
        // done before anything is measured.
        for (int i = 0; i < 100; ++i) world.Frame(1 / 60.f);
    }
    ~Crowd() { world.Clear(); }

    std::vector<SceneObject*> parts;
    std::vector<Mover*> movers;
};

/// A frame in which 500 parts move, and their world matrices are read as for drawing.
void Frame(benchmark::State& state) {
    const Crowd crowd;
    // Declared after the crowd, so it is created later and destroyed earlier: building and
    // clearing the crowd stay outside its lifetime.
    const Counts counts(state);
    for (auto _ : state) {
        world.Frame(1 / 60.f);
        // The result is not used otherwise, and without DoNotOptimize the compiler could drop the
        // reading.
        for (const Mover* mover : crowd.movers) benchmark::DoNotOptimize(mover->Owner().WorldMatrix());
    }
}
BENCHMARK(Frame)->Unit(benchmark::kMicrosecond);

/// The same, but whole things move: 5,000 world matrices change, and those of all parts are read.
void FrameOfWholeThings(benchmark::State& state) {
    const Crowd crowd(true);
    const Counts counts(state);
    for (auto _ : state) {
        world.Frame(1 / 60.f);
        for (const SceneObject* part : crowd.parts) benchmark::DoNotOptimize(part->WorldMatrix());
    }
}
BENCHMARK(FrameOfWholeThings)->Unit(benchmark::kMicrosecond);

void FrameWithNewRoutines(benchmark::State& state) {
    const Crowd crowd;
    const Counts counts(state);
    for (auto _ : state) {
        // These 20 come on top of the 200 lasting routines. Each ends after its one wait, so they
        // do not pile up from frame to frame.
        for (std::size_t i = 0; i < 20; ++i) crowd.movers[i]->StartRoutine(crowd.movers[i]->Once());
        world.Frame(1 / 60.f);
    }
}
BENCHMARK(FrameWithNewRoutines)->Unit(benchmark::kMicrosecond);

void FindANameThatIsNotThere(benchmark::State& state) {
    const Crowd crowd;
    // No object has this name, so the search cannot stop early at a match.
    for (auto _ : state) benchmark::DoNotOptimize(world.Find("nobody"));
}
BENCHMARK(FindANameThatIsNotThere)->Unit(benchmark::kMicrosecond);

// ---- templates

class Picture : public Component {
    friend struct Description;

public:
    struct Description;
    std::string name;
    Vec3 size{0};
    Colour colour;
    float alpha = 1;
    int depth = 0;
    Ref<SceneObject> anchor;
};
// The template text below sets these fields by the names listed here, as in size=4,1,4.
DESCRIBE(Picture) { FIELDS(name, size, colour, alpha, depth, anchor); }

class Press : public Component {
public:
    struct Description;
    Callback<> onClick;
};
DESCRIBE(Press) { Field("onClick", &Press::onClick); }

class Block : public Component {
public:
    struct Description;
    void OnTap() {}
    int kind = 0;
    std::vector<Ref<SceneObject>> marks;
    Ref<Press> press;
};
// Listing OnTap as an operation lets the text name it as a target, as in onClick=Block.OnTap.
DESCRIBE(Block) {
    FIELDS(kind, marks, press);
    OPERATIONS(OnTap);
}

// Indentation makes an object a child of the one above, and a line with "+" adds a component to
// it. The folder and the first object together give the path "Benchmark/Block" used for loading.
constexpr const char* text = R"(
folder Benchmark
Block tag=block
    + Block kind=4 marks=Left,Right press=Body/Button
    Body at=0,1,0
        + Picture name=block_flat size=4,1,4 colour=C8A070
        Button
            + Press onClick=Block.OnTap
            + Picture name=button depth=3 alpha=0.5 anchor=Body
    Left at=-2,0,0
        + Picture name=rail
    Right at=2,0,0
        + Picture name=rail
)";

/// Creates 1,000 copies of a template with five objects and six components.
void ThousandCopies(benchmark::State& state) {
    Problems problems;
    // Has to come before Load(), whose result is dereferenced at once.
    Template::AddText(text, problems);
    const Template& block = *Resources::Load<Template>("Benchmark/Block");
    const Counts counts(state);
    for (auto _ : state) {
        SceneObject& parent = world.Create("track");
        for (int i = 0; i < 1000; ++i) block.Instantiate({float(i), 0, 0}, noRotation, &parent);
        // Clearing is not timed. It also removes the parent, which is why each iteration creates a
        // new one.
        state.PauseTiming();
        world.Clear();
        state.ResumeTiming();
    }
}
BENCHMARK(ThousandCopies)->Unit(benchmark::kMillisecond);

// Copies are made once, before the measuring. Switching the parent affects the 5,000 objects below
// it, and each iteration ends with them active again, so the next starts from the same state.
void ThousandCopiesOffAndOn(benchmark::State& state) {
    Problems problems;
    Template::AddText(text, problems);
    const Template& block = *Resources::Load<Template>("Benchmark/Block");
    SceneObject& parent = world.Create("track");
    for (int i = 0; i < 1000; ++i) block.Instantiate(&parent);
    for (auto _ : state) {
        parent.SetActive(false);
        parent.SetActive(true);
    }
    world.Clear();
}
BENCHMARK(ThousandCopiesOffAndOn)->Unit(benchmark::kMillisecond);

// ---- calls

class Ear : public Component {
public:
    struct Description;
    // Adding to a sum gives the call a visible effect at little cost.
    void Hear(int value) { sum += value; }
    long sum = 0;
};
DESCRIBE(Ear) {}

void EventToThreeListeners(benchmark::State& state) {
    Event<int> event;
    for (int i = 0; i < 3; ++i) event.Add(&world.Create("ear").Add<Ear>(), &Ear::Hear);
    for (auto _ : state) event(1);
    world.Clear();
}
BENCHMARK(EventToThreeListeners);

void ComponentByBaseClass(benchmark::State& state) {
    SceneObject& object = world.Create("object");
    object.Add<Ear>();
    object.Add<Picture>();
    object.Add<Mover>();
    // Mover was added last, so a lookup in the order of adding would pass the two others first.
    for (auto _ : state) benchmark::DoNotOptimize(object.Get<Mover>());
    world.Clear();
}
BENCHMARK(ComponentByBaseClass);

}  // namespace

}  // namespace engine

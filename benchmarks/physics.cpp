// Cost of collisions in each frame of a full stage.
#include "engine/physics/Physics.h"
#include <benchmark/benchmark.h>
#include <vector>
#include "engine/physics/CharacterController.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace engine {

namespace {

// Sits on each trigger so that entering one has a component to tell; counting keeps its own share
// of the time small.
class Listener : public Component {
public:
    struct Description;
    void OnTriggerEnter(Collider&) override { ++told; }
    int told = 0;
};
DESCRIBE(Listener) {}

/// Three lanes of 1,000 blocks, 1,000 triggers along them, and six cars.
struct Stage {
    std::vector<SceneObject*> triggers;
    std::vector<CharacterController*> cars;

    explicit Stage(float triggerSize) {
        // Integer division puts three blocks in a row across the lanes: i = 3, 4 and 5 give x = 0,
        // 1 and 2 at z = -1. The last row is at z = -999.
        for (int i = 0; i < 3000; ++i) AddBox("block", {i % 3, -0.5f, -i / 3}, one3, false);
        for (int i = 0; i < 1000; ++i) {
            // One trigger per row, in changing lanes: i = 4 stands at x = 1, z = -4.
            triggers.push_back(&AddBox("sign", {i % 3, 0.5f, -i}, Vec3(triggerSize), true));
            triggers.back()->Add<Listener>();
        }
        for (int i = 0; i < 6; ++i) {
            SceneObject& car = world.Create("car");
            car.SetPosition({i % 3, 0, -10 * i});
            cars.push_back(&car.Add<CharacterController>());
        }
        // Gives the new objects a first frame before the measuring begins.
        world.Frame(0);
    }
    // The world is shared by the benchmarks, so what is left in it would add to the cost of the
    // next one.
    ~Stage() { world.Clear(); }

    static SceneObject& AddBox(const char* name, Vec3 at, Vec3 size, bool isTrigger) {
        SceneObject& object = world.Create(name);
        object.SetPosition(at);
        auto& box = object.Add<BoxCollider>();
        box.SetSize(size);
        box.SetTrigger(isTrigger);
        return object;
    }
    void MoveTriggers(float way) const {
        // Each trigger sways up to 0.2 to either side of its lane. Adding i to the angle keeps
        // neighbours out of step.
        for (std::size_t i = 0; i < triggers.size(); ++i)
            triggers[i]->SetPosition({i % 3 + 0.2f * std::sin(way + float(i)), 0.5f, -float(i)});
    }
    void Drive() const {
        for (CharacterController* car : cars) {
            // Turns back before the blocks end at z = -999, and keeps the lane.
            if (car->Owner().Position().z < -900) car->Owner().SetPosition({car->Owner().Position().x, 0, 0});
            car->Move({0, -0.0002f, -0.07f});
        }
    }
    static void Look() {
        // The last ray starts at z = -891, still above the blocks.
        for (int i = 0; i < 100; ++i) benchmark::DoNotOptimize(Physics::Ray({i % 3, 0.5f, -9 * i}, {0, -1, 0}, 5));
    }
};

void Controllers(benchmark::State& state) {
    const Stage stage(0.5f);
    for (auto _ : state) stage.Drive();
}
BENCHMARK(Controllers)->Unit(benchmark::kMicrosecond);

void Rays(benchmark::State& state) {
    const Stage stage(0.5f);
    for (auto _ : state) Stage::Look();
}
BENCHMARK(Rays)->Unit(benchmark::kMicrosecond);

/// All of it together, with triggers 0.5 blocks wide, which do not touch each other, and 1.5 blocks wide, which overlap. Limit: 300 µs.
void Frame(benchmark::State& state) {
    // Arguments are whole numbers, so the width comes in tenths: 15 means 1.5.
    const Stage stage(float(state.range(0)) / 10);
    float way = 0;
    for (auto _ : state) {
        stage.MoveTriggers(way += 0.05f);
        stage.Drive();
        Stage::Look();
        world.Frame(1 / 60.0f);
    }
}
BENCHMARK(Frame)->Arg(5)->Arg(15)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace engine

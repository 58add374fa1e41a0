// Cost of clips and particles in each frame of a full stage, without drawing.
#include <benchmark/benchmark.h>
#include "engine/motion/Animation.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"

namespace engine {

namespace {

/// Runs a world with copies of the template "Bench/Thing"; the benchmark's argument is their number.
void Play(benchmark::State& state, const char* text) {
    Problems problems;
    Template::AddText(text, problems);
    // Twenty copies to a row: number 45 stands at x 5 and z 2.
    for (int i = 0; i < state.range(0); ++i) Resources::Load<Template>("Bench/Thing")->Instantiate(Vec3(i % 20, 0, i / 20));
    // 100 frames are about 1.67 seconds, longer than the last key of either clip below, at 1.6 and
    // .48. Starting up is over when the measuring begins.
    for (int i = 0; i < 100; ++i) world.Frame(1 / 60.0f);
    for (auto _ : state) world.Frame(1 / 60.0f);
    // The three texts share the name "Bench/Thing", and copies left behind would be played along
    // with the next benchmark's.
    world.Clear();
}

// The keys are pairs of time and value: a full turn of 360 in 1.6, at a steady pace, after which
// the loop begins again.
void TurningCoins(benchmark::State& state) {
    Play(state, R"(
folder Bench
Turn = AnimationClip wrap=loop
    parts
        - . turn.y="0 0 1.6 360 linear"
Thing
    + Animation clips=Bench/Turn
)");
}
BENCHMARK(TurningCoins)->Arg(200)->Unit(benchmark::kMicrosecond);

// A and B swing against each other, as do C and D: at .24 the parts have changed sides. The keys
// at .48 repeat those at 0, so the loop has no jump, and the body rises twice in that time.
void WalkingDolls(benchmark::State& state) {
    Play(state, R"(
folder Bench
Walk = AnimationClip wrap=loop
    parts
        - Body at.y="0 0 .12 .05 .24 0 .36 .05 .48 0" turn="0 -8,0,-4 .24 -8,0,4 .48 -8,0,-4"
        - Body/Head turn="0 6,0,3 .24 6,0,-3 .48 6,0,3"
        - Body/A turn="0 55,0,-20 .24 -45,0,-20 .48 55,0,-20"
        - Body/B turn="0 -45,0,20 .24 55,0,20 .48 -45,0,20"
        - Body/C turn.x="0 -50 .24 55 .48 -50"
        - Body/D turn.x="0 55 .24 -50 .48 55"
Thing
    + Animation clips=Bench/Walk
    Body
        Head
        A
        B
        C
        D
)");
}
BENCHMARK(WalkingDolls)->Arg(30)->Unit(benchmark::kMicrosecond);

void Dust(benchmark::State& state) {
    Play(state, R"(
folder Bench
Thing
    + ParticleSystem loop=1 rate=30 life=.5 drag=2 sizes=.4,1,0
)");
}
BENCHMARK(Dust)->Arg(20)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace engine

/*
 * Measures a frame of the title screen, logic and drawing together, at qualities 0 and 3. Window,
 * renderer and house are opened before the scene is loaded, and closing goes the other way round,
 * after the world is cleared.
 */
#include <benchmark/benchmark.h>
#include <algorithm>
#include "Content.h"
#include "app/House.h"
#include "engine/draw/Renderer.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"

using engine::Renderer;
using engine::world;

/// Cost of drawing the title screen, which should be no more than that of a stage.
static void TitlePicture(benchmark::State& state) {
    OpenContent();
    engine::Window::Open("Pimlo", 1280, 720, true);
    Renderer::Open();
    pimlo::House::Open();
    SetQuality(int(state.range(0)));
    world.LoadScene("Title");
    // Half a second of game time passes first, so that loading and first-time work are not
    // measured.
    for (int i = 0; i < 30; i++) world.Frame(1 / 60.f);
    int draws = 0, triangles = 0;
    for (auto _ : state) {
        world.Frame(1 / 60.f);
        Renderer::Show();
        Renderer::Finish();
        draws = std::max(draws, Renderer::LastFrame().draws);
        triangles = std::max(triangles, Renderer::LastFrame().triangles);
    }
    state.counters["draws"] = draws;
    state.counters["triangles"] = triangles;
    world.Clear();
    SetQuality(3);
    Renderer::Close();
    engine::Window::Close();
}
BENCHMARK(TitlePicture)->ArgName("quality")->Arg(0)->Arg(3)->Unit(benchmark::kMillisecond)->Iterations(100);

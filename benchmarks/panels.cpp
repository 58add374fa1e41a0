/*
 * Measures the cost of the user interface on the processor, without a window. Desk builds a root
 * with a panel, lets it settle for 60 frames and fills its PaintList once. Most benchmarks then
 * make one kind of change and update that list, which shows what the change alone costs;
 * LayoutAnew repeats the layout by itself. Counts comes after the setup, so the setup isn't
 * counted.
 */
#include <benchmark/benchmark.h>
#include "Content.h"
#include "Counts.h"
#include "app/samples/ListSamples.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"
#include "engine/ui/list/WrapContent.h"
#include "engine/ui/paint/PaintList.h"

using namespace engine;

namespace {

/// A panel with a list of friends: 90 widgets, 200 quads.
struct Desk {
    Desk() {
        OpenContent();
        Screen::width = 1280, Screen::height = 720;
        SceneObject& object = world.Create("UI Root");
        root = &object.Add<UiRoot>();
        panel = &Resources::Load<Template>("Examples/Friends")->Instantiate(&object);
        for (int i = 0; i < 60; ++i) world.Frame(1 / 60.f);
        // Fills the list once, so that the measured updates start from a painted panel.
        list.Update(*root, {});
    }
    ~Desk() { world.Clear(); }
    // Both objects belong to the world, so the pointers hold until it is cleared or the object is
    // destroyed.
    UiRoot* root;
    SceneObject* panel;
    PaintList list;
};

void PanelMoves(benchmark::State& state) {
    Desk desk;
    float way = 1;
    Counts counts(state);
    for (auto _ : state) {
        // Goes back and forth between -1 and 1, so the panel has moved in each iteration but
        // doesn't wander off.
        desk.panel->SetLocalPosition({way = -way, 0, 0});
        benchmark::DoNotOptimize(desk.list.Update(*desk.root, {}));
    }
}

void NumberCounts(benchmark::State& state) {
    Desk desk;
    Label* label = desk.panel->GetBelow<Label>();
    int score = 0;
    Counts counts(state);
    for (auto _ : state) {
        // A new number each time, so the label can't keep its old text.
        label->SetText(std::to_string(++score));
        benchmark::DoNotOptimize(desk.list.Update(*desk.root, {}));
    }
}

void LayoutAnew(benchmark::State& state) {
    Desk desk;
    Counts counts(state);
    for (auto _ : state) desk.root->UpdateLayout();
}

void OpenPanel(benchmark::State& state) {
    Desk desk;
    const Template& source = *Resources::Load<Template>("Examples/Friends");
    Counts counts(state);
    for (auto _ : state) {
        SceneObject& opened = source.Instantiate(&desk.root->Owner());
        desk.root->UpdateLayout();
        desk.list.Update(*desk.root, {});
        // Stops the clock but not Counts: allocations and instructions include the removal of the
        // panel and the empty frame after it. Without the removal, panels would pile up and make
        // later iterations slower.
        state.PauseTiming();
        world.DestroyNow(opened);
        world.Frame(0);
        state.ResumeTiming();
    }
}

/// A frame of a scrolling list. Limit: 30 µs, however many records the list has.
void ListMoves(benchmark::State& state) {
    Desk desk;
    world.DestroyNow(*desk.panel);
    desk.panel = &Resources::Load<Template>("Samples/RowSample")->Instantiate(&desk.root->Owner());
    auto* list = desk.panel->GetBelow<pimlo::ScrollViewBase>();
    list->Show<pimlo::ItemSampleRow>(std::vector(std::size_t(state.range(0)), pimlo::SamplePerson{"Mimi", 1, 100}));
    auto* rows = desk.panel->GetBelow<WrapContent>();
    // `way` lives in the lambda, so the direction is kept from one call to the next, also from
    // warming up to measuring.
    auto move = [&, way = 40.f]() mutable {
        const auto [start, end] = rows->Window();
        // Turns round at the top and after 80 rows. Both lists are longer than that, so 100 and
        // 10,000 records scroll through the same stretch and their times can be compared.
        if (start < 0 || end > 80 * float(rows->itemSize)) way = start < 0 ? 40.f : -40.f;
        rows->Scroll(way);
        world.Frame(1 / 60.f);
        benchmark::DoNotOptimize(desk.list.Update(*desk.root, {}));
    };
    for (int i = 0; i < 600; ++i) move();
    Counts counts(state);
    for (auto _ : state) move();
}

}  // namespace

BENCHMARK(ListMoves)->Unit(benchmark::kMicrosecond)->Arg(100)->Arg(10'000);
BENCHMARK(PanelMoves)->Unit(benchmark::kMicrosecond);
BENCHMARK(NumberCounts)->Unit(benchmark::kMicrosecond);
BENCHMARK(LayoutAnew)->Unit(benchmark::kMicrosecond);
BENCHMARK(OpenPanel)->Unit(benchmark::kMicrosecond);

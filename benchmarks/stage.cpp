// Cost of a frame in a stage of 3,000 objects, in total and for each folder of the source.
#include <benchmark/benchmark.h>
#include <time.h>
#include <algorithm>
#include <chrono>
#include <map>
#include <numeric>
#include <string>
#include <vector>
#include "Content.h"
#include "Counts.h"
#include "StageDrive.h"
#include "engine/draw/Renderer.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"

using engine::Renderer;
using engine::world;
using Clock = std::chrono::steady_clock;

namespace {

// Used by StageLogic and by the runs of StagePictures that compare qualities, so both look at the
// same stage.
constexpr int STAGE = 7, OBJECTS = 3000;

/// Processor time of this thread in microseconds, which other programs hardly affect.
double ThreadTime() {
    timespec now;
    // Time in which the thread waits or is suspended does not count, nor does work on other
    // threads.
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e6 + double(now.tv_nsec) / 1e3;
}

/// Returns how long reading a clock takes.
template <class Now>
auto LookAt(Now now) {
    // The least of many tries is the one that was not interrupted. Callers subtract it from what
    // they measure, in the unit of the clock they pass.
    const auto first = now();
    auto least = now() - first;
    for (int i = 0; i < 1000; i++) {
        const auto begin = now();
        least = std::min(least, now() - begin);
    }
    return least;
}

/// Keeps the shortest time of each frame over several runs, which are all the same.
class LeastOfRuns {
public:
    void Note(std::size_t frame, double time) {
        // 1e9 stands for "not measured yet", and any real time replaces it. A frame that is never
        // noted would keep it and spoil the average.
        if (frame >= times.size()) times.resize(frame + 1, 1e9);
        times[frame] = std::min(times[frame], time);
    }
    // Needs at least one noted frame.
    double Average() const { return std::accumulate(times.begin(), times.end(), 0.0) / double(times.size()); }

private:
    std::vector<double> times;
};

/// Splits the time of a frame by source folder. World::onPart calls Note() after each part of a frame.
struct Split {
    static void Note(const char* file) {
        // Cuts off everything up to the last "src/", which the path must contain.
        const std::string_view path(file), inSource = path.substr(path.rfind("src/") + 4);
        // Folders in engine are split one level deeper: engine/scene/World.cpp counts for
        // "engine/scene", but modes/Race.cpp for "modes".
        const std::size_t depth = inSource.starts_with("engine/") ? 7 : 0;
        const Clock::time_point now = Clock::now();
        // The time since the last call belongs to the part that has just ended.
        rooms[std::string(inSource.substr(0, inSource.find('/', depth)))] += now - last - lookAtClock;
        // Reads the clock again, so that the text and map work above is not charged to the next
        // part.
        last = Clock::now();
    }
    static inline std::map<std::string, Clock::duration> rooms;
    static inline Clock::time_point last;
    static inline const Clock::duration lookAtClock = LookAt(&Clock::now);
};

/// Limit: 30 µs a frame for everything except drawing, and no allocations.
void StageLogic(benchmark::State& state) {
    LeastOfRuns whole;
    std::map<std::string, LeastOfRuns> rooms;
    std::size_t allocations = 0, frames = 0;
    const double lookAtClock = LookAt(&ThreadTime);
    // A whole run without measuring, so that memory which is kept from run to run does not count
    // as allocations of a frame.
    for (StageDrive first(STAGE, OBJECTS); !first.IsOver();) first.Frame([] { world.Frame(1 / 60.f); });
    for (auto _ : state) {
        StageDrive drive(STAGE, OBJECTS);
        // Starts again for each run and afterwards holds the length of the last one, which the
        // split runs below repeat.
        for (frames = 0; !drive.IsOver(); frames++) {
            drive.Frame([&] {
                const std::size_t before = Counts::Allocations();
                const double begin = ThreadTime();
                world.Frame(1 / 60.f);
                const double time = ThreadTime() - begin - lookAtClock;
                const std::size_t asked = Counts::Allocations() - before;
                whole.Note(frames, time);
                // What the frame that ends the drive allocates is left out.
                if (!drive.IsOver()) allocations += asked;
            });
        }
    }
    // Separate runs, because Split::Note() reads clocks and may allocate, which would distort the
    // totals above.
    for (int run = 0; run < state.max_iterations; run++) {
        StageDrive drive(STAGE, OBJECTS);
        world.onPart = &Split::Note;
        for (std::size_t frame = 0; frame < frames; frame++) {
            drive.Frame([&] {
                // Sets the times to zero but keeps the names, so a folder without work in this
                // frame is noted with 0. One that first appears in frame 10 gets its frames 0 to 9
                // in the next run.
                for (auto& [name, time] : Split::rooms) time = {};
                Split::last = Clock::now();
                world.Frame(1 / 60.f);
                for (auto& [name, time] : Split::rooms) rooms[name].Note(frame, std::chrono::duration<double, std::micro>(time).count());
            });
        }
        // The hook is global and would otherwise slow down later benchmarks.
        world.onPart = nullptr;
    }
    state.counters["us/frame"] = whole.Average();
    state.counters["allocations/run"] = double(allocations) / double(state.iterations());
    for (const auto& [name, times] : rooms) state.counters[name] = times.Average();
}
BENCHMARK(StageLogic)->Unit(benchmark::kMillisecond)->Iterations(20);

/// Draws three frames in each second of the run and measures the last of them.
void StagePictures(benchmark::State& state) {
    OpenContent();
    SetQuality(int(state.range(0)));
    engine::Window::Open("Pimlo", 1280, 720, true);
    Renderer::Open();
    std::vector<double> times;
    int draws = 0, triangles = 0;
    for (auto _ : state) {
        Renderer::isDrawing = false;
        StageDrive drive(int(state.range(1)), int(state.range(2)));
        for (int frame = 0; !drive.IsOver(); frame++) {
            // Draws frames 0, 1, 2, 60, 61, 62 and so on; of these, 2, 62 and so on are measured.
            // The logic runs in the others too, so the drive goes on as usual.
            Renderer::isDrawing = frame % 60 < 3;
            const Clock::time_point begin = Clock::now();
            drive.Frame([] { world.Frame(1 / 60.f); });
            if (!Renderer::isDrawing) continue;
            Renderer::Show();
            engine::Window::Present();
            Renderer::Finish();
            if (frame % 60 == 2) times.push_back(std::chrono::duration<double, std::milli>(Clock::now() - begin).count());
            draws = std::max(draws, Renderer::LastFrame().draws);
            triangles = std::max(triangles, Renderer::LastFrame().triangles);
        }
    }
    // Sorted for the median, which a few slow frames hardly move, and for both ends.
    std::ranges::sort(times);
    state.counters["ms/frame"] = times[times.size() / 2];
    state.counters["least"] = times.front();
    state.counters["most"] = times.back();
    state.counters["draws"] = draws;
    state.counters["triangles"] = triangles;
    // Drawing and quality are global, so they are set back for the benchmarks that follow.
    Renderer::isDrawing = true;
    SetQuality(3);
    Renderer::Close();
    engine::Window::Close();
}
// Gives 64 runs: four qualities on one stage, then 30 stages at qualities 0 and 3 without a number
// of objects. One iteration is enough, as it is a whole drive.
void Qualities(benchmark::internal::Benchmark* of) {
    of->ArgNames({"quality", "stage", "objects"})->Unit(benchmark::kMillisecond)->Iterations(1);
    for (int quality : {0, 1, 2, 3}) of->Args({quality, STAGE, OBJECTS});
    for (int stage = 1; stage <= 30; stage++) { of->Args({0, stage, 0})->Args({3, stage, 0}); }
}
BENCHMARK(StagePictures)->Apply(Qualities);

}  // namespace

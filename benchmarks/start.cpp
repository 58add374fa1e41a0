#include <benchmark/benchmark.h>
#include <cstdlib>
#include <filesystem>

/// Time from the command to the first picture, saved to disk. Limit: 0.5 s.
static void FirstPicture(benchmark::State& state) {
    const std::string folder = std::filesystem::canonical("/proc/self/exe").parent_path();
    const std::string command = folder + "/pimlo --content " + folder + "/content --offscreen --picture 0.02:" + folder + "/first.png";
    for (auto _ : state) {
        if (std::system(command.c_str()) != 0) state.SkipWithError("the program failed");
    }
}
BENCHMARK(FirstPicture)->Unit(benchmark::kMillisecond)->UseRealTime();

/*
 * Counts allocations by replacing the global operator new, and instructions through a counter of
 * the Linux kernel. A Counts notes the allocation total when it is built; its destructor writes
 * the difference and the instructions into the benchmark's results, averaged over the iterations.
 */
#include "Counts.h"
#include <linux/perf_event.h>
#include <sys/syscall.h>
#include <unistd.h>
#include <cstdint>
#include <cstdlib>
#include <new>

static std::size_t allocated = 0;

void* operator new(std::size_t size) {
    ++allocated;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

static int OpenCounter() {
    perf_event_attr what{};
    what.type = PERF_TYPE_HARDWARE;
    what.size = sizeof what;
    what.config = PERF_COUNT_HW_INSTRUCTIONS;
    what.exclude_kernel = what.exclude_hv = 1;
    // Counts this thread on whichever processor it runs, and starts at once. Work done by other
    // threads is left out.
    return int(syscall(SYS_perf_event_open, &what, 0, -1, -1, 0));
}

Counts::Counts(benchmark::State& state) : state(state), allocations(allocated), counter(OpenCounter()) {}

std::size_t Counts::Allocations() { return allocated; }

Counts::~Counts() {
    state.counters["allocations"] = benchmark::Counter(double(allocated - allocations), benchmark::Counter::kAvgIterations);
    std::uint64_t instructions = 0;
    if (counter < 0) return;
    // A failed or short read leaves the result out instead of reporting 0.
    if (read(counter, &instructions, sizeof instructions) == sizeof instructions) {
        state.counters["instructions"] = benchmark::Counter(double(instructions), benchmark::Counter::kAvgIterations);
    }
    close(counter);
}

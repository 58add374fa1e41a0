#pragma once
#include <benchmark/benchmark.h>
#include <cstddef>

/// Times swing twofold on a shared machine, so a benchmark can tell what does not: the allocations, and the instructions
/// where the machine counts them. Both are per round.
class Counts {
public:
    explicit Counts(benchmark::State& state);
    ~Counts();
    static std::size_t Allocations();  // since the start

private:
    benchmark::State& state;
    std::size_t allocations;
    int counter;  // of the system; -1 where there is none
};

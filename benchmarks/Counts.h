#pragma once
#include <benchmark/benchmark.h>
#include <cstddef>

/// Adds the number of allocations per iteration to a benchmark's results, and of instructions where the machine can count them. Unlike
/// times, they hardly vary on a busy machine. Counts from its construction to its destruction.
class Counts {
public:
    explicit Counts(benchmark::State& state);
    ~Counts();
    static std::size_t Allocations();  // since the program's start

private:
    benchmark::State& state;
    std::size_t allocations;
    int counter;  // file descriptor of the system's instruction counter; -1 if there is none
};

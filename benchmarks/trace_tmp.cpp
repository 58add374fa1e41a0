// temporary: who allocates
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <algorithm>
#include <cstdio>
#include <map>
#include <string>
#include <vector>
bool tracing = false;
// Set while the tracer itself allocates; if an allocation calls it, it would otherwise call itself
// without end.
static bool inside = false;
static std::map<std::vector<void*>, int>* stacks;
void TraceAllocation() {
    if (!tracing || inside) return;
    inside = true;
    if (!stacks) stacks = new std::map<std::vector<void*>, int>;
    void* frames[40];
    // The first two entries, this function and its caller, are dropped, and at most 24 are kept.
    int n = backtrace(frames, 40);
    (*stacks)[std::vector<void*>(frames + 2, frames + std::min(n, 26))]++;
    inside = false;
}
void PrintAllocations() {
    inside = true;
    std::vector<std::pair<int, std::vector<void*>>> all;
    for (auto& [s, n] : *stacks) all.push_back({n, s});
    // The count comes first in each pair, so the most frequent stacks lead.
    std::sort(all.rbegin(), all.rend());
    FILE* f = fopen("/tmp/speed/stacks", "w");
    Dl_info info;
    for (auto& [n, s] : all) {
        fprintf(f, "%d", n);
        for (void* p : s) {
            dladdr(p, &info);
            // One less than the return address lies within the call itself.
            fprintf(f, " %lx", (char*)p - (char*)info.dli_fbase - 1);
        }
        fprintf(f, "\n");
    }
    fclose(f);
    inside = false;
}

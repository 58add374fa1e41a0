#include "engine/base/Log.h"
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <thread>

namespace engine {

static const std::thread::id mainThread = std::this_thread::get_id();
static std::atomic<Log::Hook> hook, threadedHook;

void Log::SetHook(Hook to) { hook = to; }
void Log::SetThreadedHook(Hook to) { threadedHook = to; }

/// Info lines that begin with '[' (the name of a class) are meant for developers: stderr gets them only if PIMLO_LOG is set.
static bool IsTold(Log::Kind kind, std::string_view line) {
    static const bool tellsAll = std::getenv("PIMLO_LOG");
    return tellsAll || kind != Log::Kind::Info || !line.starts_with('[');
}

void Log::Write(Kind kind, fmt::string_view text, fmt::format_args arguments) {
    std::string line = fmt::vformat(text, arguments);
    const char* mark = kind == Kind::Info ? "" : kind == Kind::Warning ? "warning: " : "error: ";
    if (IsTold(kind, line)) std::fprintf(stderr, "%s%s\n", mark, line.c_str());

    static thread_local bool inside = false;
    if (inside) return;
    inside = true;
    if (Hook hear = hook; hear && std::this_thread::get_id() == mainThread) hear(line, {}, kind);
    if (Hook hear = threadedHook) hear(line, {}, kind);
    inside = false;
}

}  // namespace engine

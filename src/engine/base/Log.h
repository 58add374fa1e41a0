#pragma once
#include <fmt/core.h>
#include <string_view>

namespace engine {

/// Writes messages to stderr and to the hooks, one line each. The format is fmt's: Log::Warn("no texture {}", path).
class Log {
public:
    enum class Kind { Error = 0, Warning = 2, Info = 3, Exception = 4 };

    template <class... A>
    static void Info(fmt::format_string<A...> text, const A&... arguments) {
        Write(Kind::Info, text, fmt::make_format_args(arguments...));
    }
    template <class... A>
    static void Warn(fmt::format_string<A...> text, const A&... arguments) {
        Write(Kind::Warning, text, fmt::make_format_args(arguments...));
    }
    template <class... A>
    static void Error(fmt::format_string<A...> text, const A&... arguments) {
        Write(Kind::Error, text, fmt::make_format_args(arguments...));
    }
    static void Exception(std::string_view what) { Write(Kind::Exception, "{}", fmt::make_format_args(what)); }

    /// Receives every line that the main thread writes, except those written by the hook itself.
    using Hook = void (*)(std::string_view text, std::string_view stack, Kind kind);
    static void SetHook(Hook hook);
    /// Receives the lines of all threads, on the thread that writes them.
    static void SetThreadedHook(Hook hook);

private:
    static void Write(Kind kind, fmt::string_view text, fmt::format_args arguments);
};

}  // namespace engine

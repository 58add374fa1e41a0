#pragma once
#include <fmt/core.h>
#include <string_view>

namespace engine {

/// One line each. Texts are in fmt's style: Log::Warn("no texture {}", path).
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

    /// Hears every line of the main thread; lines that it writes itself do not come back to it.
    using Hook = void (*)(std::string_view text, std::string_view stack, Kind kind);
    static void SetHook(Hook hook);
    /// Hears the lines of all threads, on the thread that writes them.
    static void SetThreadedHook(Hook hook);

private:
    static void Write(Kind kind, fmt::string_view text, fmt::format_args arguments);
};

}  // namespace engine

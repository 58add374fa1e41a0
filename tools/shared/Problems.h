#pragma once
#include <fmt/format.h>
#include <cstdio>
#include <string>

/// The mistakes that a content tool found: all of them are told, each with its file and line, before the build stops.
class Problems {
public:
    template <class... A>
    void Add(const std::string& file, int line, fmt::format_string<A...> text, A&&... values) {
        count++;
        fmt::print(stderr, "{}:{}: error: {}\n", file, line, fmt::format(text, std::forward<A>(values)...));
    }

    int ExitCode() const { return count ? 1 : 0; }

private:
    int count = 0;
};

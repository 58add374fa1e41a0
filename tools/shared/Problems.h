#pragma once
#include <fmt/format.h>
#include <cstdio>
#include <string>

/// Reports mistakes in content files to stderr, each with file and line. A tool reports all of them before it fails.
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

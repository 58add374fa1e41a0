#pragma once
#include <string>
#include <string_view>

namespace pimlo {

/// What is sent along with every command.
struct DRequestDefaultParam {
    static inline std::string PUSH_ID;
    bool isDirty = true;  // the next request puts it together anew
};

/// The parameters of one command, in the order in which they were added.
class DRequestParam {
public:
    static inline DRequestDefaultParam defaultParam;

    void Add(std::string_view key, std::string_view value) { text.append("&").append(key).append("=").append(value); }
    void Add(std::string_view key, int value) { Add(key, std::to_string(value)); }
    const std::string& Text() const { return text; }

private:
    std::string text;
};

}  // namespace pimlo

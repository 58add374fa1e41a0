#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>
#include "engine/text/Json.h"

namespace pimlo {

/// Reads one object of a server's reply into the fields of a record. What is not there leaves its field as it was.
/// Numbers may come as numbers or as text. A value that cannot be read stops the reading of the whole reply at that key: all readers
/// that live at the same time then read nothing more, and the outermost one says so in the log. While the game handles the reply of a
/// command, RequestUtil holds the outermost one: whoever is about to act on what was read asks HasFailed first, and returns.
/// The player is told, and the command ends as a failure.
class ReplyReader {
public:
    explicit ReplyReader(const engine::JsonValue& object);
    ~ReplyReader();
    ReplyReader(const ReplyReader&) = delete;

    /// Neither missing nor an empty text; an empty list or object counts as there.
    bool Has(std::string_view key) const { return !HasFailed() && object.Has(key); }
    const engine::JsonValue& operator[](std::string_view key) const { return object[key]; }

    /// Where it is there. A truth value is true for 1 only.
    template <class T>
    void Read(std::string_view key, T& to) const {
        if (Has(key)) Take(key, to);
    }
    /// It must be there, though a text may be empty.
    template <class T>
    void Need(std::string_view key, T& to) const {
        if (HasFailed()) return;
        object[key].IsNull() ? Fail(key) : Take(key, to);
    }
    void Need(std::string_view key) const {
        if (object[key].IsNull()) Fail(key);
    }
    /// What is in a list or an object; nothing where the key is missing.
    const engine::JsonValue::List& Items(std::string_view key) const;
    const engine::JsonValue::Object& Members(std::string_view key) const;

    /// Parts of a text such as "3:2:1".
    static std::vector<int> Numbers(const engine::JsonValue& text, std::size_t least, std::string_view separator = ":");
    static int Number(std::string_view text);
    static void Fail(std::string_view key);
    static bool HasFailed() { return !fault.empty(); }

private:
    void Take(std::string_view key, int& to) const;
    void Take(std::string_view key, std::int64_t& to) const;  // a moment, in Unix seconds: an int ends in 2038
    void Take(std::string_view key, float& to) const;
    void Take(std::string_view key, bool& to) const { to = object[key].Text() == "1"; }
    void Take(std::string_view key, std::string& to) const { to = object[key].Text(); }
    void Take(std::string_view key, std::vector<int>& to) const;
    template <class E>
    requires std::is_enum_v<E>
    void Take(std::string_view key, E& to) const {
        int number = int(to);
        Take(key, number);
        to = E(number);
    }

    const engine::JsonValue& object;
    static inline std::string fault;  // the first key that could not be read
    static inline int depth = 0;
};

/// Seconds that the server announced, counted down on our own clock since then. We never refill anything ourselves: we ask again.
int RemainingTime(int seconds, float since);
float ClockNow();  // real time, seconds

}  // namespace pimlo

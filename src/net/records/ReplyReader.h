#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>
#include "engine/text/Json.h"

namespace pimlo {

/// Reads an object of a server reply into the fields of a record. If a value is missing, the field keeps its value. Numbers may be sent as
/// text.
/// A value that cannot be read fails the whole reply: all existing readers stop reading, and the outermost one writes the key to the log.
/// RequestUtil holds the outermost reader while the game handles the reply to a command. Code that is about to act on what it has read must
/// check HasFailed() and return if it is set; RequestUtil then shows the error and treats the command as failed.
class ReplyReader {
public:
    explicit ReplyReader(const engine::JsonValue& object);
    ~ReplyReader();
    ReplyReader(const ReplyReader&) = delete;

    /// False if the value is missing or an empty text. Empty lists and objects count as present.
    bool Has(std::string_view key) const { return !HasFailed() && object.Has(key); }
    const engine::JsonValue& operator[](std::string_view key) const { return object[key]; }

    /// Reads an optional value. Booleans are true only for 1.
    template <class T>
    void Read(std::string_view key, T& to) const {
        if (Has(key)) Take(key, to);
    }
    /// Reads a required value. It may be an empty text.
    template <class T>
    void Need(std::string_view key, T& to) const {
        if (HasFailed()) return;
        object[key].IsNull() ? Fail(key) : Take(key, to);
    }
    void Need(std::string_view key) const {
        if (object[key].IsNull()) Fail(key);
    }
    /// The contents of a list or an object; empty if the key is missing.
    const engine::JsonValue::List& Items(std::string_view key) const;
    const engine::JsonValue::Object& Members(std::string_view key) const;

    /// The numbers in a text such as "3:2:1". Fails if there are fewer than `least`.
    static std::vector<int> Numbers(const engine::JsonValue& text, std::size_t least, std::string_view separator = ":");
    static int Number(std::string_view text);
    static void Fail(std::string_view key);
    static bool HasFailed() { return !fault.empty(); }

private:
    void Take(std::string_view key, int& to) const;
    void Take(std::string_view key, std::int64_t& to) const;  // for Unix seconds, which exceed an int from 2038 on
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
    static inline int depth = 0;      // number of existing readers
};

/// What is left of a number of seconds that the server sent at the real time `since`. The client never refills anything itself: at 0 it
/// asks the server again.
int RemainingTime(int seconds, float since);
float ClockNow();  // real time, seconds

}  // namespace pimlo

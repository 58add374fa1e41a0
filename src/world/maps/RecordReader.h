#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "engine/math/Math.h"

namespace pimlo {

/// Reads the fields of one record of a map text. An unreadable field returns a harmless default, and Fault() describes the first one.
class RecordReader {
public:
    explicit RecordReader(std::string_view record);

    std::size_t Count() const { return fields.size(); }
    std::string_view Uid() const { return head.size() > 1 ? head[1] : ""; }
    std::string_view ParentUid() const { return head.size() > 2 ? head[2] : ""; }  // empty if it has no parent

    std::string_view Text(std::size_t field);
    std::string_view Name(std::size_t field);  // template name; short keys are expanded
    engine::Vec3 Position(std::size_t field);
    engine::Vec3 Angles(std::size_t field);
    std::vector<std::string_view> List(std::size_t field);
    int IntAt(std::size_t field) { return Int(Text(field)); }

    // ---- conversion of a field, or of an element of a list
    int Int(std::string_view text);
    float Float(std::string_view text);
    /// Reads an enumerator, which may be written by name or by number.
    template <class E>
    E Member(std::string_view text) {
        return E(MemberOf(EnumText(E{}), text));
    }
    static bool Flag(std::string_view text) { return text == "1"; }
    /// Expands a face key to five digits, "1" = shown: front, right, back, left, top.
    std::string_view Faces(std::size_t field);

    void Fail(std::string what);
    /// Description of the first problem, for the log. Empty if there is none.
    const std::string& Fault() const { return fault; }

private:
    int MemberOf(std::string_view names, std::string_view text);

    std::vector<std::string_view> fields, head;
    std::string fault;
};

}  // namespace pimlo

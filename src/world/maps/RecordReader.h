#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "engine/math/Math.h"

namespace pimlo {

/// Reads the fields of one record of a map text. What cannot be read gives a harmless value, and the first such field is
/// remembered: nobody builds from a damaged record.
class RecordReader {
public:
    explicit RecordReader(std::string_view record);

    std::size_t Count() const { return fields.size(); }
    std::string_view Uid() const { return head.size() > 1 ? head[1] : ""; }
    std::string_view ParentUid() const { return head.size() > 2 ? head[2] : ""; }  // empty: none

    std::string_view Text(std::size_t field);
    std::string_view Name(std::size_t field);  // of a template, which may stand there by its short key
    engine::Vec3 Position(std::size_t field);
    engine::Vec3 Angles(std::size_t field);
    std::vector<std::string_view> List(std::size_t field);
    int IntAt(std::size_t field) { return Int(Text(field)); }

    // ---- parts of a field
    int Int(std::string_view text);
    float Float(std::string_view text);
    /// Enumerations are written by name or by number.
    template <class E>
    E Member(std::string_view text) {
        return E(MemberOf(EnumText(E{}), text));
    }
    static bool Flag(std::string_view text) { return text == "1"; }
    /// Five flags, for the faces F, R, B, L and T.
    std::string_view Faces(std::size_t field);

    void Fail(std::string what);
    /// What is wrong, for the log; empty: nothing.
    const std::string& Fault() const { return fault; }

private:
    int MemberOf(std::string_view names, std::string_view text);

    std::vector<std::string_view> fields, head;
    std::string fault;
};

}  // namespace pimlo

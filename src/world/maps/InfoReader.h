#pragma once
#include <string_view>
#include <vector>
#include "world/maps/RecordReader.h"

namespace pimlo {

/// Reads the comma-separated list of a record by element index. A missing or unreadable element marks the record as damaged, which the
/// destructor logs.
class InfoReader {
public:
    InfoReader(std::string_view record, const std::vector<std::string_view>& info) : record(record), in(record), info(info) {}
    ~InfoReader();

    std::size_t Count() const { return info.size(); }
    std::string_view Text(std::size_t i);
    bool Flag(std::size_t i) { return in.Flag(Text(i)); }
    float Float(std::size_t i) { return in.Float(Text(i)); }
    int Int(std::size_t i) { return in.Int(Text(i)); }
    template <class E>
    E Member(std::size_t i) {
        return in.Member<E>(Text(i));
    }
    engine::Vec3 Vector(std::size_t i);  // from three elements; empty ones count as 0

    void Fail(std::string what) { in.Fail(std::move(what)); }
    bool IsDamaged() const { return !in.Fault().empty(); }

private:
    std::string_view record;
    RecordReader in;
    const std::vector<std::string_view>& info;
};

}  // namespace pimlo

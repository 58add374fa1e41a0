/*
 * Turns list elements into values and reports a damaged record once, when the reader is destroyed.
 */
#include "world/maps/InfoReader.h"
#include "world/maps/MapFaults.h"

namespace pimlo {

InfoReader::~InfoReader() {
    if (IsDamaged()) MapFaults::Tell(record, in.Fault());
}

std::string_view InfoReader::Text(std::size_t i) {
    if (i < info.size()) return info[i];
    Fail("its list is too short");
    // Lets number reads continue with 0 after the fault is noted.
    return "0";
}

engine::Vec3 InfoReader::Vector(std::size_t i) {
    engine::Vec3 vector(0);
    for (int axis = 0; axis < 3; ++axis) {
        const std::string_view part = Text(i + std::size_t(axis));
        if (!part.empty()) vector[axis] = in.Float(part);
    }
    return vector;
}

}  // namespace pimlo

#pragma once
#include <string>
#include "localserver/rules/Economy.h"

namespace pimlo::server {

struct Call;

/// Boxes of the event shop: what is inside is drawn when the one before it is opened, for the shop shows it.
engine::JsonValue DescribeBox(const Call& call, const economy::Box& box);
/// False when there is none with this id, or its time has not come.
bool OpenBox(Call& call, const std::string& id, bool byFilm);

}  // namespace pimlo::server

#pragma once
#include <string>
#include "localserver/rules/Economy.h"

namespace pimlo::server {

struct Call;

/// Describes a box of the event shop, with its content: that is drawn when the previous box is opened, because the shop shows it.
engine::JsonValue DescribeBox(const Call& call, const economy::Box& box);
/// Returns false if there is no such box, or it cannot be opened yet.
bool OpenBox(Call& call, const std::string& id, bool byFilm);

}  // namespace pimlo::server

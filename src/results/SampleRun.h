#pragma once
#include "engine/text/Json.h"

namespace pimlo {

/// Runs that nobody has driven, for `./play --show`: the records as they stand after one, and what the server answers.
struct SampleRun {
    static engine::JsonValue Adventure();
    static engine::JsonValue AdventureFail();
};

}  // namespace pimlo

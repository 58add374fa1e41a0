#pragma once
#include "engine/text/Json.h"

namespace pimlo {

enum class TYPE_PVP;

/// Runs that nobody has driven, for `./play --show`: the records as they stand after one, and what the server answers.
struct SampleRun {
    static engine::JsonValue Adventure();
    static engine::JsonValue AdventureFail();
    static engine::JsonValue Crazy();
    static engine::JsonValue CrazyFail();
    static engine::JsonValue Race(TYPE_PVP type, int rank);
};

}  // namespace pimlo

#pragma once
#include "engine/text/Json.h"

namespace pimlo {

enum class TYPE_PVP;

/// Sample data for `./play --show`: sets the records as they are after a run, and returns the server's reply.
struct SampleRun {
    static engine::JsonValue Adventure();
    static engine::JsonValue AdventureFail();
    static engine::JsonValue Crazy();
    static engine::JsonValue CrazyFail();
    static engine::JsonValue Race(TYPE_PVP type, int rank);
};

}  // namespace pimlo

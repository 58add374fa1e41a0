#pragma once
#include "core/GameTypes.h"

namespace pimlo {

/// An item on the track, with its chance and duration as set by the server.
struct DFieldItem {
    TYPE_ITEM type{};
    int ratio = 0;     // weight when a random item is drawn
    int duration = 0;  // of its effect, in seconds
};

}  // namespace pimlo

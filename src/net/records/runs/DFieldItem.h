#pragma once
#include "core/GameTypes.h"

namespace pimlo {

/// An item that the server allows on the track.
struct DFieldItem {
    TYPE_ITEM type{};
    int ratio = 0;     // weight in the draw
    int duration = 0;  // of its effect
};

}  // namespace pimlo

#pragma once
#include "engine/ui/list/WrapContent.h"

namespace pimlo {

/// Turns on its list's `restrictWithinPanel` whenever it wraps, so that the content always springs back into the window.
class CustomWrapContent : public engine::WrapContent {
    struct Description;
    void Wrap() override;
};

}  // namespace pimlo

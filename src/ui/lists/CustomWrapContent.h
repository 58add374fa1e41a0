#pragma once
#include "engine/ui/list/WrapContent.h"

namespace pimlo {

/// For a list whose content always springs back into its window, whatever the list's own setting has been.
class CustomWrapContent : public engine::WrapContent {
    struct Description;
    void Wrap() override;
};

}  // namespace pimlo

/*
 * Lets the base class wrap first, then switches on the list's restriction if there is a list.
 */
#include "ui/lists/CustomWrapContent.h"
#include "engine/template/Describe.h"
#include "engine/ui/list/ScrollView.h"

namespace pimlo {

DESCRIBE(CustomWrapContent) {}

void CustomWrapContent::Wrap() {
    WrapContent::Wrap();
    if (list) list->restrictWithinPanel = true;
}

}  // namespace pimlo

#include "ui/loading/LoadingTip.h"
#include <algorithm>
#include "core/G.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"

namespace pimlo {

DESCRIBE(LoadingTip) { FIELDS(label, tips); }

void LoadingTip::OnEnable() {
    const std::size_t stage = std::size_t(std::max(G::stageId, 1)), known = std::min(tips.size(), 1 + stage / 2);
    label->SetText(Localization2::Get("@TIP_" + tips[stage % known]));
}

}  // namespace pimlo

#pragma once
#include "net/records/goods/DReward.h"
#include "ui/dialogs/PanelConfirmBase.h"

namespace pimlo {

/// Announces the monthly gift of gems.
class PanelMonthlyReward : public PanelSimpleNotice {
    struct Description;

public:
    void Init(const DReward& reward);
    void ShowSample() override { Init(DReward(TYPE_REWARD::cube, 0, 30)); }

private:
    engine::Ref<engine::Label> lblNum;
};

}  // namespace pimlo

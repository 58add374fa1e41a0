#pragma once
#include <vector>
#include "ui/BasePanel.h"

namespace engine {
class Label;
}

namespace pimlo {

struct DGameResult;

/// How a stage ended. The next one, or the same again, follows.
class PanelGameResult : public BasePanel {
    struct Description;

public:
    void Init(const DGameResult& result);
    void Close() override { GoOn(); }
    void GoOn();
    void ShowSample() override;

private:
    engine::Ref<engine::Label> lblScore, lblCoin, lblTime;
    std::vector<engine::Ref<engine::SceneObject>> stars;
};

}  // namespace pimlo

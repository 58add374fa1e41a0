#pragma once
#include <string_view>
#include "ui/BasePanel.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Announces that the player has reached a level. `json` holds the numbers: {"level": 5, "score": 1200}
class PanelLevelUp : public BasePanel {
    struct Description;

public:
    void Init(std::string_view json);
    void Close() override { DestroyWithTween(); }
    void ShowSample() override { Init(R"({"level": 5, "score": 1200})"); }
    void OnClickClose() { Close(); }

private:
    engine::Ref<engine::Label> lblLevel, lblFruitScore;
};

}  // namespace pimlo

#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "net/records/goods/DPrice.h"

namespace pimlo {

/// Turns a price red while the player cannot afford it.
class LabelStyleBuyable : public engine::Component {
    struct Description;

public:
    void Init(engine::Label& lblPrice);
    /// Remembers the label's normal style. Called by Init().
    void InitOriginMarkInfo();
    void SetData(TYPE_MONEY moneyType, int price);

protected:
    void Update() override;

private:
    struct MarkInfo {
        engine::Colour color;
        engine::LabelStyle effect;
    };
    void Mark(const MarkInfo& look);
    bool IsLacking() const;

    engine::Ref<engine::Label> lblPrice;
    TYPE_MONEY moneyType = TYPE_MONEY::free;
    int price = 0;
    MarkInfo originMarkInfo;
    bool setLackMark = false;
    bool set = false;  // SetData() has been called
};

}  // namespace pimlo

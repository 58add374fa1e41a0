/*
 * Compares a price with the player's balance on each Update and switches the label between its
 * remembered style and a red, outlined one. Nothing is compared until there is a label and SetData
 * has been called.
 */
#include "ui/money/LabelStyleBuyable.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "net/records/goods/DMoney.h"

namespace pimlo {

DESCRIBE(LabelStyleBuyable) { FIELDS(lblPrice); }

void LabelStyleBuyable::Init(engine::Label& label) {
    lblPrice = &label;
    InitOriginMarkInfo();
}

void LabelStyleBuyable::InitOriginMarkInfo() { originMarkInfo = {lblPrice->GetColour(), lblPrice->Style()}; }

void LabelStyleBuyable::SetData(TYPE_MONEY type, int cost) {
    // Restores the normal style first, so the next Update judges the new price from an unmarked
    // label.
    if (std::exchange(setLackMark, false)) Mark(originMarkInfo);
    moneyType = type;
    price = cost;
    set = true;
}

/// False for prices that are not paid in a game currency.
bool LabelStyleBuyable::IsLacking() const { return G::MONEY && G::MONEY->Of(moneyType).value_or(price) < price; }

void LabelStyleBuyable::Update() {
    // Continues only if the answer differs from the style in place, so the label is restyled once
    // per change.
    if (!set || !lblPrice || IsLacking() == setLackMark) return;
    static const MarkInfo lack{{1, 0, 0}, {engine::LabelEffect::outline, {0, 0, 0}, engine::Vec2(4)}};
    setLackMark = !setLackMark;
    Mark(setLackMark ? lack : originMarkInfo);
}

void LabelStyleBuyable::Mark(const MarkInfo& look) {
    lblPrice->SetColour(look.color);
    lblPrice->SetStyle(look.effect);
}

}  // namespace pimlo

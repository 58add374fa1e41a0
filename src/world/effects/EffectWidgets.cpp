/*
 * Fills in HUD messages that are taken from pools and go back to them after a set time. A widget
 * may still show its previous use, so each Init() sets the text, the visible label or the alert's
 * position and scale anew. The festive widgets also follow the picture quality, first from the
 * current setting and then through events. ItemEffectAlerts is not a timed widget itself, so it
 * passes the time limit on to a component on the same object.
 */
#include "world/effects/EffectWidgets.h"
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/events/EventDispatcher.h"
#include "data/storage/UserStorage.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "ui/widgets/UIFollowPos.h"
#include "world/effects/AlertInGame.h"

namespace pimlo {

static constexpr float shownFor = 1.2f;  // seconds of the game clock

DESCRIBE(ItemBatteryLoss) { FIELDS(lblScoreAdd1, lblScoreAdd2, lblScoreSub1, lblScoreSub2); }

// Shows the label whose number equals `score` and hides the others. With -2 only lblScoreSub2
// stays on, and with 0 or 3 none does.
void ItemBatteryLoss::Init(int score) {
    for (auto [change, label] : {std::pair{1, lblScoreAdd1}, {2, lblScoreAdd2}, {-1, lblScoreSub1}, {-2, lblScoreSub2}}) {
        if (label) label->Owner().SetActive(change == score);
    }
    RecycleAfter(shownFor);
}

// ----

DESCRIBE(FestiveWidget) {}

void FestiveWidget::Awake() {
    AutoRecycleAfterSecond::Awake();
    // Events report only later changes, so the quality in force at creation has to be applied
    // here.
    SetParticleActive(G::gameQuality == UserStorage::QUALITY_HIGH);
    if (G::ED) G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY, this, &FestiveWidget::OnChangeGameQuality);
}
void FestiveWidget::OnChangeGameQuality(EUIEvent& e) { SetParticleActive(e.quality == UserStorage::QUALITY_HIGH); }

/// Takes the text from the prepared table `known`, which has most numbers, and formats only the others.
static std::string TextOf(int number, const std::unordered_map<int, std::string>& known, const char* sign) {
    auto found = known.find(number);
    // `sign` goes only before numbers that the table lacks: 1234 with "+" becomes "+1234", while a
    // table entry is used as it stands.
    return found != known.end() ? found->second : sign + std::to_string(number);
}

DESCRIBE(ItemComboMessage) { FIELDS(lblCombo); }

void ItemComboMessage::Init(int combo) {
    if (lblCombo) lblCombo->SetText(TextOf(combo, Constants::INT_STRING, ""));
    RecycleAfter(shownFor);
}

DESCRIBE(ItemComboScore) { FIELDS(lblScore); }

void ItemComboScore::Awake() {
    FestiveWidget::Awake();
    follow = Owner().Get<UIFollowPos>();
}

void ItemComboScore::Init(int score, engine::Vec3 pos) {
    if (lblScore) lblScore->SetText(TextOf(score, Constants::SCORE_PLUS_STRING, "+"));
    // The target comes first, as Follow() would otherwise work with the one from the widget's
    // previous use.
    if (follow) follow->target = pos, follow->Follow();
    RecycleAfter(shownFor);
}

// ----

DESCRIBE(ItemEffectAlerts) { FIELDS(widFever, widShield, widScore2X, widMagnet, widGiant, widBoost); }

void ItemEffectAlerts::Awake() {
    recycleAfter = Owner().Get<AutoRecycleAfterSecond>();
    for (const auto& widget : {widFever, widShield, widScore2X, widMagnet, widGiant, widBoost}) {
        if (!widget) continue;
        widget->Owner().SetActive(true);  // runs its Awake() now instead of in the middle of a run
        widget->Owner().SetActive(false);
    }
}

void ItemEffectAlerts::Init(TYPE_ITEM type) {
    // A reused widget still holds the alert of its last use. Clearing it makes SetPos() do nothing
    // when no child matches `type`.
    alert = nullptr;
    for (auto [item, widget] : {std::pair{TYPE_ITEM::fever, widFever},
                                {TYPE_ITEM::shield, widShield},
                                {TYPE_ITEM::score2x, widScore2X},
                                {TYPE_ITEM::magnet, widMagnet},
                                {TYPE_ITEM::giant, widGiant},
                                {TYPE_ITEM::startBoost, widBoost}}) {
        if (!widget) continue;
        widget->Owner().SetActive(item == type);
        if (item == type) alert = widget;
    }
    if (!alert) return;
    // The last use may have left this alert moved up and shrunk, so it starts again with no offset
    // and at full size.
    alert->Owner().SetLocalPosition(engine::zero3);
    alert->Owner().SetLocalScale(engine::one3);
}

void ItemEffectAlerts::RecycleAfter(float seconds) {
    if (recycleAfter) recycleAfter->RecycleAfter(seconds);
}
void ItemEffectAlerts::SetPos(int pos) {
    if (alert) alert->SetPos(pos);
}

}  // namespace pimlo

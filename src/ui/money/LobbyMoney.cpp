/*
 * Keeps a currency label equal to the balance in G::MONEY by checking it on each Update.
 * START_SKILL_REWARD_ACT stops these checks, add events then go to plusActor, and the currency's
 * own end event resumes them. Mine() supplies the balance field, events and shop, so coins and
 * cubes share the rest.
 */
#include "ui/money/LobbyMoney.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "net/records/goods/DMoney.h"
#include "ui/PopupControl.h"
#include "ui/widgets/NumberPlusActor.h"

namespace pimlo {

using enum PimloEventType;

DESCRIBE(LobbyMoney) { FIELDS(btnShop, plusActor, icon); }
DESCRIBE(LobbyCoin) { Field("textCoin", &LobbyCoin::text); }
DESCRIBE(LobbyCube) { Field("textCube", &LobbyCube::text); }

LobbyMoney::Kind LobbyCoin::Mine() const { return {&DMoney::coin, ADD_COIN, END_SKILL_REWARD_ACT_COIN, TYPE_POPUP::coinShop}; }
LobbyMoney::Kind LobbyCube::Mine() const { return {&DMoney::cube, ADD_CUBE, END_SKILL_REWARD_ACT_GEM, TYPE_POPUP::cubeShop}; }

void LobbyMoney::Awake() {
    if (btnShop) btnShop->onClick.Set({this, &LobbyMoney::OnClick_Shop});
    // Matches the starting `amount` of 0: Update writes nothing while the balance is 0.
    text->SetText("0");
}

void LobbyMoney::Init() {
    G::ED->AddEventListener(Mine().add, this, &LobbyMoney::OnAdd);
    // Both currencies pause on this same event, but each resumes on its own endOfShow.
    G::ED->AddEventListener(START_SKILL_REWARD_ACT, this, &LobbyMoney::OnStartSkillRewardAct);
    G::ED->AddEventListener(Mine().endOfShow, this, &LobbyMoney::OnEndSkillRewardAct);
}

// Reads the field that Mine() points to. G::MONEY must not be null, so callers test it first.
int LobbyMoney::Now() const { return G::MONEY.get()->*Mine().amount; }

void LobbyMoney::Update() {
    if (!update || !G::MONEY || Now() == amount) return;
    amount = Now();
    plusActor->Init(amount);
    text->SetText(engine::Format("{0:N0}", amount));
}

void LobbyMoney::OnAdd(EUIEvent& e) { plusActor->Plus(e.num); }
void LobbyMoney::OnStartSkillRewardAct(EUIEvent&) { update = false; }

/// Takes the balance as shown already, because the label may still be counting up to it.
void LobbyMoney::OnEndSkillRewardAct(EUIEvent&) {
    update = true;
    if (G::MONEY) amount = Now();
}

void LobbyMoney::OnClick_Shop() { PopupControl::OpenPopup_Shop(Mine().shop); }
engine::Vec3 LobbyMoney::GetIconPos() const { return icon->Owner().Position(); }

}  // namespace pimlo

/*
 * Presents the result of a draw: an opening animation, then the cards one by one, then the amounts
 * for duplicates. Init reads the cards, Build gives the new ones to the player and fills the
 * slots, and LazyStart schedules the animation. OnClick_Skip switches to the result scene and
 * starts OpenCards. The visible buttons mark the phase: btnSkip during the animation, neither
 * while cards turn, btnClose at the end. Subclasses for characters and pets add their tutorial
 * events, their closing event and the check for a first draw.
 */
#include "shop/draws/PanelResultCardpack.h"
#include <algorithm>
#include <memory>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/services/ImageShareService.h"
#include "data/sound/SoundManager.h"
#include "data/storage/UserStorage.h"
#include "data/texts/Localization2.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "net/records/people/DCar.h"
#include "net/records/people/DPet.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"
#include "ui/lobby/TG.h"
#include "ui/rewards/ItemInfo.h"
#include "ui/rewards/ItemParts.h"
#include "ui/share/ShareImageControl.h"

namespace pimlo {

using engine::Seconds;
using enum PimloEventType;

DESCRIBE(PanelResultCardpackBase) {
    FIELDS(btnRetry, btnClose, btnSkip, btnShare, btnGatcha, snapShotMaker, bgStart, bgEnd, bgBlack, sceneGatcha, gatScene01, gatScene02,
           gatScene02_eff01, gatScene02_eff02, gatScene02_box, gatchaSound, gatchaSoundEffect, sceneResult, newRewardInfos, newRewardLabels,
           newRewardMarks, newRewardChecks, dupRewardInfos, dupRewardBubeAmounts, sfxCards, sfxNewRewards, sfxDupRewards, isNew);
    OPERATIONS(Show02, Show03, Show04, Show05, ShowEnd);
}
DESCRIBE(PanelResultCardpackCar) {}
DESCRIBE(PanelResultCardpackPet) {}
DESCRIBE(PanelResultOverlapGatcha) { FIELDS(lbNum, btnOk); }

// ---- set-up

void PanelResultCardpackBase::Awake() {
    // Sets the starting state for the animation explicitly, so it does not depend on how the
    // objects were left in the scene.
    for (const auto& object : {sceneGatcha, bgStart, bgBlack, gatScene01, gatScene02_box}) object->SetActive(true);
    for (const auto& object : {bgEnd, gatScene02, gatScene02_eff01, gatScene02_eff02, sceneResult}) object->SetActive(false);
    btnShare->Owner().SetActive(isNew);
    for (const auto& info : newRewardInfos) info->Owner().SetActive(false);
    for (const auto& mark : newRewardMarks) mark->SetActive(false);
    for (const auto& info : dupRewardInfos) info->SetActive(false);
}

void PanelResultCardpackBase::InitPanel() {
    autoStartTween = false;
    btnSkip->onClick.Set({this, &PanelResultCardpackBase::OnClick_Skip});
    btnShare->onClick.Set({this, &PanelResultCardpackBase::OnClick_Share});
    AddUIEventListeners();
    BasePanel::InitPanel();
}

void PanelResultCardpackBase::ShowSample() {
    StartTweenDelay([this] { Build({GetSample()}); });
}

// The cards are read before the delay, since the reply is only borrowed and may be gone when the
// callback runs.
void PanelResultCardpackBase::Init(const engine::JsonValue& cards) {
    std::vector<DReward> rewards;
    for (const engine::JsonValue& card : cards.Items()) rewards.emplace_back(card);
    StartTweenDelay([this, rewards = std::move(rewards)] { Build(rewards); });
}

// The bube amount tells the cases apart: a character with 0 is new, with 5 it is a duplicate. A
// reward that is neither character nor pet is neither of the two.
bool PanelResultCardpackBase::IsNewCard(std::size_t index) const {
    return (infos[index].isCar() || infos[index].isPet()) && infos[index].bube == 0;
}
bool PanelResultCardpackBase::IsDupCard(std::size_t index) const {
    return (infos[index].isCar() || infos[index].isPet()) && infos[index].bube > 0;
}

/// Adds all new cards to the player's own, including those that do not fit on the panel.
void PanelResultCardpackBase::Build(std::vector<DReward> cards) {
    infos = std::move(cards);
    for (std::size_t i = 0; i < infos.size(); i++) {
        const int pid = infos[i].param;
        // Only characters and pets get past this line, so the else branch below can treat the card
        // as a pet.
        if (!IsNewCard(i)) continue;
        if (IsPimlo(i)) {
            G::ME->AddPurchasedCar(std::make_shared<DCar>(pid, true));
            // This key makes the collection panel mark the character as new until it is focused
            // there.
            UserStorage::SetKey_NewCars(pid);
        } else {
            G::ME->AddPurchasedPet(std::make_shared<DPet>(pid, true));
            UserStorage::SetKey_NewPets(pid);
        }
    }
    // Cut only after the loop above has handled every card. With 12 cards and 10 slots, 10 remain,
    // and later loops can use the same index for cards and slots.
    infos.resize(std::min(infos.size(), newRewardInfos.size()));
    for (std::size_t i = 0; i < infos.size(); i++) {
        newRewardInfos[i]->Init(infos[i]);
        newRewardChecks[i]->Owner().SetActive(false);
    }
    btnRetry->onClick.Set({this, &PanelResultCardpackBase::OnClick_Retry});
    btnClose->onClick.Set({this, &BasePanel::Close});
    btnGatcha->onClick.Set({this, &PanelResultCardpackBase::OnClick_Gatcha});
    // They return at the end of OpenCards. Until then Close() takes the hidden btnClose as a sign
    // that cards are still being turned.
    for (const auto& button : {btnRetry, btnClose}) button->Owner().SetActive(false);
}

// ---- opening animation

void PanelResultCardpackBase::BeforeLazyStart() { SoundManager::instance().FadeOutBgm(); }

void PanelResultCardpackBase::LazyStart() {
    BasePanel::LazyStart();
    // If the animation has been skipped already, the button is off and nothing is scheduled.
    if (!btnSkip->Owner().IsSelfActive()) return;
    gatchaSound->Play();
    // All delays count from this moment, so Show03 follows Show02 after 0.1 seconds. The steps are
    // given as strings, so a renamed method needs its string changed here too.
    CallLater("Show02", 2.3f);
    CallLater("Show03", 2.4f);
    CallLater("Show04", 3.3f);
    CallLater("Show05", 3.7f);
    CallLater("ShowEnd", 4);
}

void PanelResultCardpackBase::Show02() {
    for (const auto& object : {gatScene01, bgStart, bgEnd}) object->SetActive(false);
    gatScene02->SetActive(true);
}
void PanelResultCardpackBase::Show03() {
    gatScene02_eff01->SetActive(true);
    gatchaSoundEffect->Play();
}
void PanelResultCardpackBase::Show04() { gatScene02_eff02->SetActive(true); }
void PanelResultCardpackBase::Show05() { gatScene02_box->SetActive(false); }

// Drops the steps that have not run yet, so that none of them switches animation objects back on
// later.
void PanelResultCardpackBase::StopShow() { CancelCalls(); }

void PanelResultCardpackBase::LazyDestroy() {
    // Comes before the base class clean-up, so no scheduled step runs on a panel that is being
    // taken down.
    StopShow();
    BasePanel::LazyDestroy();
}

void PanelResultCardpackBase::OnClick_Skip() {
    // Lets the switch to the result happen only once. The button is turned off below, so a second
    // call stops here and the cards are not turned twice.
    if (!btnSkip->Owner().IsSelfActive()) return;
    StopShow();
    gatchaSound->Stop();
    gatchaSoundEffect->Stop();
    // Brings back the music that BeforeLazyStart faded out.
    SoundManager::instance().FadeInBgm();
    for (engine::SceneObject* object : {&btnSkip->Owner(), sceneGatcha.Get(), bgStart.Get(), bgBlack.Get()}) object->SetActive(false);
    sceneResult->SetActive(true);
    bgEnd->SetActive(true);
    // The subclasses look at the first card without a test, so there has to be one.
    if (!infos.empty()) CheckTutorialFlow();
    // Blocks input while the cards turn; OpenCards lifts the block as its last step.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    cardOpeningRoutine = StartFreeRoutine(OpenCards());
}

// Shows the cards 0.4 seconds apart, then the amounts of the duplicates 0.1 seconds apart. Five
// cards with two duplicates take 5 x 0.4 + 2 x 0.1 = 2.2 seconds until the buttons appear.
engine::Routine PanelResultCardpackBase::OpenCards() {
    for (std::size_t i = 0; i < infos.size(); i++) {
        const bool isNewCard = IsNewCard(i);
        (isNewCard ? sfxNewRewards : sfxCards)[i]->Play();
        newRewardMarks[i]->SetActive(isNewCard);
        newRewardLabels[i]->Owner().SetActive(isNewCard);
        if (isNewCard) newRewardLabels[i]->SetText(Localization2::Get(IsPimlo(i) ? "@UI_0044" : "@UI_0048"));
        newRewardInfos[i]->Owner().SetActive(true);
        co_await Seconds{0.4f};
    }
    for (std::size_t i = 0; i < infos.size(); i++) {
        if (!IsDupCard(i)) continue;
        dupRewardBubeAmounts[i]->SetText(engine::Format("+{0:###}", infos[i].bube));
        dupRewardInfos[i]->SetActive(true);
        sfxDupRewards[i]->Play();
        co_await Seconds{0.1f};
    }
    for (std::size_t i = 0; i < infos.size(); i++) newRewardChecks[i]->Owner().SetActive(IsNewCard(i));
    for (const auto& button : {btnRetry, btnClose}) button->Owner().SetActive(true);
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

// ---- closing

/// During the opening animation this only skips it, and while the cards are being turned over it does nothing.
void PanelResultCardpackBase::Close() {
    if (btnSkip->Owner().IsSelfActive()) return OnClick_Skip();
    if (!btnClose->Owner().IsSelfActive()) return;
    // Closing goes the same way as a retry and then fires the closing event, on which the draw
    // panel closes as well. A retry alone leaves that panel open for another draw.
    OnClick_Retry();
    FireClosingUIEvent();
}

void PanelResultCardpackBase::OnClick_Retry() {
    // Stops the routine first, as it works on widgets that go away with the panel.
    StopRoutine(cardOpeningRoutine);
    DestroyWithoutTween();
}

void PanelResultCardpackBase::OnClick_OpenInven(int index) {
    // An index past the shown cards is ignored, as with a slot that has stayed empty. It must not
    // be negative.
    if (index < int(infos.size())) ItemZoom::OpenInven(infos[std::size_t(index)], true);
}

void PanelResultCardpackBase::OnClick_Share() {
    ImageShareService::impl->Share(snapShotMaker->Make(), engine::Format(Localization2::Get("@AD_0144"), "????"));
}

// ---- characters

static constexpr PimloEventType CAR_EVENTS[] = {CLICK_GATCHA_TUTORIAL_RESULT_PIMLO, CLICK_GATCHA_RESULT_CLOSE_BY_TUTORIAL,
                                                CLICK_INVEN_CLOSE_BY_TUTORIAL};

void PanelResultCardpackCar::AddUIEventListeners() {
    for (PimloEventType type : CAR_EVENTS) G::ED->AddEventListener(type, this, &PanelResultCardpackCar::OnEvent);
}

void PanelResultCardpackCar::OnEvent(EUIEvent& e) {
    if (e.type == CLICK_GATCHA_TUTORIAL_RESULT_PIMLO) return OnClick_OpenInven(0);
    // Only noted here, because the collection panel still covers this one; Show() opens the
    // lesson.
    if (e.type == CLICK_INVEN_CLOSE_BY_TUTORIAL) return void(openClosingTutorial = true);
    // What remains is the tutorial's request to close. The callback has to be set before Close(),
    // so that it is in place when the panel goes.
    OnClosePanel = [] { TG::OpenFlowTutorial(TG::TUTO_FLOW::guideAdv4AfterGatcha); };
    Close();
}

/// Called when the collection panel that covered this one has closed.
void PanelResultCardpackCar::Show() {
    PanelResultCardpackBase::Show();
    // The exchange resets the flag, so being uncovered again does not repeat the lesson.
    if (std::exchange(openClosingTutorial, false)) TG::OpenFlowTutorial(TG::TUTO_FLOW::guideGatchaResultClose);
}

void PanelResultCardpackCar::FireClosingUIEvent() { G::DispatchEvent(EventCreator::ClickCloseGatchaResult_Pimlo()); }
void PanelResultCardpackCar::CheckTutorialFlow() {
    constexpr int FIRST_DRAWN = 16;  // the first character that a new player draws
    // Only the first card counts, and it must be new: a duplicate of character 16, or 16 in second
    // place, opens no lesson.
    if (IsPimlo(0) && infos[0].param == FIRST_DRAWN && IsNewCard(0)) TG::OpenFlowTutorial(TG::TUTO_FLOW::guideGatchaOpen);
}

// ---- pets

void PanelResultCardpackPet::AddUIEventListeners() {
    G::ED->AddEventListener(CLICK_GATCHA_TUTORIAL_RESULT_PET, this, &PanelResultCardpackPet::OnEvent);
}
void PanelResultCardpackPet::FireClosingUIEvent() { G::DispatchEvent(EventCreator::ClickCloseGatchaResult_Pet()); }
void PanelResultCardpackPet::CheckTutorialFlow() {
    constexpr int FIRST_DRAWN = 2;  // the first pet that a new player draws
    // The same rule as for characters, with pet 2: first in the list and not a duplicate.
    if (infos[0].isPet() && infos[0].param == FIRST_DRAWN && IsNewCard(0)) TG::OpenFlowTutorial(TG::TUTO_FLOW::guideGatchaPetOpen);
}

// ---- duplicate card

void PanelResultOverlapGatcha::InitPanel() {
    autoStartTween = false;
    btnOk->onClick.Set({this, &PanelResultOverlapGatcha::OnClick_Ok});
    BasePanel::InitPanel();
}

void PanelResultOverlapGatcha::Init(int rewardNum) {
    // The number is captured by value, because the callback may run after Init has returned.
    StartTweenDelay([this, rewardNum] { lbNum->SetText(std::to_string(rewardNum)); });
}

}  // namespace pimlo

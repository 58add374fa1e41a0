/*
 * Shows the running event as a column of steps and stamps the newly earned ones in front of the
 * player. EventButton opens the panel, whose Init either uses G::EVENT as it stands or asks the
 * server and writes the reply there first. InitProgress then turns the entries of G::EVENT into
 * ItemEvent objects and sets the new ones aside in `earned`. Stamping waits until the panel is
 * both filled and open, two moments that can come in either order.
 */
#include "lobby/news/PanelEvent.h"
#include "core/G.h"
#include "core/time/TimeUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "data/tables/TableEventType.h"
#include "data/texts/Localization2.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/Sequence.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiRoot.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/dialogs/PanelConfirmBase.h"
#include "ui/rewards/WidReward.h"

namespace pimlo {

using engine::Ref;
using engine::Seconds;
using engine::Sequence;

DESCRIBE(ItemEvent) { FIELDS(lblDay, lblCond, widReward, sprStamp, sprBg, sfxStamp); }
DESCRIBE(PanelEvent) {
    FIELDS(lblName, lblStep, lblCond, lblRemainDay, container);
    OPERATIONS(OnClickClose);
}
DESCRIBE(EventButton) {
    FIELDS(newNotice);
    OPERATIONS(OnClick, Init);
}

// ---- a step

void ItemEvent::Init(int day, const DEvent& info, const std::string& condLabel) {
    for (const Ref<engine::Label>& label : lblDay) label->SetText(std::to_string(day));
    lblCond->SetText(condLabel + " ×" + std::to_string(info.cond));
    widReward->Init(info);
    isEarned = info.earned;
}

// Sets the final look at once; a positive `seconds` then adds the animation on top. The stamp
// starts at four times its size and shrinks to 0.93.
void ItemEvent::UpdateStamp(float seconds) {
    sprStamp->SetActive(isEarned);
    sprBg[0]->SetActive(isEarned);
    sprBg[1]->SetActive(!isEarned);
    if (seconds <= 0) return;
    sprStamp->SetLocalScale(engine::Vec3(4));
    tween = std::make_shared<Sequence>();
    tween->Insert(0, engine::Tween::Scale(*sprStamp, engine::Vec3(0.93f), seconds, engine::Ease::sineOut));
    tween->Restart();
    // The sound starts at 80% of the animation, so a stamp of 0.35 s is heard after 0.28 s.
    if (sfxStamp) StartRoutine(Sound(0.8f * seconds));
}

engine::Routine ItemEvent::Sound(float later) {
    co_await Seconds{later};
    sfxStamp->Play();
}

// ---- the panel

void PanelEvent::Init(bool useCache) {
    if (useCache)
        InitProgress();
    else
        Ask(this, &GSApiImpl::ClaimEventRewards, &PanelEvent::OnEvents, &PanelEvent::Close);
    StartTweenDelay();
}

void PanelEvent::OnEvents(const engine::JsonValue& reply) {
    // `events` is captured by value because the lambda may run after `reply`, a mere reference, is
    // gone.
    DoAfterTweenCompleted([this, events = reply["events"]] {
        // An empty list means there is nothing to show, so the panel closes. Otherwise the first
        // event is used and further ones are ignored.
        if (events.Size() == 0) return Close();
        G::EVENT->UpdateByJson(events[0]);
        InitProgress();
    });
}

void PanelEvent::InitProgress() {
    const RowEventType* row = TableEventType::instance().Find(int(G::EVENT->eventType));
    const auto* item = ResourceAssetService::Load<engine::Template>("Scene/PanelItems/ItemEvent");
    if (!row || !item) {  // an event type that this version does not know
        G::EVENT->Clear();
        return DoAfterTweenCompleted([this] { Close(); });
    }
    lblName->SetText(row->name());
    lblStep->SetText(Localization2::Get("@AC_0033|" + std::to_string(G::EVENT->step)));
    lblCond->SetText(row->cond() + " × " + std::to_string(G::EVENT->score));
    const std::string left = TimeUtil::ConvertTimeAgo(-G::EVENT->remainTime(), false);
    lblRemainDay->SetText(engine::Format("{0} [F3E52CFF]{1}[-]", Localization2::Get("@AD_0247"), left));
    int day = 0;
    for (const DEvent& info : G::EVENT->infos) {
        auto* step = engine::UiRoot::AddChild(*container, *item).Get<ItemEvent>();
        step->Init(++day, info, row->cond());
        // Steps earned earlier get their stamp without animation. New ones wait in `earned` until
        // Stamp() reaches them.
        info.isNew ? earned.push_back(step) : step->UpdateStamp(0);
    }
    G::EVENT->Clear();  // otherwise the same rewards would open the panel again
    isFilled = true;
    // LazyStart() makes the mirrored check, so whichever of the two comes second starts the
    // stamps.
    if (isOpen) ProcReward();
}

void PanelEvent::LazyStart() {
    BasePanel::LazyStart();
    isOpen = true;
    if (isFilled) ProcReward();
}

/// Called when the panel is filled and open.
void PanelEvent::ProcReward() {
    if (!earned.empty()) StartRoutine(Stamp());
}

engine::Routine PanelEvent::Stamp() {
    co_await Seconds{0.2f};
    for (const Ref<ItemEvent>& step : earned) {
        step->UpdateStamp(0.35f);
        co_await Seconds{0.2f};
    }
    co_await Seconds{0.5f};
    auto* told = PopupControl::OpenPopup<PanelConfirmBase>(TYPE_POPUP::eventsRewardConfirm);
    if (told) told->Init();
}

// ---- lobby button

void EventButton::Init() {
    newNotice->SetActive(G::EVENT && G::EVENT->hasCache());
    Owner().SetActive(G::EVENT && G::EVENT->isOpened);
}

void EventButton::OnClick() {
    if (auto* panel = PopupControl::OpenPopup<PanelEvent>(TYPE_POPUP::events)) panel->Init(false);
}

void EventButton::OnEnable() { StartRoutine(CheckNew()); }

// Polls once a second, so the notice follows G::EVENT without needing an event to be dispatched.
engine::Routine EventButton::CheckNew() {
    while (true) {
        newNotice->SetActive(G::EVENT && G::EVENT->hasCache());
        co_await Seconds{1};
    }
}

}  // namespace pimlo

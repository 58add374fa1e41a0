/*
 * Loads the quests, shows one step of each type and lets the player claim the rewards. The panel
 * completes each quest from TableQuest and hands the whole set to AchievementList, which keeps it
 * and derives the visible rows from it. A claim travels from the click to the server and comes
 * back as an event, on which the list closes the step, shows the reward and then moves on to the
 * next step. A refused claim also becomes an event, and the panel closes on it.
 */
#include "shop/trophies/PanelAchievement.h"
#include <algorithm>
#include <map>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/storage/UserStorage.h"
#include "data/tables/TableQuest.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "net/records/news/DBadge.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

using engine::Format;
using engine::JsonValue;
using engine::Ref;
using enum PimloEventType;
using Status = TYPE_QUEST_STATUS;
using DataList = ScrollViewBase::DataList;

DESCRIBE(PanelAchievement) { FIELDS(achievementList); }
DESCRIBE(AchievementList) {}
DESCRIBE(ItemAchievementList) {
    FIELDS(imgAchievement, imgReward, imgReward2, lbGoal, lbRecord, lblReward, lblReward2, pbar, stateProgress, stateReward, stateEnd);
}

// ---- the panel

void PanelAchievement::InitPanel() {
    BasePanel::InitPanel();
    G::ED->AddEventListener(ERROR_ACHIEVEMENT_REWARD, this, &PanelAchievement::OnRefused);
    const bool knowsClosed = !UserStorage::Game::closedQuests.Get().empty();
    Ask(this, &GSApiImpl::GetQuestProgress, DRequestParam("cq", knowsClosed ? "" : "1"), &PanelAchievement::OnQuests,
        &PanelAchievement::Close);
}

void PanelAchievement::OnQuests(const JsonValue& reply) {
    DataList quests;
    for (const JsonValue& item : reply["items"].Items()) {
        // The table's data has to be filled in before the quest is moved into the row data,
        // because sorting and display work on that record.
        DQuest quest(item);
        TableQuest::instance().InjectInfo(quest);
        quests.push_back(std::make_shared<ItemAchievementList::Data>(int(quests.size()), std::move(quest)));
    }
    DoAfterTweenCompleted([this, quests = std::move(quests)] { achievementList->Init(quests); });
}

// ---- the list

static DQuest& QuestOf(ScrollViewBase::DataBase& data) { return static_cast<ItemAchievementList::Data&>(data).record; }

/// The first step that is not closed yet, or the last one.
static std::shared_ptr<ScrollViewBase::DataBase> StepOf(DataList& steps) {
    // Sorts the caller's list in place, so the search below runs from the lowest limit up. With
    // limits 10, 50 and 100 and the first one closed, the step with 50 is returned. With all
    // closed it is the one with 100. The list must not be empty, or back() would be undefined.
    std::ranges::stable_sort(steps, {}, [](const auto& step) { return QuestOf(*step).limit; });
    const auto open = std::ranges::find_if(steps, [](const auto& step) { return QuestOf(*step).status != Status::close; });
    return open != steps.end() ? *open : steps.back();
}

/// One row for each type, those with a reward to take first.
static DataList SortOverlapAchievements(const DataList& all) {
    // Keeps the types in the order in which they first appear. The map alone would order them by
    // number.
    std::vector<int> types;
    std::map<int, DataList> steps;
    for (const auto& data : all) {
        const int type = QuestOf(*data).questType;
        if (steps[type].empty()) types.push_back(type);
        steps[type].push_back(data);
    }
    DataList shown;
    for (const int type : types) shown.push_back(StepOf(steps[type]));
    // The sort is stable, so rows of equal rank keep their order. Types A open, B clear, C closed
    // and D clear become B, D, A, C.
    std::ranges::stable_sort(shown, {}, [](const auto& data) {
        const Status status = QuestOf(*data).status;
        return status == Status::clear ? 0 : status == Status::open ? 1 : 2;
    });
    return shown;
}

void AchievementList::Awake() { G::ED->AddEventListener(SUCCESS_ACHIEVEMENT_REWARD, this, &AchievementList::OnReward); }

void AchievementList::Init(DataList dataList) {
    // The full set is kept because the visible rows hold just one step per type, and the next step
    // has to be found after a claim.
    originItemDataList = std::move(dataList);
    ScrollViewBase::Init("Scene/PanelItems/ItemAchievementList", SortOverlapAchievements(originItemDataList));
}

// ---- claiming a reward

void AchievementList::OnClick_Item(int, DataBase& data) {
    const DQuest& quest = QuestOf(data);
    // One claim at a time: further clicks are ignored until the reply has reset claiming. Steps
    // that are still open or already closed have nothing to claim.
    if (claiming || quest.status != Status::clear) return;
    claiming = quest.id;
    Ask(this, &GSApiImpl::ClaimQuestRewards, DRequestParam("quest", claiming), &AchievementList::OnClaimed, &AchievementList::OnNotClaimed);
}

// The exchange runs before the dispatch, so claiming is already 0 when listeners react and a new
// claim is possible.
void AchievementList::OnClaimed(const JsonValue&) { G::DispatchEvent(EventCreator::SuccessAchievementReward(std::exchange(claiming, 0))); }

void AchievementList::OnNotClaimed() {
    claiming = 0;
    G::DispatchEvent(EventCreator::ErrorAchievementReward());
}

void AchievementList::OnReward(EUIEvent& e) {
    const auto claimed = std::ranges::find(itemDataList, e.achievementID, [](const auto& data) { return QuestOf(*data).id; });
    if (claimed == itemDataList.end()) return;
    // Copied before the status changes, so the reward panel receives the quest as it was when
    // claimed.
    const DQuest quest = QuestOf(**claimed);
    // The rows point to the same entries as originItemDataList. Closing the step here is what
    // makes StepOf pass over it in the next sort.
    QuestOf(**claimed).status = Status::close;
    const auto showNext = [self = Ref(this)] {
        if (self) self->SetDataList(SortOverlapAchievements(self->originItemDataList));
    };
    auto* panel = PopupControl::OpenPopup<PanelAchievementReward>(TYPE_POPUP::achievementReward);
    if (!panel) return showNext();
    panel->Init(quest);
    // The next step appears when the reward panel closes. If that panel could not be opened, the
    // line above has already shown it.
    panel->OnClosePanel = showNext;
}

// ---- a row

static float PartOf(const DQuest& quest) {
    // Steps that are no longer open get a full bar whatever their score. For open ones, a score of
    // 30 with limit 120 gives 0.25, a score above the limit gives 1, and a limit of 0 gives an
    // empty bar instead of a division by zero.
    if (quest.status != Status::open) return 1;
    return quest.limit > 0 ? std::clamp(float(quest.score) / float(quest.limit), 0.f, 1.f) : 0;
}

void ItemAchievementList::Show(DQuest& quest) {
    // The type is padded to four digits: type 7 uses the sprite "ach0007".
    imgAchievement->SetSprite(Format("ach{0:0000}", quest.questType));
    lbGoal->SetText(quest.name);
    lbRecord->SetText(Format("( {0} / {1} )", quest.score, quest.limit));
    pbar->SetValue(PartOf(quest));
    // A quest may have no reward at all or one of type none. Both hide the icons and empty the
    // labels.
    const bool hasReward = quest.reward && quest.reward->type != TYPE_REWARD::none;
    for (const auto& icon : {imgReward, imgReward2}) {
        icon->Owner().SetActive(hasReward);
        if (hasReward) icon->SetSprite(quest.reward->icon);
    }
    for (const auto& label : {lblReward, lblReward2}) label->SetText(hasReward ? std::to_string(quest.reward->amount) : "");
    stateProgress->SetActive(quest.status == Status::open);
    stateReward->SetActive(quest.status == Status::clear);
    stateEnd->SetActive(quest.status == Status::close);
}

}  // namespace pimlo

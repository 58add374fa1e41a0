/*
 * Runs a panel in which the player browses collections, focuses a member, selects it and claims
 * the reward of a collection. Init opens a collection, ShowGroup rebuilds its member list and
 * Focus chooses the member whose details are shown; the part widgets send their clicks back here.
 * Whatever depends on characters or pets goes through TheKind(). A selection takes effect locally
 * at once but is announced only in LazyDestroy, so selectedPid keeps it alive across server
 * replies until then.
 */
#include "shop/collection/PanelInvenBase.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "shop/collection/CollectionLevel.h"
#include "shop/collection/InvenDetailInfo.h"
#include "shop/collection/InvenGroupDetailList.h"
#include "shop/collection/InvenGroupList.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

using enum PimloEventType;

DESCRIBE(PanelInvenBase) { FIELDS(btnClose, invenGroupList, groupDetailList, invenDetailInfo, collectionlevelGuage); }

// ---- opening and closing

void PanelInvenBase::InitPanel() {
    autoStartTween = false;
    btnClose->onClick.Set({this, &PanelInvenBase::Close});
    G::ED->AddEventListener(COMPLETE_NETWORK_REQUEST, this, &PanelInvenBase::OnCompleteNetworkRequest);
    G::ED->AddEventListener(CLICK_INVEN_CLOSE_BY_TUTORIAL, this, &PanelInvenBase::OnClickCloseByTutorial);
    G::ED->AddEventListener(CLICK_INVEN_TUTORIAL_BTN_SELECT_PIMLO, this, &PanelInvenBase::OnClickSelectByTutorial);
    G::ED->AddEventListener(CLICK_INVEN_TUTORIAL_BTN_SELECT_PET, this, &PanelInvenBase::OnClickSelectByTutorial);
    BasePanel::InitPanel();
}

/// Opens the first collection if `selectedGid` is unknown: a new player has no pet, and a card may be newer than this version's tables.
void PanelInvenBase::Init(int selectedGid, int pid, bool tutorialCheck) {
    const int gid = Table().GetCollection(selectedGid) ? selectedGid : Table().GetCollectionIds().front();
    // Both start as the current pid, or 0 if there is none, so closing without a selection
    // announces no change.
    oldCharacterPid = selectedPid = GetCurCharacterPID();
    StartTweenDelay([this, gid, pid] {
        invenGroupList->Init(*this, gid);
        ShowGroup(gid, pid);
    });
    if (tutorialCheck) DoAfterTweenCompleted([this, pid] { CheckTutorial(pid); });
}

// Opened on the current character, the panel starts the collection lesson if at least two are
// owned. Opened on another one, it starts the selection lesson, but only with exactly two owned;
// with three, nothing opens.
void PanelInvenBase::CheckTutorial(int pid) const {
    const std::size_t owned = TheKind().owned().size();
    if (pid == GetCurCharacterPID()) {
        if (owned > 1) TG::OpenFlowTutorial(TheKind().collectionLesson, *this);
    } else if (owned == 2) {
        TG::OpenFlowTutorial(TheKind().selectLesson, *this);
    }
}

/// Called however the panel closes. If the selection has changed, SceneLobby reports it to the server.
void PanelInvenBase::LazyDestroy() {
    // The exchange also stores the current pid as the old one, so a second call would find no
    // change and send no second event.
    const bool hasChanged = GetCurCharacterPID() != std::exchange(oldCharacterPid, GetCurCharacterPID());
    BasePanel::LazyDestroy();
    if (hasChanged) G::DispatchEvent(EventCreator::ChangedCPE(TheKind().cpeType));
}

// ---- the selected collection

bool PanelInvenBase::Has(int pid) const {
    const std::vector<int> owned = TheKind().owned();
    return std::ranges::find(owned, pid) != owned.end();
}

// The gid must exist in the table, because its collection is used without a test; Init replaces an
// unknown one before it gets here.
PanelInvenBase::DataList PanelInvenBase::GetInvenDataList(int gid) const {
    DataList members;
    for (int pid : Table().GetCollection(gid)->units) {
        members.push_back(std::make_shared<DataBase>(TheKind().read(pid)));
        members.back()->has = Has(pid);
        members.back()->isNew = HasNew(pid);
    }
    // The sort is stable, so members with the same order stay as the table lists them.
    std::ranges::stable_sort(members, {}, [](const DataPtr& member) { return member->order; });
    return members;
}

// Searches only the open collection, and returns null for a pid outside it.
PanelInvenBase::DataPtr PanelInvenBase::GetInvenData(int pid) const {
    const auto found = std::ranges::find(invenDataList, pid, [](const DataPtr& member) { return member->pid; });
    return found == invenDataList.end() ? nullptr : *found;
}

PanelInvenBase::DataPtr PanelInvenBase::GetRewardInvenData() const {
    const auto found = std::ranges::find_if(invenDataList, [](const DataPtr& member) { return member->isReward; });
    return found == invenDataList.end() ? nullptr : *found;
}

// The level is the number of owned members, the reward included: 3 owned out of 5 make level 3.
int PanelInvenBase::GetCollectionLevel() const {
    return int(std::ranges::count_if(invenDataList, [](const DataPtr& member) { return member->has; }));
}

// A collection without a reward member counts as complete, like one whose reward is owned.
// Otherwise, with a condition of 4, three owned members give Impossible and four give Possible.
PanelInvenBase::RewardState PanelInvenBase::GetRewardState() const {
    const DataPtr reward = GetRewardInvenData();
    if (!reward || reward->has) return RewardState::Complete;
    return GetCollectionLevel() >= GetCollectionCondition() ? RewardState::Possible : RewardState::Impossible;
}

/// If `pid` does not belong to the collection, the first owned member is focused.
void PanelInvenBase::ShowGroup(int gid, int pid) {
    curGid = gid;
    invenDataList = GetInvenDataList(gid);
    // The gauge is optional. It gets the panel itself to read from, so the member list has to be
    // rebuilt first.
    if (collectionlevelGuage) collectionlevelGuage->Set(*this);
    // OnClickGroup comes this way with its -1. If nothing is owned, the first member in order is
    // focused, so the collection must not be empty.
    if (!GetInvenData(pid)) {
        const auto owned = std::ranges::find_if(invenDataList, [](const DataPtr& member) { return member->has; });
        pid = (owned == invenDataList.end() ? invenDataList.front() : *owned)->pid;
    }
    groupDetailList->Init(*this, invenDataList, pid);
    Focus(pid);
}

void PanelInvenBase::Focus(int pid) {
    const DataPtr member = GetInvenData(pid);
    if (!member) return;
    focusPid = pid;
    // The exchange clears the mark and returns its old value, so storage and the group's mark are
    // touched only on the first look.
    if (std::exchange(member->isNew, false)) {
        TheKind().forgetNew(pid);
        invenGroupList->RemoveNewMark(curGid);
    }
    groupDetailList->Redraw();
    invenDetailInfo->Set(*this, member);
}

void PanelInvenBase::OnClickGroup(int gid) { ShowGroup(gid, -1); }
void PanelInvenBase::OnClickMember(int pid) {
    if (pid != focusPid) Focus(pid);
}

// ---- selection

void PanelInvenBase::OnClickSelect() {
    const DataPtr member = GetInvenData(focusPid);
    // A member that is not owned can be focused, but not selected.
    if (!member || !member->has) return;
    selectedPid = focusPid;
    TheKind().choose(selectedPid);
    G::DispatchEvent(TheKind().tellChoice());
    invenGroupList->Redraw();
    // Focusing the same member again redraws the list and the details, which now have to show the
    // new selection.
    Focus(focusPid);
}

/// The server learns of the selection only when the panel closes. Until then every reply sets the previous one, which is undone here.
void PanelInvenBase::OnCompleteNetworkRequest(EUIEvent&) {
    // A selectedPid of 0 means that there was nothing to select yet, as for a new player without a
    // pet, so nothing is restored.
    if (selectedPid && selectedPid != GetCurCharacterPID()) TheKind().choose(selectedPid);
}

// ---- collection reward

void PanelInvenBase::OnClickCollectionReward() {
    DRequestParam rp("cpe", TheKind().cpeType);
    rp.Add("gid", curGid);
    Ask(this, &GSApiImpl::ClaimCollectionRewards, rp, &PanelInvenBase::OnReward, &PanelInvenBase::Close);
}

void PanelInvenBase::OnReward(const engine::JsonValue&) {
    const int pid = GetRewardInvenData()->pid;
    // This may run long after the method has returned, so it holds a Ref that can be tested, and
    // its own copy of the pid.
    const auto show = [self = engine::Ref(this), pid] {
        if (!self) return;  // the reward popup may have led to another collection panel
        self->invenGroupList->UpdateAmount(self->curGid);
        self->ShowGroup(self->curGid, pid);
    };
    auto* panel = PopupControl::OpenPopup<PanelRewardConfirmBase>(TYPE_POPUP::invenReward);
    // Without a popup there is no closing to wait for, so the collection is refreshed at once.
    if (!panel) return show();
    panel->Init(DReward(TheKind().reward, pid, 1));
    panel->OnClosePanel = show;
}

}  // namespace pimlo

/*
 * Shows friends page by page with a toggle each, and sends invitations to the chosen ones. The
 * choice lives in the records of itemDataList, not in the cells: a toggle sends an event and
 * InvitationView writes it to the record, while select-all writes the records and sends an event
 * that makes the cells read them. An invitation is posted as a message first, then reported to the
 * server, and the answer marks the friends and sorts them to the end.
 */
#include "social/friends/FriendPages.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/extensions/ListExtensions.h"
#include "core/services/AnalyticService.h"
#include "engine/base/Log.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Label.h"
#include "net/SocialControl.h"
#include "social/friends/FriendLists.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/dialogs/PanelConfirmBase.h"
#include "ui/people/ProfilePictureSetter.h"

namespace pimlo {

using enum PimloEventType;
using Friend = FriendPickList::Choice;

DESCRIBE(FriendPageCell) { FIELDS(lbName, toggle, blocked); }
DESCRIBE(ItemSendKeyView) {}
DESCRIBE(ItemInvitationView) {}
DESCRIBE(InvitationView) {
    FIELDS(btnInvitation, btnSelectAll);
    OPERATIONS(OnClick_Invitation);
}

// ---- cells

void FriendPageCell::Awake() {
    toggle->onChange.Set({this, &FriendPageCell::OnToggle});
    // The kind of the cell decides which event it listens to, so cells of the key page and of the
    // invitation page do not react to each other.
    if (G::ED) G::ED->AddEventListener(GetKind().allChosen, this, &FriendPageCell::OnAllChosen);
}

void FriendPageCell::Show(Friend& choice) {
    lbName->SetText(choice.friendInfo->name);
    if (auto* picture = Owner().GetBelow<ProfilePictureSetter>(true)) picture->Set(*choice.friendInfo);
    const bool canChoose = GetKind().isSendable(*choice.friendInfo);
    // If this fires onChange, OnToggle finds the toggle equal to the record and sends nothing.
    toggle->SetOn(choice.isChosen);
    toggle->Owner().SetActive(canChoose);
    blocked->SetActive(!canChoose);
}

void FriendPageCell::OnToggle() {
    // Only a difference from the record is a choice by the player. Without the comparison, each
    // update from the record could send an event back.
    if (data && toggle->IsOn() != Record().isChosen) G::DispatchEvent(GetKind().chosen(Record().friendInfo, toggle->IsOn()));
}

void FriendPageCell::OnAllChosen(EUIEvent&) {
    if (data) toggle->SetOn(Record().isChosen);
}

const FriendPageCell::Kind& ItemSendKeyView::GetKind() const {
    // The lambda captures nothing, so it can serve as a plain function in a constant that all
    // cells of this kind share.
    static constexpr Kind key{[](const DUserFriend& user) { return user.batterySendable(); }, EventCreator::ToggleKeySendTarget,
                              TOGGLE_KEY_SEND_ALL};
    return key;
}

const FriendPageCell::Kind& ItemInvitationView::GetKind() const {
    static constexpr Kind invitation{[](const DUserFriend& user) { return !user.invited; }, EventCreator::ClickItem_InvitationView,
                                     CLICK_SELECT_ALL_ITEM_INVITATION_VIEW};
    return invitation;
}

// ---- pages

void InvitationView::Init() {
    if (!btnInvitation || !btnSelectAll) return CheckField();
    if (G::ED) G::ED->AddEventListener(CLICK_ITEM_INVITATION_VIEW, this, &InvitationView::OnClickItem);
    btnInvitation->onClick.Set({this, &InvitationView::OnClick_Invitation});
    // Reset before the handler is attached, so that on the first call this does not run
    // OnSwitch_SelectAll.
    btnSelectAll->SetOn(false);
    btnSelectAll->onChange.Set({this, &InvitationView::OnSwitch_SelectAll});
    std::vector<Friend> friends;
    if (G::FRIENDS)
        for (const DFriend::UserPtr& user : G::FRIENDS->GetPlatformUsers()) friends.push_back({user});
    PageViewBase::Show<ItemInvitationView>(std::move(friends));
    // Must follow Show, which fills the itemDataList that is sorted here.
    Sort();
}

void InvitationView::CheckField() {
    PageViewBase::CheckField();
    if (!btnInvitation) engine::Log::Error("btnSend is null");
    if (!btnSelectAll) engine::Log::Error("btnSelectAll is null");
}

void InvitationView::UpdatePageButtons() {
    PageViewBase::UpdatePageButtons();
    btnInvitation->SetEnabled(!itemDataList.empty());
    btnSelectAll->SetEnabled(!itemDataList.empty());
}

Friend& InvitationView::ChoiceOf(const std::shared_ptr<PageViewItemBase::DataBase>& data) const {
    // The cast is not checked. It holds because Init fills the list through
    // Show<ItemInvitationView>, so another item type there would break it.
    return static_cast<ItemInvitationView::Data&>(*data).record;
}

void InvitationView::Sort() {
    // Moves invited friends to the end and keeps the order within both groups: A, B (invited), C,
    // D (invited) becomes A, C, B, D. The page is then drawn again, since its cells still show the
    // old order.
    std::ranges::stable_partition(itemDataList, [&](const auto& data) { return !ChoiceOf(data).friendInfo->invited; });
    UpdateCurPage();
}

// ---- selection

std::vector<std::string> InvitationView::Targets() const {
    std::vector<std::string> pids;
    for (const auto& data : itemDataList)
        if (ChoiceOf(data).isChosen) pids.push_back(ChoiceOf(data).friendInfo->pid);
    return pids;
}

void InvitationView::OnClickItem(EUIEvent& e) {
    // The event carries a user and not a position, so the record is found by `pid`.
    for (const auto& data : itemDataList)
        if (ChoiceOf(data).friendInfo->pid == e.userInfo->pid) ChoiceOf(data).isChosen = e.selected;
}

void InvitationView::OnSwitch_SelectAll() {
    // Invited friends are left out: of five friends with two invited, three are chosen. The
    // records must be written before the event goes out, because the cells read them when it
    // arrives.
    for (const auto& data : itemDataList) ChoiceOf(data).isChosen = btnSelectAll->IsOn() && !ChoiceOf(data).friendInfo->invited;
    G::DispatchEvent(EventCreator::ClickSelectAllItemInvitationView());
}

// ---- invitation

void InvitationView::OnClick_Invitation() {
    if (Targets().empty()) return;
    SocialControl::SendMessage_Invite(Targets(), [self = engine::Ref(this)](bool isPosted) {
        // If the message was not posted, the server is not told and the selection stays as it was.
        if (self && isPosted) self->AskServer();
    });
}

void InvitationView::AskServer() {
    // The targets are gathered again from the records, and their ids are sent as one list such as
    // "p1,p3".
    const std::vector<std::string> pids = Targets();
    AnalyticService::impl->TrackSocial("INVITE", int(pids.size()));
    Ask(this, &GSApiImpl::InvateFriends, DRequestParam("friend", Join(pids, ",")), &InvitationView::OnSent);
}

void InvitationView::OnSent(const engine::JsonValue& reply) {
    // Without results nobody is marked and no confirmation opens.
    if (reply["result"].Size() == 0) return;
    // Only friends named in the answer are marked, matched by `pid`; the other chosen ones stay
    // open to invitation.
    for (const engine::JsonValue& answer : reply["result"].Items())
        for (const auto& data : itemDataList)
            if (DUserFriend& user = *ChoiceOf(data).friendInfo; user.pid == answer["pid"].Text()) InvitationList::MarkInvited(user, answer);
    auto* told = PopupControl::OpenPopup<PanelConfirmBase>(TYPE_POPUP::invitationConfirm);
    // Sorting waits until the confirmation is closed, or happens at once if it could not be
    // opened.
    if (!told) return Sort();
    told->Init();
    told->OnClosePanel = [self = engine::Ref(this)] {
        if (self) self->Sort();
    };
}

}  // namespace pimlo

/*
 * Lets the player select friends and sends them one message in two steps. Init() wraps each friend
 * in a shared Choice, and ShowAnew() sorts these and groups them into rows. Check boxes report to
 * Choose() or OnSwitch_SelectAll(), which change the selection and then call Redraw() to bring
 * buttons and cells in line with it. Sending goes through the social network's post, then
 * AskServer(), then OnSent() or OnRefused(). The list chosen and the isChosen flags describe the
 * same selection and must change together.
 */
#include "social/friends/FriendPickList.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/extensions/ListExtensions.h"
#include "core/services/AnalyticService.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Label.h"
#include "net/DRequestParam.h"
#include "net/SocialControl.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/dialogs/PanelConfirmBase.h"
#include "ui/doors/PanelFriendCardDoor.h"
#include "ui/people/ProfilePictureSetter.h"

namespace pimlo {

using engine::JsonValue;
using engine::Ref;

DESCRIBE(FriendPickList) {
    FIELDS(btnSend, btnSendDisabled, btnSelectAll, toggleSelectAll);
    OPERATIONS(OnClick_Send);
}
DESCRIBE(FriendPickCell) { FIELDS(lbName, lbStar, toggle, blocked, btnDetail); }
DESCRIBE(FriendPickRow) { FIELDS(subList); }

// ---- friends

std::vector<DFriend::UserPtr> FriendPickList::GameFriends() {
    return G::FRIENDS ? G::FRIENDS->GetGameUsers() : std::vector<DFriend::UserPtr>();
}

void FriendPickList::Awake() {
    toggleSelectAll->onChange.Set({this, &FriendPickList::OnSwitch_SelectAll});
    Redraw();
}

// The old choices can be dropped first, because chosen shares their ownership until ShowAnew()
// clears it.
void FriendPickList::Init() {
    choices.clear();
    for (const DFriend::UserPtr& user : People()) choices.push_back(std::make_shared<Choice>(user));
    ShowAnew();
}

void FriendPickList::ShowAnew() {
    ClearTargets();
    // The partition is stable, so friends keep their relative order within both groups.
    std::ranges::stable_partition(choices, [&](const auto& choice) { return IsSendable(*choice->friendInfo); });
    const Message& message = TheMessage();
    DataList rows;
    for (std::size_t i = 0; i < choices.size(); i++) {
        // Starts a row at each multiple of friendsInRow, which must not be 0. With 7 friends and 3
        // in a row, rows start at 0, 3 and 6 and hold 3, 3 and 1.
        if (i % std::size_t(message.friendsInRow) == 0) rows.push_back(std::make_shared<RowData>(int(rows.size())));
        static_cast<RowData&>(*rows.back()).subDataList.push_back(choices[i]);
    }
    btnSelectAll->SetActive(SendableCount() > 0);
    Redraw();
    itemList.empty() ? ScrollViewBase::Init(message.row, std::move(rows)) : SetDataList(std::move(rows));
}

// ---- selection

std::size_t FriendPickList::SendableCount() const {
    return std::size_t(std::ranges::count_if(choices, [&](const auto& choice) { return IsSendable(*choice->friendInfo); }));
}

bool FriendPickList::CanTargetAdd() const { return chosen.size() < SocialControl::SEND_LIMIT; }

bool FriendPickList::AreAllChosen() const {
    // With a limit of 50 and 120 sendable friends, 50 selected count as all; with 30 sendable
    // friends, 30 do. An empty selection never does, even if nobody can be selected.
    return !chosen.empty() && chosen.size() == std::min<std::size_t>(SendableCount(), SocialControl::SEND_LIMIT);
}

void FriendPickList::Choose(Choice& choice, bool on) {
    // The choice must be an element of choices, since the result of the search is dereferenced to
    // share its ownership.
    if (on && !choice.isChosen && CanTargetAdd())
        chosen.push_back(*std::ranges::find(choices, &choice, &std::shared_ptr<Choice>::get));
    else if (!on)
        std::erase_if(chosen, [&](const auto& one) { return one.get() == &choice; });
    // Taken from the actual selection, so a friend refused at the limit stays off and Redraw()
    // resets the check box.
    choice.isChosen = on && std::ranges::find(chosen, &choice, &std::shared_ptr<Choice>::get) != chosen.end();
    Redraw();
}

void FriendPickList::ClearTargets() {
    for (const auto& choice : std::exchange(chosen, {})) choice->isChosen = false;
}

void FriendPickList::OnSwitch_SelectAll() {
    const bool all = toggleSelectAll->IsOn();
    // Without this return, deselecting one friend after selecting all would switch this box off
    // and so clear the others too.
    if (all == AreAllChosen()) return;  // set by Redraw(), not by the player
    ClearTargets();
    for (const auto& choice : choices) {
        // Switching off skips every friend and leaves the selection empty. Switching on takes
        // friends in row order until the limit, replacing those picked by hand.
        if (!all || !CanTargetAdd() || !IsSendable(*choice->friendInfo)) continue;
        choice->isChosen = true;
        chosen.push_back(choice);
    }
    Redraw();
}

void FriendPickList::Redraw() {
    toggleSelectAll->SetOn(AreAllChosen());
    btnSend->SetActive(!chosen.empty());
    btnSendDisabled->SetActive(chosen.empty());
    // Setting the same data again makes each cell check anew whether it can be selected, which
    // changes for the others when the limit is reached or left.
    for (const Ref<ScrollViewItemBase>& row : itemList)
        if (row && row->data) row->SetData(*row->data);
}

// ---- sending

std::vector<std::string> FriendPickList::Ids(std::string DUser::*id) const {
    std::vector<std::string> ids;
    for (const auto& choice : chosen) ids.push_back((*choice->friendInfo).*id);
    return ids;
}

void FriendPickList::OnClick_Send() {
    if (chosen.empty()) return;
    // The list may be gone when the answer comes, so self is checked, while the waiting ends in
    // both cases. A failed post never reaches the server.
    TheMessage().post(Ids(&DUser::pid), [self = Ref(this), waiting = std::make_shared<Waiting>()](bool isPosted) {
        if (self) isPosted ? self->AskServer() : self->ShowAnew();
        waiting->End();
    });
}

void FriendPickList::AskServer() {
    const Message& message = TheMessage();
    AnalyticService::impl->TrackSocial(message.analytics, int(chosen.size()));
    // The ids are read from the selection again and joined, so "12" and "15" are sent as "12,15".
    Ask(this, message.command, DRequestParam("friend", Join(Ids(message.id), ",")), &FriendPickList::OnSent, &FriendPickList::OnRefused);
}

void FriendPickList::OnSent(const JsonValue& reply) {
    if (reply["result"].Size() == 0) return;
    for (const JsonValue& answer : reply["result"].Items()) {
        const std::string pid = answer["pid"].Text();
        // Answers are matched by pid, whichever id the command was sent with. Those for unknown
        // friends are skipped.
        const auto found = std::ranges::find_if(choices, [&](const auto& choice) { return choice->friendInfo->pid == pid; });
        if (found != choices.end()) OnAnswered(*(*found)->friendInfo, answer);
    }
    auto* told = PopupControl::OpenPopup<PanelConfirmBase>(TheMessage().confirm);
    if (!told) return ShowAnew();
    told->Init();
    // The list is sorted anew once the panel is closed, after OnAnswered() has updated the friends
    // that IsSendable() judges.
    told->OnClosePanel = [self = Ref(this)] {
        if (self) self->ShowAnew();
    };
}

void FriendPickList::OnRefused() {
    OnNotSent();
    ShowAnew();
}

// ---- rows

void FriendPickRow::SetData(DataBase& data) {
    const auto& friends = static_cast<FriendPickList::RowData&>(data).subDataList;
    // Cells beyond the friends of this row are hidden, as in a last row that is not full.
    for (std::size_t i = 0; i < subList.size(); i++) {
        subList[i]->Owner().SetActive(i < friends.size());
        if (i < friends.size()) subList[i]->Set(friends[i], static_cast<FriendPickList&>(*scrollView));
    }
}

void FriendPickCell::Awake() {
    toggle->onChange.Set({this, &FriendPickCell::OnToggle});
    if (btnDetail) btnDetail->onClick.Set({this, &FriendPickCell::OnClick_Detail});
}

void FriendPickCell::Set(const std::shared_ptr<FriendPickList::Choice>& choice, FriendPickList& to) {
    const DUserFriend& user = *choice->friendInfo;
    lbName->SetText(user.name);
    if (lbStar) lbStar->SetText("⭐ " + std::to_string(user.totalStar));
    // Redraw() sets the same choice again and again, so the picture is only set when the cell gets
    // another one.
    if (data != choice)
        if (auto* picture = Owner().GetBelow<ProfilePictureSetter>(true)) picture->Set(user);
    // Must come before SetOn() below, because OnToggle() compares the check box with this choice
    // and would otherwise change the previous friend.
    data = choice;
    list = &to;
    // At the limit, selected friends keep their check box so that they can be deselected.
    const bool canChoose = to.IsSendable(user) && (to.CanTargetAdd() || choice->isChosen);
    toggle->SetOn(choice->isChosen);
    toggle->Owner().SetActive(canChoose);
    blocked->SetActive(!canChoose);
}

void FriendPickCell::OnToggle() {
    if (list && data && toggle->IsOn() != data->isChosen) list->Choose(*data, toggle->IsOn());
}

void FriendPickCell::OnClick_Detail() {
    if (!data) return;
    if (auto* card = PopupControl::OpenPopup<PanelFriendCardDoor>(TYPE_POPUP::friendInfo)) card->Init(data->friendInfo);
}

}  // namespace pimlo

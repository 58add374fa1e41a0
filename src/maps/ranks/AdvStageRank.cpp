/*
 * Shows a short ranking of the player and friends for a stage. Awake() puts the board away; Init()
 * takes the server's reply, lets Collect() reduce it to at most three users, and gives each of
 * them an entry. The buttons slide the board through moveTween, while PlayAct() and SkipAct() use
 * tweenForAct and tell the caller by a callback when the step is over. G::ME has to be set before
 * Init() shows any ranks.
 */
#include "maps/ranks/AdvStageRank.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/Tweens.h"
#include "net/records/people/DFriend.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelFriendCardDoor.h"
#include "ui/people/ProfilePictureSetter.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE_RECORD(ItemAdvStageRank::Contents) { FIELDS(root, rankLabel, nameLabel, scoreLabel, picture); }
DESCRIBE(ItemAdvStageRank) {
    FIELDS(contentsList, btnDetailList);
    OPERATIONS(OnClick_Detail);
}
DESCRIBE(AdvStageRank) { FIELDS(rankItemList, moveTween, tweenForAct, btnOpen, btnClose, title); }

// ---- an entry

void ItemAdvStageRank::Reset() {
    // Init() shows one look but hides none, so an entry that is used again needs this first, or
    // two looks could overlap.
    for (const Contents& contents : contentsList) contents.root->SetActive(false);
}

void ItemAdvStageRank::Init(std::shared_ptr<DUser> user) {
    data = std::move(user);
    const bool isMe = data->uid == G::ME->uid;
    // The player gets Me at rank 3 and MeOutOfTopRank at rank 4, while a friend gets Other at any
    // rank. contentsList therefore needs an element for each RankType.
    const Contents& contents = contentsList[!isMe ? Other : data->advRank < 4 ? Me : MeOutOfTopRank];
    contents.root->SetActive(true);
    contents.nameLabel->SetText(data->name);
    contents.rankLabel->SetText(std::to_string(data->advRank));
    contents.scoreLabel->SetText(engine::Format("{0:N0}", data->advScore));
    contents.picture->Set(*data);
    for (const auto& button : btnDetailList) button->onClick.Set({this, &ItemAdvStageRank::OnClick_Detail});
}

void ItemAdvStageRank::OnClick_Detail() {
    if (auto* card = PopupControl::OpenPopup<PanelFriendCardDoor>(TYPE_POPUP::friendInfo)) card->Init(data);
}

// ---- the board

void AdvStageRank::Awake() {
    if (tweenForAct) tweenForAct->SetEnabled(false);
    if (btnOpen) btnOpen->onClick.Set({this, &AdvStageRank::OnClick_Open});
    if (btnClose) btnClose->onClick.Set({this, &AdvStageRank::OnClick_Close});
    PutAway();
}

/// Moves the board out of sight and hides both buttons until Init() has ranks to show.
void AdvStageRank::PutAway() {
    if (moveTween) moveTween->StandAtStart();
    for (const auto& button : {btnOpen, btnClose})
        if (button) button->Owner().SetActive(false);
}

void AdvStageRank::Reset() {
    PutAway();
    if (tweenForAct) tweenForAct->ResetToBeginning();
    for (const auto& item : rankItemList) item->Reset();
}

void AdvStageRank::Init(const JsonValue& ranks, const JsonValue& myRank) {
    for (const auto& item : rankItemList) item->Owner().SetActive(false);
    // Has to come before Collect(), which reads G::ME->advRank to decide whether the player must
    // be added.
    if (myRank.IsObject()) G::ME->UpdateRank(myRank);
    const bool isEmpty = ranks.Size() == 0;
    if (title) title->SetActive(!isEmpty);
    if (isEmpty) return;
    SetRankOpenButtonState(true);
    const auto users = Collect(ranks);
    // Limited by both sizes: three users and two entries show the first two users.
    for (std::size_t i = 0; i < std::min(users.size(), rankItemList.size()); i++) {
        rankItemList[i]->Reset();
        // Comes before Init() because the entry's Awake() resets it too: if activation ran Awake()
        // later, it would hide the look just chosen.
        rankItemList[i]->Owner().SetActive(true);
        rankItemList[i]->Init(users[i]);
    }
}

/// Returns the best friends in the order of the reply. The player is always included, unless unranked.
std::vector<std::shared_ptr<DUser>> AdvStageRank::Collect(const JsonValue& ranks) const {
    std::vector<std::shared_ptr<DUser>> users;
    for (const JsonValue& entry : ranks.Items()) {
        if (users.size() == RANK_MAX_NUM) break;
        auto user = std::make_shared<DUserFriend>();
        user->UpdateByJson(entry);
        const auto known = G::FRIENDS->GetUser(user->uid, true);
        // Users who are neither the player nor a known friend are skipped and don't use up one of
        // the three places.
        if (user->uid != G::ME->uid && !known) continue;
        user->UpdateRank(entry);
        // The friend's shared record gets the new rank as well; the board itself keeps the user
        // made from the reply.
        if (known) known->UpdateRank(entry);
        users.push_back(std::move(user));
    }
    const bool isThere = std::ranges::any_of(users, [](const auto& user) { return user->uid == G::ME->uid; });
    if (G::ME->advRank <= 0 || isThere) return users;
    // A full board gives up its last friend: with three friends listed and the player at rank 7,
    // two friends and the player remain.
    if (users.size() == RANK_MAX_NUM) users.pop_back();
    users.push_back(G::ME);
    return users;
}

void AdvStageRank::SetRankOpenButtonState(bool open) {
    if (!btnOpen || !btnClose) return;
    btnOpen->Owner().SetActive(open);
    btnClose->Owner().SetActive(!open);
}

void AdvStageRank::Slide(bool out) {
    // The buttons change places when the slide starts, not when it ends.
    SetRankOpenButtonState(!out);
    if (moveTween) moveTween->Play(out);
}

// ---- step of the result screen

void AdvStageRank::PlayAct(Action then) {
    if (!tweenForAct) return then();
    onEnd = std::move(then);
    tweenForAct->onFinished.Set({this, &AdvStageRank::OnEndAct});
    tweenForAct->SetEnabled(true);
    tweenForAct->PlayForward();
}

void AdvStageRank::OnEndAct() {
    // onEnd is emptied before the call, so the callback can start another act without its new
    // onEnd being lost.
    if (const Action then = std::exchange(onEnd, {})) then();
}

void AdvStageRank::SkipAct(Action then) {
    // Drops the callback of a running PlayAct(). Should the tween still report its end, OnEndAct()
    // finds nothing to call.
    onEnd = nullptr;
    if (tweenForAct) tweenForAct->StandAtEnd();
    then();
}

}  // namespace pimlo

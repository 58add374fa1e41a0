/*
 * Turns one server reply into a scrolling list of opponents and opens the duel panel for the
 * chosen one. The panel asks for the reply when it opens, but fills the list after its opening
 * animation. Rivals() merges the challenges in the reply with the friends in G::FRIENDS, and each
 * row shows itself as a rematch, a waiting friend or a friend to attack. The button pressed
 * decides which id goes to the duel panel: a player's uid for a challenge, a message id for a
 * revenge.
 */
#include "ingame_ui/ready/PanelGameReadyPvp2.h"
#include <algorithm>
#include <set>
#include "core/G.h"
#include "core/time/TimeUtil.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "data/texts/Localization2.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "ingame_ui/ready/PanelGameReadyRace.h"
#include "modes/start/RunStart.h"
#include "net/records/people/DFriend.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelFriendCardDoor.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "ui/people/ProfilePictureSetter.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(RaceMsgList) {}
DESCRIBE(ItemRaceMsgList) {
    FIELDS(lblName, lblRaceScore, lblTurn, widAttack, btnChallenge, btnChallenge2, widWait, widRematch, texCar, texPet, picture);
    OPERATIONS(OnClick_Challenge, OnClick_Revenge, OnClick_Detail, OnClick_Replay);
}
DESCRIBE(PanelGameReadyPvp2) { FIELDS(friendOffer, lblReset, raceMsgList); }

// ---- rivals

static std::set<std::string> Uids(const JsonValue& list) {
    std::set<std::string> uids;
    for (const JsonValue& uid : list.Items()) uids.insert(uid.Text());
    return uids;
}

/// Order: challenges, then friends by score, then friends who have yet to answer the player's challenge.
std::vector<RaceRival> RaceMsgList::Rivals(const JsonValue& reply) {
    const std::set<std::string> ghosts = Uids(reply["ghosts"]), waiting = Uids(reply["wait"]);
    std::vector<RaceRival> rivals, friends, others;
    std::set<std::string> seen;
    for (const JsonValue& message : reply["messages"].Items()) {
        auto user = std::make_shared<DUserPvp>();
        user->UpdateByJson(message);
        // Remembered so that the loop over the friends does not add another row for the same
        // player.
        seen.insert(user->uid);
        // Both pointers share one DUserPvp, so the row can treat a challenger like a friend and
        // still find the message data.
        rivals.push_back({user, user});
    }
    for (const auto& user : G::FRIENDS->GetGameUsers()) {
        if (seen.contains(user->uid)) continue;
        const bool waits = waiting.contains(user->uid);
        (waits ? others : friends).push_back({user, nullptr, ghosts.contains(user->uid), waits});
    }
    // Friends with equal scores keep their order in G::FRIENDS. With free friends at 50 and 80 and
    // a waiting one at 90, the result is 80, 50, 90.
    std::ranges::stable_sort(friends, std::greater{}, [](const RaceRival& rival) { return rival.info->racScore; });
    rivals.insert(rivals.end(), friends.begin(), friends.end());
    rivals.insert(rivals.end(), others.begin(), others.end());
    return rivals;
}

void RaceMsgList::Init(const JsonValue& reply) { ScrollViewBase::Show<ItemRaceMsgList>(Rivals(reply)); }

void ItemRaceMsgList::Show(RaceRival& rival) {
    lblName->SetText(rival.info->name);
    lblRaceScore->SetText(std::to_string(rival.info->racScore));
    if (picture) picture->Set(*rival.info);
    if (texCar) ResourceAssetService::SetTexture(*texCar, PrefabUtil::GetCarImg(rival.info->carMid), "image/car");
    if (texPet) ResourceAssetService::SetTexture(*texPet, PrefabUtil::GetPetImg(rival.info->petMid), "image/pet");
    // Exactly one of the three areas is active, since Rivals() never marks a row with a message as
    // waiting.
    widRematch->SetActive(rival.message != nullptr);
    widWait->SetActive(rival.isWaiting);
    widAttack->SetActive(!rival.message && !rival.isWaiting);
    btnChallenge->SetActive(!rival.hasGhost);
    btnChallenge2->SetActive(rival.hasGhost);
    // The number after the bar is one higher than the stored turn: turn 0 is passed as 1.
    if (rival.message) lblTurn->SetText(Localization2::Get("@AD_0357|" + std::to_string(rival.message->turn + 1)));
}

static void OpenDuel(TYPE_PVP type, const std::string& rtid) {
    if (auto* panel = dynamic_cast<PanelGameReadyPvp2B*>(PanelGameReadyControl::OpenRace2())) panel->Init(type, rtid);
}

// A leading minus marks a rival with a recorded run: uid 123 is sent as -123, and as 123 without
// one.
void ItemRaceMsgList::OnClick_Challenge() { OpenDuel(TYPE_PVP::challenge, (Record().hasGhost ? "-" : "") + Record().info->uid); }
void ItemRaceMsgList::OnClick_Revenge() { OpenDuel(TYPE_PVP::revenge, Record().message->msgId); }
void ItemRaceMsgList::OnClick_Replay() {
    if (auto* panel = Owner().GetAbove<PanelGameReadyPvp2>()) WatchRace(*panel, TYPE_PVP_REPLAY::vs2, Record().message->msgId);
}
void ItemRaceMsgList::OnClick_Detail() {
    if (auto* panel = PopupControl::OpenPopup<PanelFriendCardDoor>(TYPE_POPUP::friendInfo)) panel->Init(Record().info);
}

// ---- the panel

void PanelGameReadyPvp2::InitPanel() {
    autoStartTween = false;
    friendOffer->SetActive(false);
    Ask(this, &GSApiImpl::PrepareRace2Mode, &PanelGameReadyPvp2::ProcInit_Complete, &PanelGameReadyPvp2::Close);
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelGameReadyPvp2::ProcInit_Complete(const JsonValue& reply) {
    // The reply is captured by value, because the referenced one may be gone when the animation
    // ends.
    DoAfterTweenCompleted([this, reply] {
        lblReset->SetText("⏳ " + TimeUtil::ConvertTimeAgo(-reply["remain"].Int(), false));
        raceMsgList->Init(reply);
        friendOffer->SetActive(true);
    });
}

}  // namespace pimlo

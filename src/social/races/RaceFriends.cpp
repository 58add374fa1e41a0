/*
 * Shows the friends who can be challenged and the messages for a rival. Race2FriendList turns the
 * server reply into one shared record per user and hands these to the scroll list, whose rows fill
 * in their widgets and read their record again when a button is tapped. RaceMsgSender is
 * independent of the list: it holds a fixed set of labels and keeps one of them visible by index.
 */
#include "social/races/RaceFriends.h"
#include "core/GameTypes.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/base/Log.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelFriendCardDoor.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "ui/doors/Race2ReadyDoor.h"
#include "ui/people/ProfilePictureSetter.h"

namespace pimlo {

using engine::Log;

DESCRIBE(Race2FriendList) {}
DESCRIBE(ItemRace2FriendList) {
    FIELDS(lblName, texCar, texPet, picture);
    OPERATIONS(OnClick_Info, OnClick_Challenge);
}
DESCRIBE(RaceMsgSender) {
    FIELDS(btnSend, btnMsgShuffle, msgList);
    OPERATIONS(OnClick_Shuffle, OnClick_Send);
}
DESCRIBE(EmptyRaceMsgNotice) {}

// ---- friends

void Race2FriendList::Init(const engine::JsonValue& reply) {
    std::vector<std::shared_ptr<DUserPvp>> users;
    for (const engine::JsonValue& user : reply["users"].Items()) {
        users.push_back(std::make_shared<DUserPvp>());
        users.back()->UpdateByJson(user);
    }
    ScrollViewBase::Show<ItemRace2FriendList>(std::move(users));
}

void ItemRace2FriendList::Show(std::shared_ptr<DUserPvp>& user) {
    lblName->SetText(user->name);
    picture->Set(*user);
    ResourceAssetService::SetTexture(*texCar, PrefabUtil::GetCarImg(user->carMid), "image/car");
    ResourceAssetService::SetTexture(*texPet, PrefabUtil::GetPetImg(user->petMid), "image/pet");
}

void ItemRace2FriendList::OnClick_Info() {
    if (auto* card = PopupControl::OpenPopup<PanelFriendCardDoor>(TYPE_POPUP::friendInfo)) card->Init(Record());
}

void ItemRace2FriendList::OnClick_Challenge() {
    // The cast gives null both when no panel opens and when it is of another type, so the tap then
    // does nothing.
    if (auto* ready = dynamic_cast<Race2ReadyDoor*>(PanelGameReadyControl::OpenRace2())) ready->Init(TYPE_PVP::challenge, Record()->uid);
}

// ---- messages

void RaceMsgSender::Awake() {
    // Missing parts are logged and the remaining ones still work. With an empty list,
    // ShowMessage() does nothing.
    if (!btnSend) Log::Error("btnSend is null");
    if (!btnMsgShuffle) Log::Error("btnMsgShuffle is null");
    if (msgList.empty()) Log::Error("0 == msgList.Count");
    if (btnSend) btnSend->onClick.Set({this, &RaceMsgSender::OnClick_Send});
    if (btnMsgShuffle) btnMsgShuffle->onClick.Set({this, &RaceMsgSender::OnClick_Shuffle});
    ShowMessage();
}

void RaceMsgSender::OnClick_Shuffle() {
    // Wraps round at the end: with three messages the index runs 0, 1, 2, 0. An empty list keeps
    // it at 0.
    if (++curMsgIndex >= int(msgList.size())) curMsgIndex = 0;
    ShowMessage();
}

void RaceMsgSender::ShowMessage() {
    for (int i = 0; i < int(msgList.size()); i++) msgList[std::size_t(i)]->Owner().Parent()->SetActive(i == curMsgIndex);
}

}  // namespace pimlo

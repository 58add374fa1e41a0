#pragma once
#include <memory>
#include <vector>
#include "net/records/runs/DRaceLobby.h"
#include "social/friends/PanelFriendList.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Button;
class Label;
class TextureWidget;
}  // namespace engine

namespace pimlo {

class ProfilePictureSetter;

/// Friends who can be challenged to a race, as listed in a server reply.
class Race2FriendList : public ScrollViewBase {
    struct Description;

public:
    void Init(const engine::JsonValue& reply);
};

class ItemRace2FriendList : public RowOf<std::shared_ptr<DUserPvp>> {
    struct Description;

public:
    void OnClick_Info();  // opens the friend's card
    void OnClick_Challenge();

private:
    void Show(std::shared_ptr<DUserPvp>& user) override;

    engine::Ref<engine::Label> lblName;
    engine::Ref<engine::TextureWidget> texCar, texPet;
    engine::Ref<ProfilePictureSetter> picture;
};

/// Shows one of several messages for a rival, and the next one at the tap of a button. The send button has no effect of its own.
class RaceMsgSender : public engine::Component {
    struct Description;

public:
    void OnClick_Shuffle();
    void OnClick_Send() {}

protected:
    void Awake() override;

private:
    void ShowMessage();

    engine::Ref<engine::Button> btnSend, btnMsgShuffle;
    std::vector<engine::Ref<engine::Label>> msgList;  // the parent of each is shown or hidden
    int curMsgIndex = 0;
};

/// Shown in place of the challenges while there are none.
class EmptyRaceMsgNotice : public EmptyFriendsNotice {
    struct Description;

public:
    using EmptyFriendsNotice::Init;
};

}  // namespace pimlo

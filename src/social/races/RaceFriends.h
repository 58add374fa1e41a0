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

/// Friends to race against, as the server names them.
class Race2FriendList : public ScrollViewBase {
    struct Description;

public:
    void Init(const engine::JsonValue& reply);
};

class ItemRace2FriendList : public RowOf<std::shared_ptr<DUserPvp>> {
    struct Description;

public:
    void OnClick_Info();  // their card
    void OnClick_Challenge();

private:
    void Show(std::shared_ptr<DUserPvp>& user) override;

    engine::Ref<engine::Label> lblName;
    engine::Ref<engine::TextureWidget> texCar, texPet;
    engine::Ref<ProfilePictureSetter> picture;
};

/// Something to say to a rival: one message is seen, and a button brings the next. Sending it is for whoever places it.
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
    std::vector<engine::Ref<engine::Label>> msgList;  // each on an object of its own
    int curMsgIndex = 0;
};

/// In the place of challenges while there are none.
class EmptyRaceMsgNotice : public EmptyFriendsNotice {
    struct Description;

public:
    using EmptyFriendsNotice::Init;
};

}  // namespace pimlo

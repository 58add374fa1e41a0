#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>
#include "core/constants/TYPE_POPUP.h"
#include "net/GSApi.h"
#include "net/records/people/DFriend.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Button;
class CheckBox;
class Label;
}  // namespace engine

namespace pimlo {

/// List of friends in which the player selects up to 50 and sends all of them the same message. It goes to the social network first and
/// then to the game server, whose reply says when each friend can be sent the next one.
class FriendPickList : public ScrollViewBase {
protected:
    struct Description;

public:
    struct Choice {
        std::shared_ptr<DUserFriend> friendInfo;
        bool isChosen = false;
    };
    using Choices = std::vector<std::shared_ptr<Choice>>;
    struct RowData : DataBase {
        using DataBase::DataBase;
        Choices subDataList;
    };

    void Init();
    void Choose(Choice& choice, bool on);
    bool CanTargetAdd() const;
    virtual bool IsSendable(const DUserFriend& user) const = 0;
    void OnClick_Send();

protected:
    void Awake() override;

    /// The message that a list sends, and how it is sent.
    struct Message {
        using Ids = std::vector<std::string>;
        const char* row;                                                      // template of the list's rows
        int friendsInRow;                                                     // friends in each of these rows
        void (*post)(const Ids& pids, std::function<void(bool)> onComplete);  // sends it to the social network
        const char* analytics;
        void (GSApiImpl::*command)(GSApiImpl::Param, GSApiImpl::Success, GSApiImpl::Failure);
        std::string DUser::*id;  // the id that `command` expects: uid or pid
        TYPE_POPUP confirm;      // panel that confirms the sending
    };
    virtual const Message& TheMessage() const = 0;
    virtual std::vector<DFriend::UserPtr> People() const { return GameFriends(); }
    virtual void OnAnswered(DUserFriend& user, const engine::JsonValue& answer) { user.UpdateByJson(answer); }
    virtual void OnNotSent() {}

    static std::vector<DFriend::UserPtr> GameFriends();

private:
    std::vector<std::string> Ids(std::string DUser::*id) const;
    std::size_t SendableCount() const;
    bool AreAllChosen() const;
    void ClearTargets();
    void OnSwitch_SelectAll();
    void Redraw();    // updates the buttons and the visible rows
    void ShowAnew();  // clears the selection, and moves friends who can be sent the message to the front
    void AskServer();
    void OnSent(const engine::JsonValue& reply);
    void OnRefused();

    engine::Ref<engine::SceneObject> btnSend, btnSendDisabled, btnSelectAll;
    engine::Ref<engine::CheckBox> toggleSelectAll;
    Choices choices;  // in the order of the rows
    Choices chosen;   // in the order of selection
};

/// One friend in a row, with a check box, or `blocked` in its place while the friend cannot be selected.
class FriendPickCell : public engine::Component {
    struct Description;

public:
    void Set(const std::shared_ptr<FriendPickList::Choice>& choice, FriendPickList& list);

protected:
    void Awake() override;

private:
    void OnToggle();
    void OnClick_Detail();  // opens the friend's card

    std::shared_ptr<FriendPickList::Choice> data;
    engine::Ref<FriendPickList> list;
    engine::Ref<engine::Label> lbName, lbStar;
    engine::Ref<engine::CheckBox> toggle;
    engine::Ref<engine::SceneObject> blocked;  // shown in place of the check box
    engine::Ref<engine::Button> btnDetail;
};

/// Row of the list, with one or more friends.
class FriendPickRow : public ScrollViewItemBase {
    struct Description;
    void SetData(DataBase& data) override;
    std::vector<engine::Ref<FriendPickCell>> subList;
};

}  // namespace pimlo

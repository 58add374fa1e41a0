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

class ProfilePictureSetter;

/// Friends of whom the player chooses some, fifty at most, for one message to all of them. It goes through the social network first,
/// and then to the game server, whose answer tells when each may be written to again.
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

    /// What the list sends, and what is said afterwards.
    struct Message {
        using Ids = std::vector<std::string>;
        const char* row;  // the template of its rows, which hold so many friends
        int friendsInRow;
        void (*post)(const Ids& pids, std::function<void(bool)> onComplete);
        const char* analytics;
        void (GSApiImpl::*command)(GSApiImpl::Param, GSApiImpl::Success, GSApiImpl::Failure);
        std::string DUser::*id;  // by which the server knows them
        TYPE_POPUP confirm;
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
    void Redraw();    // the buttons, and the rows that are seen
    void ShowAnew();  // nobody is chosen, and those who may be written to come first
    void AskServer();
    void OnSent(const engine::JsonValue& reply);
    void OnRefused();

    engine::Ref<engine::SceneObject> btnSend, btnSendDisabled, btnSelectAll;
    engine::Ref<engine::CheckBox> toggleSelectAll;
    Choices choices;  // in the order of the list
    Choices chosen;   // in the order of the taps
};

/// One friend in a row: chosen or not, or out of reach just now.
class FriendPickCell : public engine::Component {
    struct Description;

public:
    void Set(const std::shared_ptr<FriendPickList::Choice>& choice, FriendPickList& list);

protected:
    void Awake() override;

private:
    void OnToggle();
    void OnClick_Detail();  // the friend's card

    std::shared_ptr<FriendPickList::Choice> data;
    engine::Ref<FriendPickList> list;
    engine::Ref<engine::Label> lbName, lbStar;
    engine::Ref<engine::CheckBox> toggle;
    engine::Ref<engine::SceneObject> blocked;  // in the box's place
    engine::Ref<engine::Button> btnDetail;
};

class FriendPickRow : public ScrollViewItemBase {
    struct Description;
    void SetData(DataBase& data) override;
    std::vector<engine::Ref<FriendPickCell>> subList;
};

}  // namespace pimlo

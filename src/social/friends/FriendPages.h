#pragma once
#include <string>
#include <vector>
#include "core/events/PimloEventType.h"
#include "social/friends/FriendPickList.h"
#include "ui/lists/PageViewBase.h"

namespace pimlo {

struct EUIEvent;

/// A friend on a page, with a check box, or `blocked` in its place while the friend cannot be selected. Reports a changed selection by one
/// event, and updates its check box on another, which is sent when all friends are selected at once.
class FriendPageCell : public CellOf<FriendPickList::Choice> {
protected:
    struct Description;
    void Awake() override;
    void Show(FriendPickList::Choice& choice) override;
    /// What friends are selected for: who can be selected, and the two events.
    struct Kind {
        bool (*isSendable)(const DUserFriend& user);
        EUIEvent& (*chosen)(std::shared_ptr<DUser> user, bool on);
        PimloEventType allChosen;
    };
    virtual const Kind& GetKind() const = 0;

private:
    void OnToggle();
    void OnAllChosen(EUIEvent&);

    engine::Ref<engine::Label> lbName;
    engine::Ref<engine::CheckBox> toggle;
    engine::Ref<engine::SceneObject> blocked;  // shown in place of the check box
};

/// A friend in the game, to send a key to.
class ItemSendKeyView : public FriendPageCell {
    struct Description;
    const Kind& GetKind() const override;
};

/// A friend who does not play yet, to be invited.
class ItemInvitationView : public FriendPageCell {
    struct Description;
    const Kind& GetKind() const override;
};

/// Pages of friends from the social network who do not play yet. Any number of them can be selected and invited together.
class InvitationView : public PageViewBase {
    struct Description;

public:
    void Init();
    void OnClick_Invitation();

protected:
    void CheckField() override;
    void UpdatePageButtons() override;

private:
    FriendPickList::Choice& ChoiceOf(const std::shared_ptr<PageViewItemBase::DataBase>& data) const;
    std::vector<std::string> Targets() const;  // social network ids of the selected friends
    void Sort();                               // moves friends who can be invited to the front
    void OnClickItem(EUIEvent& e);
    void OnSwitch_SelectAll();
    void AskServer();
    void OnSent(const engine::JsonValue& reply);

    engine::Ref<engine::Button> btnInvitation;
    engine::Ref<engine::CheckBox> btnSelectAll;
};

}  // namespace pimlo

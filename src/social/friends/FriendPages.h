#pragma once
#include <string>
#include <vector>
#include "core/events/PimloEventType.h"
#include "social/friends/FriendPickList.h"
#include "ui/lists/PageViewBase.h"

namespace pimlo {

struct EUIEvent;

/// A friend on a page: chosen or not, or out of reach just now. It tells by an event what the player has chosen, and hears of another
/// when all are chosen at once.
class FriendPageCell : public CellOf<FriendPickList::Choice> {
protected:
    struct Description;
    void Awake() override;
    void Show(FriendPickList::Choice& choice) override;
    /// What the friend is chosen for.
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
    engine::Ref<engine::SceneObject> blocked;  // in the box's place
};

/// Somebody who may be sent a key.
class ItemSendKeyView : public FriendPageCell {
    struct Description;
    const Kind& GetKind() const override;
};

/// Somebody who does not play yet.
class ItemInvitationView : public FriendPageCell {
    struct Description;
    const Kind& GetKind() const override;
};

/// Friends of the social network who do not play yet, a page at a time. Any number of them is invited at once.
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
    std::vector<std::string> Targets() const;  // by their ids at the social network
    void Sort();                               // those who can be invited come first
    void OnClickItem(EUIEvent& e);
    void OnSwitch_SelectAll();
    void AskServer();
    void OnSent(const engine::JsonValue& reply);

    engine::Ref<engine::Button> btnInvitation;
    engine::Ref<engine::CheckBox> btnSelectAll;
};

}  // namespace pimlo

#pragma once
#include "net/records/news/DMail.h"
#include "ui/BasePanel.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

/// What others have sent: keys, wishes for keys, prizes. A letter that nobody takes goes when its time is over.
class PanelMessage : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }

private:
    void OnMails(const engine::JsonValue& reply);
    void OnClick_Mail(DMail& mail);
    void OnRead(const engine::JsonValue& reply);
    void RemoveRead();
    engine::Routine CheckExpired();

    engine::Ref<ScrollViewBase> messageList;
    DMail reading;
    bool isReading = false;  // nothing expires meanwhile
};

class ItemMessageList : public RowOf<DMail> {
    struct Description;
    void Show(DMail& mail) override;

    engine::Ref<engine::Sprite> imgIcon;
    engine::Ref<engine::Label> lbMessage, lbRemainTime, lbConfirm;
};

/// In the lobby: opens the mailbox, and says how many letters lie in it.
class MessageButton : public engine::Component {
    struct Description;

public:
    void OnClick();

protected:
    void OnEnable() override { StartRoutine(CheckNewMsg()); }

private:
    engine::Routine CheckNewMsg();

    engine::Ref<engine::SceneObject> newMsgNotice;
    engine::Ref<engine::Label> lblNewMsgNum;
    int curNewMsgNum = -1;
};

}  // namespace pimlo

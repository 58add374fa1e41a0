#pragma once
#include "net/records/news/DMail.h"
#include "ui/BasePanel.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

/// The mailbox: keys from friends, their requests for keys, and prizes. Messages expire if they are not opened in time.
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
    bool isReading = false;  // a message is being opened; none expires meanwhile
};

class ItemMessageList : public RowOf<DMail> {
    struct Description;
    void Show(DMail& mail) override;

    engine::Ref<engine::Sprite> imgIcon;
    engine::Ref<engine::Label> lbMessage, lbRemainTime;
};

/// Lobby button that opens the mailbox and shows the number of messages in it.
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

#pragma once
#include "net/records/news/DMail.h"
#include "ui/BasePanel.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Label;
}

namespace pimlo {

/// What others have sent: keys, wishes for keys, prizes.
class PanelMessage : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void Look();  // is there anything new?

private:
    void OnMails(const engine::JsonValue& reply);
    void OnClick_Mail(DMail& mail);
    void OnTaken(const engine::JsonValue&);

    engine::Ref<ScrollViewBase> mails;
    DMail taken;  // last
};

class ItemMessageList : public RowOf<DMail> {
    struct Description;
    void Show(DMail& mail) override;

    engine::Ref<engine::Label> lbMessage, lbRemainTime;
};

}  // namespace pimlo

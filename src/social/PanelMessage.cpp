/*
 * Shows the player's mails and takes the one that is clicked. Look asks for the list and OnMails
 * fills the rows; a click reports the mail as read, and OnTaken then loads the list anew and opens
 * the reward panel if the mail carries a reward.
 */
#include "social/PanelMessage.h"
#include "core/time/TimeUtil.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

DESCRIBE(PanelMessage) {
    FIELDS(mails);
    OPERATIONS(Look);
}
DESCRIBE(ItemMessageList) { FIELDS(lbMessage, lbRemainTime); }

void PanelMessage::InitPanel() {
    BasePanel::InitPanel();
    mails->OnClick(this, &PanelMessage::OnClick_Mail);
    Look();
}

void PanelMessage::Look() { Ask(this, &GSApiImpl::GetMailList, &PanelMessage::OnMails, &PanelMessage::Close); }
void PanelMessage::OnMails(const engine::JsonValue& reply) { mails->Show<ItemMessageList>(reply["items"]); }
void PanelMessage::OnClick_Mail(DMail& mail) {
    // Copied because OnTaken needs the mail after the answer has come, when the clicked record may
    // already have been replaced.
    taken = mail;
    Ask(this, &GSApiImpl::ReadMail, DRequestParam("mail", mail.mailId), &PanelMessage::OnTaken);
}

void PanelMessage::OnTaken(const engine::JsonValue&) {
    Look();
    if (!taken.reward) return;
    if (auto* panel = PopupControl::OpenPopup<PanelMsgReward>(TYPE_POPUP::messageReward)) panel->Init(taken);
}

void ItemMessageList::Show(DMail& mail) {
    lbMessage->SetText(mail.title);
    const std::string days = TimeUtil::ConvertTimeToDay(mail.RemainTime());
    // The day count is appended to the text key: "1" gives "@AD_0306|1" and "3" gives
    // "@AD_0251|3".
    lbRemainTime->SetText(Localization2::Get((days == "0" || days == "1" ? "@AD_0306|" : "@AD_0251|") + days));
}

}  // namespace pimlo

/*
 * Shows the mailbox and opens one message at a time. InitPanel() asks for the messages, OnMails()
 * lists them and starts the expiry check, and a click runs through OnClick_Mail(), OnRead() and
 * RemoveRead(). The flag isReading spans that whole path and holds back both further clicks and
 * expiry. MessageButton polls the badge separately for its number.
 */
#include "social/mail/PanelMessage.h"
#include <string>
#include <utility>
#include <vector>
#include "core/G.h"
#include "core/time/TimeUtil.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "net/records/news/DBadge.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/dialogs/PanelConfirmBase.h"
#include "ui/rewards/PanelRewardConfirmBase.h"

namespace pimlo {

using engine::JsonValue;
using engine::Ref;
using engine::Seconds;

DESCRIBE(PanelMessage) { FIELDS(messageList); }
DESCRIBE(ItemMessageList) { FIELDS(imgIcon, lbMessage, lbRemainTime); }
DESCRIBE(MessageButton) {
    FIELDS(newMsgNotice, lblNewMsgNum);
    OPERATIONS(OnClick);
}

// ---- mailbox

void PanelMessage::InitPanel() {
    BasePanel::InitPanel();
    messageList->OnClick(this, &PanelMessage::OnClick_Mail);
    Ask(this, &GSApiImpl::GetMailList, &PanelMessage::OnMails, &PanelMessage::Close);
}

void PanelMessage::OnMails(const JsonValue& reply) {
    // The reply is copied, because the lambda may run after the reference has ended.
    DoAfterTweenCompleted([this, reply] {
        messageList->Show<ItemMessageList>(reply["items"]);
        StartFreeRoutine(CheckExpired());
    });
}

static DMail& MailOf(ScrollViewBase::DataBase& data) { return static_cast<ItemMessageList::Data&>(data).record; }

engine::Routine PanelMessage::CheckExpired() {
    while (true) {
        // Ids are collected first, so that nothing is removed from the list while the loop runs
        // over it.
        std::vector<int> expired;
        for (const auto& data : messageList->itemDataList)
            if (!isReading && MailOf(*data).RemainTime() <= 0) expired.push_back(data->dataID);
        for (const int id : expired) messageList->RemoveData(id);
        co_await Seconds{0.1f};
    }
}

void PanelMessage::OnClick_Mail(DMail& mail) {
    // Further clicks are ignored until RemoveRead() clears the flag. If the request fails, the
    // panel closes instead.
    if (std::exchange(isReading, true)) return;
    // A copy, so OnRead() and RemoveRead() do not depend on the row's record.
    reading = mail;
    Ask(this, &GSApiImpl::ReadMail, DRequestParam("mail", mail.mailId), &PanelMessage::OnRead, &PanelMessage::Close);
}

/// The server has credited the content. Removes the message when the player has closed the panel that shows it.
void PanelMessage::OnRead(const JsonValue&) {
    BasePanel* told = nullptr;
    if (reading.type == MsgType::KeyRequest) {
        auto* sent = PopupControl::OpenPopup<PanelConfirmBase>(TYPE_POPUP::keySendConfirm);
        if (sent) sent->Init();
        told = sent;
    } else if (reading.reward) {
        auto* reward = PopupControl::OpenPopup<PanelMsgReward>(TYPE_POPUP::messageReward);
        if (reward) reward->Init(reading);
        told = reward;
    }
    // Messages with neither a key request nor a reward, and panels that failed to open, have
    // nothing to wait for.
    if (!told) return RemoveRead();
    told->OnClosePanel = [self = Ref(this)] {
        if (self) self->RemoveRead();
    };
}

void PanelMessage::RemoveRead() {
    isReading = false;
    // Looks the row up by mail id and returns at once, since the removal changes the list being
    // looped over.
    for (const auto& data : messageList->itemDataList)
        if (MailOf(*data).mailId == reading.mailId) return messageList->RemoveData(data->dataID);
}

// ---- one message

void ItemMessageList::Show(DMail& mail) {
    static constexpr const char* pictures[] = {"🙏", "🔑", "🏆", "🎁", "💌"};
    // The type is used as an index, so its values must stay within 0 to 4 and in the order of the
    // pictures.
    imgIcon->SetPicture(pictures[int(mail.type)]);
    lbMessage->SetText(mail.title);
    const std::string days = TimeUtil::ConvertTimeToDay(mail.RemainTime());
    // "0" and "1" share one text and other counts use the second, so 5 days give "@AD_0251|5".
    lbRemainTime->SetText(Localization2::Get((days == "0" || days == "1" ? "@AD_0306|" : "@AD_0251|") + days));
}

// ---- lobby button

void MessageButton::OnClick() { PopupControl::OpenPopup(TYPE_POPUP::message); }

engine::Routine MessageButton::CheckNewMsg() {
    while (true) {
        // The number starts at -1, so the first badge count is applied even if it is 0, which
        // hides the notice.
        if (G::BADGE && G::BADGE->gift != curNewMsgNum) {
            curNewMsgNum = G::BADGE->gift;
            newMsgNotice->SetActive(curNewMsgNum > 0);
            if (curNewMsgNum > 0) lblNewMsgNum->SetText(std::to_string(curNewMsgNum));
        }
        co_await Seconds{1};
    }
}

}  // namespace pimlo

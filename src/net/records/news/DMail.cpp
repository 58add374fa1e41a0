/*
 * Turns a mail from a reply into a record with a readable title. The type code is converted first,
 * because it decides how the title is made: from a fixed text with the sender's name, from the
 * event table, or by looking up the message itself. The time left is counted from the moment of
 * reading.
 */
#include "net/records/news/DMail.h"
#include "data/tables/TableEventType.h"
#include "data/texts/Localization2.h"
#include "engine/text/Split.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

using engine::JsonValue;

// The whole code must match, including its case. Any other text, also an empty one, gives Unknown
// and does not mark the reply as failed.
MsgType DMail::convertToMessageType(std::string_view text) {
    for (auto [code, type] :
         {std::pair{"R", MsgType::KeyRequest}, {"S", MsgType::KeyGift}, {"C", MsgType::WeeklyRaceReward}, {"8", MsgType::Event}}) {
        if (text == code) return type;
    }
    return MsgType::Unknown;
}

int DMail::RemainTime() const { return RemainingTime(remain, updated); }

/// Inserts the player's name after the text was looked up, because a name may contain the special characters of text specs.
static std::string TitleFrom(const char* key, const JsonValue& mail) {
    // Passes "{0}" as its own argument, so the placeholder survives the lookup and can be replaced
    // below.
    std::string title = Localization2::Get(std::string(key) + "|{0}");
    const std::size_t place = title.find("{0}");
    if (place != std::string::npos && mail.Has("nick")) title.replace(place, 3, mail["nick"].Text());
    return title;
}

/// Title of a message of the form "@EVENT_{type}_{number}".
static std::string EventTitle(const std::string& message) {
    const auto parts = engine::Split(message, "_");
    if (parts[0] != "@EVENT") return message;
    // "@EVENT_3_12" splits into "@EVENT", "3" and "12": type 3 is looked up in the table and 12
    // goes into the text. With fewer than three parts, or a type that the table lacks, the reply
    // is marked as failed and the raw message is returned.
    const RowEventType* type = parts.size() < 3 ? nullptr : TableEventType::instance().Find(ReplyReader::Number(parts[1]));
    if (!type) return ReplyReader::Fail("msg"), message;
    return type->name() + " " + Localization2::Get("@AC_0033|" + std::string(parts[2])) + " " + Localization2::Get("@AC_0047");
}

void DMail::Init(const JsonValue& mail) {
    ReplyReader in(mail);
    in.Need("id", mailId);
    std::string code;
    in.Need("type", code);
    type = convertToMessageType(code);
    in.Need("msg", title);
    in.Need("rem", remain);
    remain--;
    updated = ClockNow();
    // On a new mail the pointer stays null if there is no reward.
    if (in.Has("reward")) reward = std::make_shared<DReward>(mail["reward"]);
    if (type == MsgType::KeyRequest || type == MsgType::KeyGift) {
        title = TitleFrom(type == MsgType::KeyGift ? "@UI_DYN_MAIL_TITLE_3" : "@UI_DYN_MAIL_TITLE_1", mail);
        return;
    }
    if (type == MsgType::WeeklyRaceReward) title = Localization2::Get(title);
    if (type == MsgType::Event) title = EventTitle(title);
    // Catches messages of other types that are text keys, and event messages that EventTitle
    // returned unchanged.
    if (title.starts_with("@")) title = Localization2::Get(title);
}

}  // namespace pimlo

/*
 * Turns a mail from the server into a record that is ready to show. Init() reads the fields
 * through ReplyReader, notes the time for the countdown, and then replaces the raw message in
 * `title` by a text that depends on the mail's type.
 */
#include "net/records/DMail.h"
#include "data/tables/TableEventType.h"
#include "data/texts/Localization2.h"
#include "engine/text/Split.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

using engine::JsonValue;

// The code must match exactly; anything else, an empty text included, becomes Unknown.
MsgType DMail::convertToMessageType(std::string_view text) {
    for (auto [code, type] :
         {std::pair{"R", MsgType::KeyRequest}, {"S", MsgType::KeyGift}, {"C", MsgType::WeeklyRaceReward}, {"8", MsgType::Event}}) {
        if (text == code) return type;
    }
    return MsgType::Unknown;
}

int DMail::RemainTime() const { return RemainingTime(remain, updated); }

/// The name is put in afterwards: a player may be called anything.
static std::string TitleFrom(const char* key, const JsonValue& mail) {
    // Passes "{0}" as the argument, so the placeholder survives the lookup and the name itself
    // never goes through it.
    std::string title = Localization2::Get(std::string(key) + "|{0}");
    const std::size_t place = title.find("{0}");
    if (place != std::string::npos && mail.Has("nick")) title.replace(place, 3, mail["nick"].Text());
    return title;
}

/// "@EVENT_{type}_{number}"
static std::string EventTitle(const std::string& message) {
    const auto parts = engine::Split(message, "_");
    // Other keys contain underscores too: "@AC_0047" splits into "@AC" and "0047" and is looked up
    // whole.
    if (parts[0] != "@EVENT") return Localization2::Get(message);
    if (parts.size() < 3) return ReplyReader::Fail("msg"), message;
    // For "@EVENT_5_12" the type is 5, and "12" goes into the text as its argument. If the number
    // cannot be read, the raw message is returned before the table is asked.
    const int type = ReplyReader::Number(parts[1]);
    if (ReplyReader::HasFailed()) return message;
    return TableEventType::instance().GetInfo(type).name() + " " + Localization2::Get("@AC_0033|" + std::string(parts[2])) + " " +
           Localization2::Get("@AC_0047");
}

void DMail::Init(const JsonValue& mail) {
    ReplyReader in(mail);
    in.Need("id", mailId);
    std::string code;
    in.Need("type", code);
    type = convertToMessageType(code);
    in.Need("msg", title);
    in.Need("rem", remain);
    // The mail runs out one second earlier here than the server says: 3600 becomes 3599. The count
    // starts at `updated`, so both must be set together.
    remain--;
    updated = ClockNow();
    if (in.Has("reward")) reward = std::make_shared<DReward>(mail["reward"]);
    switch (type) {
        case MsgType::KeyRequest:
            title = TitleFrom("@UI_DYN_MAIL_TITLE_1", mail);
            break;
        case MsgType::KeyGift:
            title = TitleFrom("@UI_DYN_MAIL_TITLE_3", mail);
            break;
        case MsgType::WeeklyRaceReward:
            title = Localization2::Get(title);
            break;
        case MsgType::Event:
            title = EventTitle(title);
            break;
        default:
            // Only texts that start with "@" are keys; others are shown as they came.
            if (title.starts_with("@")) title = Localization2::Get(title);
    }
}

}  // namespace pimlo

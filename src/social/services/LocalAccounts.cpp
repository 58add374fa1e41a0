/*
 * Keeps a sign-in as three stored strings whose keys contain the place, so that two places do not
 * share a sign-in. LogIn() sends the device identifier through Query() and stores the reply; later
 * requests take the token from there, and IsLoggedIn() just tests whether it is empty.
 */
#include "social/services/LocalAccounts.h"
#include "core/config/CDSettings.h"
#include "core/services/DeviceService.h"
#include "engine/files/Preferences.h"
#include "engine/text/Hash.h"
#include "engine/text/Json.h"
#include "net/DRequestParam.h"
#include "net/RequestManager.h"

namespace pimlo {

using engine::Preferences;

std::string LocalAccounts::Token() const { return Preferences::GetString(Key("TOKEN")); }
std::string LocalAccounts::Id() const { return Preferences::GetString(Key("ID")); }
std::string LocalAccounts::Name() const { return Preferences::GetString(Key("NAME")); }

std::string LocalAccounts::Address(const std::string& path) const {
    // A path with its own query continues with "&": "score?board=x" gets "&token=", but
    // "leaderboard" gets "?token=".
    return CDSettings::WholeAddress("/" + place + "/" + path) + (path.find('?') == path.npos ? "?" : "&") + "token=" + Token() +
           "&lang=" + DRequestDefaultParam::LANGUAGE;
}

void LocalAccounts::Query(const std::string& path, OnReply onReply) const {
    RequestManager::GetText(Address(path), onReply, [onReply](Request::HttpError) { onReply(""); });
}

void LocalAccounts::LogIn(std::function<void(bool)> onEnd) const {
    Query("login?device=" + engine::UrlEscape(DeviceService::GetUniqueIdentifier()), [this, onEnd](const std::string& text) {
        // An unreadable reply counts as an empty value. The object must outlive the request,
        // because this handler uses it.
        const engine::JsonValue reply = engine::JsonValue::Parse(text).value_or(engine::JsonValue{});
        for (auto [what, key] : {std::pair{"TOKEN", "token"}, {"ID", "id"}, {"NAME", "name"}})
            Preferences::SetString(Key(what), reply[key].Text());
        onEnd(IsLoggedIn());
    });
}

void LocalAccounts::LogOut() const {
    for (const char* what : {"TOKEN", "ID", "NAME"}) Preferences::Delete(Key(what));
}

}  // namespace pimlo

/*
 * Builds the parameter text of the commands and packs it, encoded, into the form field "_p".
 * DRequestDefaultParam caches the part that all commands share. Each DRequestParam starts with a
 * copy of that text and appends its own pairs, so a later change of the defaults does not reach
 * parameters that are already built.
 */
#include "net/DRequestParam.h"
#include "core/cipher/ConvertUtil.h"
#include "core/config/CDSettings.h"
#include "data/storage/UserStorage.h"
#include "engine/text/Format.h"
#include "engine/text/Hash.h"
#include "engine/text/Numbers.h"

namespace pimlo {

std::string DRequestDefaultParam::PLATFORMS() {
    return engine::Format("{0}|{1}@{2}|{3}@{4}|{5}", PF_DEVICE_TYPE, PF_DEVICE_ID, PF_GAME_TYPE, PF_GAME_ID, PF_FRIEND_TYPE, PF_FRIEND_ID);
}

void DRequestDefaultParam::CreateUserInfo() {
    const std::string zone = engine::UrlEscape(TZ_OFFSET) + "|" + TZ_ID, nonce = std::to_string(NONCE);
    cui.clear();
    // An empty field still gets its separator, so that all others keep their position: "a", "" and
    // "c" in a row become "a@@c".
    for (const std::string* field :
         std::initializer_list<const std::string*>{&USER_TYPE, &DEVICE, &OS, &MARKET, &CURRENCY, &COUNTRY, &LANGUAGE, &zone, &AD_ID,
                                                   &PUSH_ID, &PF_TYPE, &PF_ID, &TOKEN, &nonce}) {
        // Compares addresses, not texts: a later field that equals USER_TYPE still gets its
        // separator.
        if (field != &USER_TYPE) cui += "@";
        cui += *field;
    }
}

void DRequestDefaultParam::Reset() {
    CreateUserInfo();
    uid = std::string(UserStorage::User::userId);
    encParam = "ccv=" + CDSettings::instance().version + "&cui=" + cui + "&uid=" + uid;
    isDirty = false;
}

const std::string& DRequestDefaultParam::Current() {
    if (isDirty || encParam.empty() || uid != std::string(UserStorage::User::userId)) Reset();
    return encParam;
}

engine::WebForm DRequestDefaultParam::ToForm() {
    engine::WebForm form;
    form.Add("_p", ConvertUtil::Encode(Current()));
    return form;
}

void DRequestParam::Add(std::string_view key, float value) { Add(key, std::string_view(engine::ToText(value))); }
void DRequestParam::AddEscaped(std::string_view key, std::string_view typed) { Add(key, std::string_view(engine::UrlEscape(typed))); }

engine::WebForm DRequestParam::ToForm() const {
    // Works on a copy, so that repeated calls do not add "_p" to the member again.
    engine::WebForm sent = form;
    sent.Add("_p", ConvertUtil::Encode(encParam));
    return sent;
}

}  // namespace pimlo

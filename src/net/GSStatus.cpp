/*
 * Asks the status server whether the game may run and keeps what it answers. CheckServiceStatus
 * stores the caller's action and sends the check; OnStatus reads the reply, lets OpenService write
 * the hosts to G and the versions to Constants, and only then runs the action. A closed or
 * outdated service ends in a popup instead. Notices, the exit dialog and web pages build their
 * addresses on G::API_HOST_ROOT, so they need one successful check first. Coupons go through GSApi
 * instead.
 */
#include "net/GSStatus.h"
#include <string>
#include <utility>
#include "core/G.h"
#include "core/cipher/ConvertUtil.h"
#include "core/config/CDSettings.h"
#include "core/constants/Constants.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/DeviceService.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/texts/Localization2.h"
#include "engine/phone/Phone.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"
#include "engine/text/Hash.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/NetPopups.h"
#include "net/RequestManager.h"
#include "net/RequestUtil.h"
#include "net/SocialControl.h"
#include "net/records/news/DNoticeList.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using engine::Format;
using engine::JsonValue;
using engine::UrlEscape;
using engine::world;
using Default = DRequestDefaultParam;

// ---- service status

/// Limits checks to one per minute. While no host is known, every check is sent, because the game cannot continue without one.
bool GSStatusOvix::MayCheck(ServiceStatusCheckType type) const {
    // This comes before the host test, so a Resume check is turned down until a first check has
    // succeeded, even though no host is known.
    if (type == ServiceStatusCheckType::Resume && isFirst) return false;
    // With a host known, a check sent at real time 100 allows the next one from 160 on, and only
    // if `updated` has been cleared by a reset.
    return G::API_HOST.empty() || (!updated && world.realTime >= nextRequestTime);
}

void GSStatusOvix::CheckServiceStatus(Action onComplete, ServiceStatusCheckType type) {
    // A check that is not due counts as passed: the caller goes on at once with the hosts already
    // stored.
    if (!MayCheck(type)) return onComplete();
    // The answer comes in a later call, so the action waits in a member. When the service is
    // closed it stays there until the next check replaces it.
    onCompleteCheckServiceStatus = std::move(onComplete);
    // Set when the check is sent, not when it is answered, so failed checks use up their minute as
    // well.
    nextRequestTime = world.realTime + BETWEEN_CHECKS;
    NetPopups::impl->HoldTouches(true);
    const std::string address = Format(CDSettings::server().zqvServiceCheck, SSN, CDSettings::config().aosBundleId, Default::MARKET_ID,
                                       CDSettings::instance().version, FILE_NO, ZONE_ID);
    // Without a usable answer the player goes back to the title scene, and the stored action is
    // not run.
    const auto startAgain = [](TYPE_ERROR_MSG) { SceneChanger::ChangeToTitle(); };
    RequestUtil::TextData(
        address, [this](const std::string& text) { OnStatus(text); }, startAgain, true);
}

/// The server's message in the player's language, else in English, else its general message.
static std::string ParseMessage(const JsonValue& reply, const char* purpose) {
    const JsonValue& messages = reply["globalMsg"][purpose]["messages"];
    // The language chosen in the settings wins; the language of the device is used only while none
    // has been saved.
    std::string language = EncryptedPlayerPrefs::GetString("Setting.language");
    if (language.empty()) language = DeviceService::impl->GetLanguageCode(false);
    // With "fr" chosen and only "de" and "en" in the reply, the first round finds nothing and the
    // second returns the English text.
    for (const std::string& wanted : {language, std::string("en")}) {
        if (messages.Has(wanted)) return messages[wanted].Text();
    }
    return reply["Msg"].Text();
}

/// Tells the player why the game cannot go on.
void GSStatusOvix::Tell(TYPE_ERROR_MSG kind, const std::string& message) {
    // The popup is remembered so that OnStatus can remove it when the next reply arrives.
    // ShowError may return null, which leaves `notice` empty.
    notice = NetPopups::impl->ShowError({.type = kind, .message = message});
}

void GSStatusOvix::OnStatus(const std::string& text) {
    // The popup describes the previous reply. Without this, a second refusal would put another
    // popup on top of it.
    if (notice) world.Destroy(*notice);
    enum { closed = -2, open = 0, outdated = 2 };
    // A web page starts with "<" and is not even parsed. It becomes a null value, like JSON that
    // cannot be read.
    const std::optional<JsonValue> read = text.starts_with("{") ? JsonValue::Parse(text) : std::nullopt;
    const JsonValue reply = read.value_or(JsonValue{});
    // A reply without "Code" counts as closed, so an unreadable answer never opens the game.
    const int code = reply.Has("Code") ? reply["Code"].Int(closed) : int(closed);
    if (code == outdated) {
        // Stored before the popup is shown, so the address is already current when the player
        // answers it.
        if (reply.Has("Url")) Constants::APP_URL = reply["Url"].Text();
        return Tell(TYPE_ERROR_MSG::store);
    }
    // Every code other than 0 and 2 ends here, known or not: both -2 and 7 are shown as
    // maintenance.
    if (code != open) return Tell(TYPE_ERROR_MSG::maintenance, ParseMessage(reply, "maintenance"));
    // Code 0 alone is not enough. If the hosts are missing, the popup uses its default text, and
    // `isFirst` and `updated` keep their values, so the service does not count as checked.
    if (!OpenService(reply)) return Tell(TYPE_ERROR_MSG::maintenance);
    isFirst = false;
    updated = true;
    NetPopups::impl->HoldTouches(false);
    // The member is emptied before the call, because the action may start another check and store
    // a new action there. It also keeps an action from running twice.
    if (const Action next = std::exchange(onCompleteCheckServiceStatus, {})) next();
}

/// Returns false if the reply does not contain the hosts and versions. The login page of a public network may send such a reply.
bool GSStatusOvix::OpenService(const JsonValue& reply) {
    const std::string ext = reply["ext"].Text();
    // "HOST/|12|34" gives the CDN host "HOST/", table version 12 and text version 34. The host
    // must bring its own final slash, because the formats below add none: DB_URL becomes
    // "HOST/ldb/12.png".
    const auto content = engine::Split(ext, "|");
    if (!reply.Has("Url") || content.size() < 3) return false;
    // Both numbers are read before anything is stored, so a rejected reply leaves G and Constants
    // as they were.
    const std::optional<int> tables = engine::ParseInt(content[1]), texts = engine::ParseInt(content[2]);
    if (!tables || !texts) return false;
    // This is only ever switched on. A later reply with another status does not switch it off.
    if (reply["data"]["versionStatus"].Text() == "5") isReviewVersion = true;

    std::string root = reply["Url"].Text();
    if (!root.starts_with("http")) root.insert(0, "https://");
    G::API_HOST_ROOT = root;
    // The root must not end with a slash, because "/api/" and the "/zqv/" addresses bring their
    // own. From here on MayCheck limits the checks, as API_HOST is no longer empty.
    G::API_HOST = root + "/api/";
    G::CDN_HOST = content[0];
    Constants::DB_VERSION = *tables;
    Constants::DB_URL = Format("{0}ldb/{1}.png", G::CDN_HOST, *tables);
    Constants::L10N_VERSION = *texts;
    Constants::L10N_URL = Format("{0}loc/{1}.png", G::CDN_HOST, *texts);
    Constants::L10N_ZIP_URL = Format("{0}loc/{1}.zip", G::CDN_HOST, *texts);
    return true;
}

void GSStatusOvix::ResetServiceStatus(ServiceStatusResetType type) {
    // Store only moves the time and leaves `updated` alone. The other case clears `updated` but
    // keeps the time: after a check at 100 and a reset at 130, the next one is sent from 160 on.
    if (type == ServiceStatusResetType::Store)
        nextRequestTime = world.realTime + BETWEEN_CHECKS;
    else if (!isFirst)
        updated = false;
}

// ---- notices and exit dialog

/// Requests an object from the status server, up to three times, and passes it to `read`. Always calls `then`, even if the request fails.
static void Fetch(const std::string& address, std::function<void(const JsonValue&)> read, GSStatusImpl::Action then) {
    if (G::API_HOST_ROOT.empty()) return then();  // no server is known yet
    // `then` is copied because both callbacks need it. If `read` throws, Request reports a
    // failure, and `then` is still called through the second callback.
    auto take = [read = std::move(read), then](const JsonValue& reply) {
        read(reply);
        then();
    };
    RequestManager::GetJson(G::API_HOST_ROOT + address, take, [then](Request::HttpError) { then(); }).SetRetryLimit(3);
}

void GSStatusOvix::GetNoticeData(Action onComplete) {
    // The list in G::NOTICE is not touched here; the caller simply goes on.
    if (isReviewVersion) return onComplete();
    const std::string address = Format("/zqv/GetNoticeList.php?ssn={0}&market={1}&zone={2}&lang={3}&country={4}", SSN, Default::MARKET_ID,
                                       ZONE_ID, Default::LANGUAGE, Default::COUNTRY);
    auto read = [](const JsonValue& reply) {
        // Cleared only once a reply is there, so a failed request keeps the earlier notices.
        // Events are added before notices.
        G::NOTICE->infos.clear();
        for (const JsonValue& one : reply["Event"]["List"].Items()) G::NOTICE->Add(TYPE_NOTICE::events, one);
        for (const JsonValue& one : reply["Notice"]["List"].Items()) G::NOTICE->Add(TYPE_NOTICE::notice, one);
    };
    Fetch(address, read, std::move(onComplete));
}

void GSStatusOvix::GetNoticeDataLastUpdated(Action onComplete) {
    const std::string address = Format("/zqv/lobbyinfo.php?ssn={0}&market={1}&zone={2}&country={3}&lang={4}", SSN, Default::MARKET_ID,
                                       ZONE_ID, Default::COUNTRY, Default::LANGUAGE);
    auto read = [](const JsonValue& reply) {
        const JsonValue& data = reply["data"];
        // Each value is stored only if the reply has it; otherwise the earlier one stays.
        if (data.Has("lobby_count")) DNoticeList::SetLobbyNoticeCount(data["lobby_count"].Int());
        if (data.Has("latest_stamp")) DNoticeList::SetLatestStamp(data["latest_stamp"].Long());
    };
    Fetch(address, read, std::move(onComplete));
}

void GSStatusOvix::GetEndingPromotionData(OnReply onComplete) {
    // Fetch hands the reply to one function and ends with another that takes no argument, so both
    // share this value. It stays null if no reply arrives.
    const auto told = std::make_shared<JsonValue>();
    Fetch(
        Format("/zqv/GetEndingInfo.php?ssn={0}&market={1}&zone={2}", SSN, Default::MARKET_ID, ZONE_ID),
        [told](const JsonValue& reply) { *told = reply; }, [told, onComplete] { onComplete(*told); });
}

// ---- pages and links

/// Adds the player's platform and ids to the URL, and a fingerprint that proves that it comes from the game.
std::string GSStatusOvix::PageUrl(const char* page) const {
    const bool isGuest = Default::PF_TYPE == std::to_string(CDSettings::config().guestTypeId);
    // A guest's platform id is left out. The URL and the fingerprint must use the same
    // `platformId`, or they contradict each other.
    const std::string platformId = isGuest ? "" : Default::PF_ID, uid = G::ME ? G::ME->uid : "";
    // The parts are joined without separators in this order: type "2", id "77" and uid "9" give
    // the text "127719". Changing a part or the order changes the fingerprint.
    const std::string fingerprint = ConvertUtil::MD5(SSN + Default::PF_TYPE + platformId + WORLD_ID + uid);
    const std::string place = Format("/zqv/{0}?ssn={1}&market={2}&zone={3}&country={4}&lang={5}", page, SSN, Default::MARKET_ID, ZONE_ID,
                                     Default::COUNTRY, Default::LANGUAGE);
    return G::API_HOST_ROOT + place +
           Format("&vlk_ptype={0}&vlk_pusn={1}&vlk_world={2}&vlk_gusn={3}&vlk_fp={4}", Default::PF_TYPE, platformId, WORLD_ID, uid,
                  fingerprint);
}

std::string GSStatusOvix::GetFaqUrl(const std::string& uid, const std::string& name) {
    // Name, model and system name are free text. Unescaped, a space or "&" in them would break the
    // address.
    return Format(CDSettings::WholeAddress(Localization2::Get("@LINK_HELPDESK")), uid, UrlEscape(name), UrlEscape(engine::Phone::Model()),
                  CDSettings::instance().version, UrlEscape(engine::Phone::SystemName()), Default::MARKET_ID);
}

std::string GSStatusImpl::GetExternalUrl(ExternalUrlType type) {
    // The order must match ExternalUrlType, whose value is the index: Refund is 4 and picks
    // "@LINK_CANCEL". A new type needs its link at the same position.
    static constexpr const char* links[] = {"@LINK_TOS", "@LINK_TOS_TXT", "@LINK_PRIVACY", "@LINK_PRIVACY_TXT", "@LINK_CANCEL", "@LINK_FB"};
    // As an unsigned number a negative value becomes huge, so the single comparison below catches
    // both ends and returns an empty address.
    const auto index = std::size_t(type);
    return index < std::size(links) ? CDSettings::WholeAddress(Localization2::Get(links[index])) : "";
}

// ---- coupons

void GSStatusOvix::VerifyCoupon(std::function<void(int)> onComplete, const std::string& coupon) {
    // Passed to the caller in place of the server's result when the call fails.
    constexpr int FAILED = 301;
    // The device is the fallback identity. A game login comes before a friend login if both exist.
    std::pair platform{Default::PF_DEVICE_TYPE, Default::PF_DEVICE_ID};
    if (SocialControl::isGameLoggedIn())
        platform = {Default::PF_GAME_TYPE, Default::PF_GAME_ID};
    else if (SocialControl::isFriendLoggedIn())
        platform = {Default::PF_FRIEND_TYPE, Default::PF_FRIEND_ID};
    const std::string typed = UrlEscape(coupon), uid = G::ME ? G::ME->uid : "";
    const std::string address = Format(CDSettings::server().zqvCoupon, SSN, uid, platform.first, platform.second, WORLD_ID, typed);
    DRequestParam rp;
    // The address is not opened here. It travels as a parameter of the API call, encoded so that
    // its own "?" and "&" do not mix with the parameters around it.
    rp.Add("verify", ConvertUtil::StringToWebSafeBase64(address));
    rp.Add("coupon", typed);
    GSApi::impl->VerifyCoupon(
        rp, [onComplete](const JsonValue& reply) { onComplete(reply["result"].Int()); },
        [onComplete](TYPE_ERROR_MSG) { onComplete(FAILED); });
}

}  // namespace pimlo

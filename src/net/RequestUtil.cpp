/*
 * Sends commands to the game server and downloads files, and turns the outcomes into updated
 * records, popups or callbacks. Api() builds a request whose reply goes to HandleReply(), which
 * checks for a stop, applies login data and then the records in G, and calls `success` last.
 * Failures pass through Tell(), which decides whether closing the popup reaches `failure`; retry
 * questions pass through OnRetryConfirm() with an answer made by AnswerTo(). File downloads share
 * these rules through Fetch(). Pictures come from a loaded texture, the cache or the network, and
 * `awaited` links a widget to the URL it asked for last.
 */
#include "net/RequestUtil.h"
#include <algorithm>
#include <deque>
#include <filesystem>
#include <map>
#include "core/G.h"
#include "core/cipher/ConvertUtil.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AnalyticService.h"
#include "core/services/Upstairs.h"
#include "data/files/PersistentAssetService.h"
#include "data/storage/UserStorage.h"
#include "engine/base/Log.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/text/Split.h"
#include "engine/ui/TextureWidget.h"
#include "net/NetPopups.h"
#include "net/RequestManager.h"
#include "net/SocialControl.h"
#include "net/records/DServerTime.h"
#include "net/records/LiveRecords.h"
#include "net/records/ReplyReader.h"
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DFreeAdTickets.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DPrice.h"
#include "net/records/goods/DSpin.h"
#include "net/records/news/DBadge.h"
#include "net/records/news/DEventList.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"

namespace pimlo {

using engine::JsonValue;
using HttpError = Request::HttpError;

static void Warn(const std::string& text) { engine::Log::Warn("[PIMLO::RequestUtil] Api:: {}", text); }
static void Report(HttpError error, const std::string& reason, const std::string& detail) {
    AnalyticService::impl->RecordCustomException(std::to_string(int(error)), reason, detail);
}

/// Callback for a popup that asks whether to retry a request. Kills the request if the popup ends without an answer, as with its scene.
static std::function<void(bool)> AnswerTo(Request& waiting, bool restartOnFail) {
    // Shared by all copies of the callback, so the destructor runs when the last copy is gone. A
    // request is still set then only if nobody answered.
    struct Question {
        ~Question() {
            if (request) request->Kill();
        }
        engine::Ref<Request> request;
    };
    return [question = std::make_shared<Question>(&waiting), restartOnFail](bool again) {
        // Takes the request out first. A second answer then finds nothing, and ~Question() does
        // not kill a request that is being retried.
        const engine::Ref<Request> request = std::exchange(question->request, nullptr);
        if (!request) return;
        // With `restartOnFail`, a "no" passes this line, kills the request and returns to the
        // title. Without it, the "no" goes to the request as Retry(false).
        if (again || !restartOnFail) return request->Retry(again);
        request->Kill();
        SceneChanger::ChangeToTitle();
    };
}

// ---- commands

/// Adds a command to the history. Returns the last seven, which are sent with the command for the server's log.
static std::string NoteInHistory(const std::string& key) {
    static std::deque<std::string> apiHistory;
    // An entry looks like "12:PING". Api() calls this before GetJson(), so the ID is the last one
    // known before this command's own request.
    apiHistory.push_back(std::to_string(Request::getLastRequestID()) + ":" + key);
    if (apiHistory.size() > 7) apiHistory.pop_front();
    std::string all;
    for (const std::string& entry : apiHistory) all += (all.empty() ? "" : ",") + entry;
    return all;
}

void RequestUtil::Api(const std::string& key, engine::WebForm form, OnReply success, OnError failure) {
    // Without a host nothing is sent, and neither callback is called.
    if (G::API_HOST.empty()) return Warn("G.API_HOST = NULL , api = " + key);
    auto endpoint = Constants::API.find(key);
    // A key that is not in the table is used as the URL itself, without the host in front.
    const std::string url = endpoint == Constants::API.end() ? key : G::API_HOST + std::string(endpoint->second);
    // CHECK switches the recording on; INIT sends the latency and switches it off again, so CHECK
    // belongs before INIT.
    if (key == "CHECK") RequestManager::useRecordRTT = true;
    if (key == "INIT") {
        form.Add("rtt", RequestManager::GetLatency());
        RequestManager::useRecordRTT = false;
    }
    if (key == "PING") Upstairs::impl->ResetHeartbeat();
    form.Add("ZRF", NoteInHistory(key));

    const bool isSystem = std::ranges::find(Constants::SYS_API_KEYS, key) != Constants::SYS_API_KEYS.end();
    // Captures copies, because the reply arrives after Api() has returned and its arguments are
    // gone.
    auto handle = [=](const JsonValue& reply) { HandleReply(key, reply, success, failure); };
    Request& request = RequestManager::GetJson(url, handle, nullptr).SetFormData(std::move(form)).SetSecureMode(true);
    // Other commands have no limit here, since the player ends the retries by answering the popup.
    request.SetRetryLimit(isSystem ? 1 : Request::NO_LIMIT);
    // `isRefused` is read when the failure happens, hence the reference to the request. Tell()
    // gets false for `offlineToo`, so a command that fails offline shows a popup but does not call
    // `failure`.
    request.SetFailureCallback([=, &request](HttpError error) {
        Report(error, "RequestUtil.Api: internal onFailure", url + "\n" + key);
        Tell(error, failure, false, request.isRefused);
    });
    // Leaves system commands with the failure callback alone; the question below is for the
    // others.
    if (isSystem) return;
    request.SetRetryConfirmCallback([=](Request& waiting) {
        Report(waiting.error, "RequestUtil.Api: internal onRetryConfirm", url + "\n" + key + "\n" + waiting.errorDescription);
        // The popup counts from zero: a `retryCount` of 1 is shown to it as 0, and 3 as 2. The
        // `true` means that a player who declines goes back to the title.
        OnRetryConfirm(waiting.error, AnswerTo(waiting, true), waiting.retryCount - 1);
    });
}

// ---- replies

/// True if the service has closed or the account was signed in elsewhere. The rest of the reply is ignored then.
bool RequestUtil::IsStopped(const JsonValue& reply) {
    const JsonValue& status = reply["status"];
    // A message alone does not stop the reply. With a code of "0" or none it is shown, and the
    // checks go on.
    if (status.Has("msg")) {
        Warn("json.status.msg = " + status["msg"].Text());
        NetPopups::impl->ShowMessage(status["msg"].Text(), 2);
    }
    if (status.Has("code") && status["code"].Text() != "0") {
        Warn("json.status.code != 0");
        NetPopups::impl->ShowError({TYPE_ERROR_MSG::maintenance});
        return true;
    }
    // Checked after the status, so a reply with both a bad code and a kick shows the maintenance
    // popup only.
    if (reply["kick"].Text() == "1") {
        Warn("json.kick = 1");
        NetPopups::impl->ShowError({TYPE_ERROR_MSG::restart});
        return true;
    }
    return false;
}

// Ends in one of four ways: stopped, accepted, unreadable or refused. Records are applied even
// from a refused reply, but `success` runs only for an accepted one that could be read.
void RequestUtil::HandleReply(const std::string& key, const JsonValue& reply, const OnReply& success, const OnError& failure) {
    if (IsStopped(reply)) return;
    const bool isLogin = key == "INIT";
    // A missing "success" counts as accepted, as does "0"; "1" is a refusal. INIT also needs a
    // "uid", because ApplyLogin() stores it.
    const bool isAccepted = (!reply.Has("success") || reply["success"].Text() == "0") && (!isLogin || reply.Has("uid"));
    bool isRead = false, isTold = false;
    {
        ReplyReader all(reply);
        try {
            if (isLogin && isAccepted) ApplyLogin(reply);  // a refused login must not change saved data
            // Must follow ApplyLogin(), which replaces G::ME: the account data in the same reply
            // then goes into the new object.
            ApplyRecords(reply);
            if (isAccepted && !ReplyReader::HasFailed()) {
                // Sent after the records are applied, so listeners and `success` see the new
                // values. If a listener throws, `isTold` is still false and `failure` can be
                // called.
                G::DispatchEvent(EventCreator::CompleteNetworkRequest());
                // Set before the call, so that an exception thrown inside `success` counts as
                // told.
                isTold = true;
                if (success) success(reply);
            }
        } catch (const std::exception& exception) { ReplyReader::Fail(exception.what()); }
        // Read after `success` has returned, so a read failure during that call counts too.
        isRead = !ReplyReader::HasFailed();
    }
    // `success` was called and has failed half-way, so `failure` must not be called as well. The popup returns to the title.
    if (!isRead && isTold) {
        if (failure) NetPopups::impl->ShowError({TYPE_ERROR_MSG::badRequest});
        return;
    }
    // InternalServerError becomes the `server` kind in KindOf(), one of those for which Tell()
    // lets the popup call `failure`.
    if (!isRead) return OnFailure(HttpError::InternalServerError, failure);
    if (isAccepted) return;
    Warn("json.success = " + reply["success"].Text());
    NetPopups::impl->ShowError({TYPE_ERROR_MSG::badRequest, failure});
}

void RequestUtil::ApplyLogin(const JsonValue& reply) {
    Upstairs::impl->ResetHeartbeat();
    // `saved` is a copy taken now, because the stored id is overwritten below.
    const std::string uid = reply["uid"].Text(), saved = UserStorage::User::userId;
    G::isFirstAccessRegist = reply["new"].Text() == "1";
    // With "12" saved, a reply for "15" clears the storage, while a reply for "12" keeps it unless
    // "new" is "1".
    if (G::isFirstAccessRegist || saved != uid) {
        UserStorage::Clear();
        ForgetLastPlayer();
    }
    // Comes after Clear(), so that clearing cannot remove the new id.
    UserStorage::User::userId = uid;
    DRequestParam::defaultParam.isDirty = true;
    G::ME = std::make_shared<DUserMe>(uid);
    ReplyReader in(reply);
    // Without "lastChapter" both limits keep their values, and "spc" is not looked at.
    if (!in.Has("lastChapter")) return;
    in.Read("lastChapter", DAdventureLobby::CHAPTER_LIMIT);
    in.Need("spc", DAdventureLobby::STAGE_PER_CHAPTER);
}

/// Skips records that do not exist yet. After an unreadable value, ReplyReader skips all that follow.
void RequestUtil::ApplyRecords(const JsonValue& reply) {
    ReplyReader in(reply);
    using Default = DRequestDefaultParam;
    if (in.Has("_tm")) {
        std::int64_t time = 0;
        in.Read("_tm", time);
        // After a failed read `time` may still be 0, which must not become the server time.
        if (!ReplyReader::HasFailed()) G::SERVER_TIME->SetTime(time);
    }
    if (in.Has("tk")) {
        const std::string token = reply["tk"].Text();
        const auto parts = engine::Split(token, "|");
        Default::TOKEN = parts[0];
        // "abc|42" gives the token "abc" and the nonce 42; "abc" alone gives the nonce 0.
        Default::NONCE = parts.size() > 1 ? ReplyReader::Number(parts[1]) : 0;
        DRequestParam::defaultParam.isDirty = true;
    }
    if (in.Has("_cui")) {
        ReplyReader client(reply["_cui"]);
        client.Read("user_type", Default::USER_TYPE);
        client.Read("device", Default::DEVICE);
        DRequestParam::defaultParam.Reset();
    }
    if (in.Has("ppt") && G::PRICE) G::PRICE->UpdateByJson(reply["ppt"]);
    if (in.Has("badge") && G::BADGE) G::BADGE->UpdateByJson(reply["badge"]);
    // A list of quest ids such as "3,7", which becomes "3" and "7". UpdateAchievements() drops
    // them if the player is not signed in to the games service.
    if (in.Has("nqc")) {
        const std::string text = reply["nqc"].Text();
        std::vector<std::string> ids;
        for (std::string_view id : engine::Split(text, ",")) ids.emplace_back(id);
        SocialControl::UpdateAchievements(ids);
    }
    if (in.Has("account")) ApplyAccount(reply["account"]);
    if (in.Has("kmx") && G::BATTERY) G::BATTERY->UpdateMax(reply["kmx"]);
    if (in.Has("spin") && G::SPIN) G::SPIN->UpdateItems(reply["spin"]);
    // Uses only the first element. The size check keeps an empty list from being indexed and
    // leaves G::EVENT as it is.
    if (in.Has("evdata") && reply["evdata"].Size() > 0 && G::EVENT) G::EVENT->UpdateByJson(reply["evdata"][0]);
}

void RequestUtil::ApplyAccount(const JsonValue& account) {
    if (G::ME) {
        // Comes first, because the settings below are copied from G::ME and not from the reply. If
        // the account holds just "push", only the push setting is written.
        G::ME->UpdateByJson(account);
        // Only what the reply contains: the player may have changed the other settings meanwhile.
        if (account.Has("sms")) UserStorage::Setting::smsStatus = G::ME->smsStatus;
        if (account.Has("push")) UserStorage::Setting::SetPushStatus(G::ME->pushStatus);
        if (account.Has("public")) UserStorage::Setting::publicStatus = G::ME->publicStatus;
    }
    // These records read the same account object, and each is skipped on its own if it does not
    // exist.
    if (G::MONEY) G::MONEY->UpdateByJson(account);
    if (G::BATTERY) G::BATTERY->UpdateByJson(account);
    if (G::AD_TICKET) G::AD_TICKET->UpdateByJson(account);
    if (G::SPIN) G::SPIN->UpdateByJson(account);
}

// ---- errors

static TYPE_ERROR_MSG KindOf(HttpError error, TYPE_ERROR_MSG other) {
    // `other` is the kind for codes not listed here: `server` when asking for a retry, `restart`
    // when the request has finally failed.
    switch (error) {
        case HttpError::Offline:
            return TYPE_ERROR_MSG::offline;
        case HttpError::Maintenance:
            return TYPE_ERROR_MSG::maintenance;
        case HttpError::Unauthorized:
            return TYPE_ERROR_MSG::unauthorized;
        // Shares the kind of a bad request, so Tell() calls `failure` after it, unlike after
        // Unauthorized.
        case HttpError::Forbidden:
            return TYPE_ERROR_MSG::badRequest;
        case HttpError::RequestTimeout:
            return TYPE_ERROR_MSG::reqTimeout;
        case HttpError::InternalServerError:
        case HttpError::ServiceUnavailable:
            return TYPE_ERROR_MSG::server;
        default:
            return other;
    }
}

void RequestUtil::OnRetryConfirm(HttpError error, std::function<void(bool)> answer, int retryCount) {
    NetPopups::impl->ShowError({.type = KindOf(error, TYPE_ERROR_MSG::server), .onAnswer = std::move(answer), .retryCount = retryCount});
}

void RequestUtil::OnFailure(HttpError error, OnError failure, bool offlineToo) { Tell(error, std::move(failure), offlineToo, false); }

// Chooses the popup for a final error and whether closing it calls `failure`. Api() passes the
// request's own `isRefused`, while OnFailure() passes false.
void RequestUtil::Tell(HttpError error, OnError failure, bool offlineToo, bool isRefused) {
    if (!failure) return;  // background requests show no popup
    const TYPE_ERROR_MSG kind = KindOf(error, TYPE_ERROR_MSG::restart);
    // RequestTimeout becomes `reqTimeout` and calls back; Unauthorized and Maintenance do not.
    // Offline calls back for downloads, as Fetch() sets `offlineToo`, but not for commands.
    const bool callsBack = kind == TYPE_ERROR_MSG::badRequest || kind == TYPE_ERROR_MSG::server || kind == TYPE_ERROR_MSG::reqTimeout ||
                           (kind == TYPE_ERROR_MSG::offline && offlineToo);
    const auto tell = [failure = std::move(failure), isRefused](TYPE_ERROR_MSG type) {
        // Set right before the call and not when the popup opens, so `failure` reads the value of
        // its own error even if another one came in between.
        wasRefused = isRefused;
        failure(type);
    };
    NetPopups::impl->ShowError({.type = kind, .onOk = callsBack ? OnError(tell) : nullptr});
}

// ---- files

void RequestUtil::Ask(Request& waiting, const char* operation, bool restartOnFail) {
    Report(waiting.error, std::string("RequestUtil.") + operation + ": internal onRetryConfirm",
           waiting.Url() + "\n" + waiting.errorDescription);
    // Downloads pass 0 as the retry count, whereas Api() passes the real one.
    OnRetryConfirm(waiting.error, AnswerTo(waiting, restartOnFail), 0);
}

// Gives a download its retry limit, error report and popups. `operation` is kept as a bare pointer
// until the callbacks run, so pass a string literal.
Request& RequestUtil::Fetch(Request& request, const char* operation, int retryLimit, bool asks, bool restartOnFail, OnError failure) {
    request.SetRetryLimit(retryLimit);
    // Copies the URL now, so the callback does not need the request for its report.
    request.SetFailureCallback([=, url = request.Url()](HttpError error) {
        Report(error, std::string("RequestUtil.") + operation + ": internal onFailure", url);
        OnFailure(error, failure, true);
    });
    if (asks) request.SetRetryConfirmCallback([=](Request& waiting) { Ask(waiting, operation, restartOnFail); });
    return request;
}

void RequestUtil::TextData(const std::string& url, OnText success, OnError failure, bool restartOnFail) {
    Fetch(RequestManager::GetText(url, std::move(success), nullptr), "TextData", 3, true, restartOnFail, std::move(failure));
}
// For texts the game can do without asking about: a retry limit of 0 and no question, so an error
// goes straight to the failure popup, if `failure` is set.
void RequestUtil::TextDataOnce(const std::string& url, OnText success, OnError failure) {
    Fetch(RequestManager::GetText(url, std::move(success), nullptr), "TextDataOnce", 0, false, false, std::move(failure));
}
void RequestUtil::TextJson(const std::string& url, Request::HttpMethod method, std::optional<engine::WebForm> form, OnReply success,
                           OnError failure, bool restartOnFail) {
    Request& request = RequestManager::GetJson(url, std::move(success), nullptr).SetHttpMethod(method);
    // Without a form none is set on the request, which differs from sending an empty one.
    if (form) request.SetFormData(std::move(*form));
    Fetch(request, "TextJson", 3, true, restartOnFail, std::move(failure));
}
// Has a retry limit of 0 like TextDataOnce(), but still asks the player.
void RequestUtil::Byte(const std::string& url, OnText success, OnError failure, bool restartOnFail) {
    Fetch(RequestManager::GetByte(url, std::move(success), nullptr), "Byte", 0, true, restartOnFail, std::move(failure));
}
Request& RequestUtil::AssetBundle(const std::string& url, int version, OnBundle success, OnError failure, bool restartOnFail) {
    Request& request = RequestManager::GetAssetBundle(url, version, std::move(success), nullptr);
    return Fetch(request, "AssetBundle", 3, true, restartOnFail, std::move(failure));
}

// ---- pictures

std::string RequestUtil::GetCacheFilepath(const std::string& url, std::string_view root) {
    // Hashes the whole URL, so two addresses that differ only in their query get separate files.
    return std::string(root.empty() ? Constants::RES_PATH : root) + "/" + ConvertUtil::MD5(url);
}
bool RequestUtil::IsCached(const std::string& url) {
    return url.starts_with("http") && PersistentAssetService::impl->IsExists(GetCacheFilepath(url));
}

/// True for an existing file in the writable folder. Refuses paths that leave it, because they may come from servers and other players.
static bool IsLocal(const std::string& path) {
    const std::filesystem::path parts(path);
    // Compares whole path parts: "../a.png" and "faces/../../a.png" are refused, while "a..b.png"
    // is allowed if it exists.
    return parts.is_relative() && std::ranges::find(parts, "..") == parts.end() && PersistentAssetService::impl->IsExists(path);
}

/// Path of the texture for a URL. All widgets with this picture share the texture.
static std::string TexturePath(const std::string& url) { return "Web/" + ConvertUtil::MD5(url); }

static void Show(const std::string& url, engine::Picture picture, const engine::Ref<engine::TextureWidget>& widget) {
    auto* texture = engine::Resources::Find<engine::Texture>(TexturePath(url));
    // Changing the existing texture in place also updates the other widgets that show it.
    if (texture)
        texture->Change(std::move(picture));
    else
        texture = &engine::Resources::Add(TexturePath(url), std::make_unique<engine::Texture>(std::move(picture)));
    // The widget may be null. The texture is then stored or updated without being shown here.
    if (widget) widget->SetTexture(texture);
}

/// Shows a picture that needs no download: a loaded texture, a cached download, or a local file, which may have changed since.
static bool ShowKept(const std::string& url, bool isLocal, engine::TextureWidget& widget) {
    // A local file skips the loaded texture and is read again, as the texture may hold its old
    // content.
    auto* shown = isLocal ? nullptr : engine::Resources::Find<engine::Texture>(TexturePath(url));
    if (shown) return widget.SetTexture(shown), true;
    const std::optional<std::string> bytes = PersistentAssetService::impl->ReadBytes(isLocal ? url : RequestUtil::GetCacheFilepath(url));
    std::optional<engine::Picture> picture = bytes ? engine::Picture::Read(*bytes) : std::nullopt;
    if (picture) Show(url, std::move(*picture), &widget);
    // A moved-from optional still holds a value, so this is true after Show(). An unreadable
    // cached file gives false and is downloaded again; an unreadable local file gives true, since
    // its path is no address to download.
    return picture || isLocal;
}

// The URL that each widget waits for. Rows of a list are reused and may need another picture when the download ends.
static std::map<engine::Id, std::string> awaited;

void RequestUtil::Texture(const std::string& url, engine::TextureWidget& to, std::function<void()> callback) {
    awaited.erase(to.id);
    if (url.empty()) return;
    if (ShowKept(url, !url.starts_with("http") && IsLocal(url), to)) {
        if (callback) callback();
        return;
    }
    // Registered before the request starts, so that `end` can find the entry.
    awaited[to.id] = url;
    // If a widget asks for A and then B, the end of A finds B in `awaited`: it leaves that entry,
    // stores A's texture and does not touch the widget. The end of B then matches and shows its
    // picture.
    auto end = [url, callback, widget = engine::Ref(&to)](const engine::Picture* picture) {
        const auto wanted = awaited.find(widget.Key());
        const bool isWanted = wanted != awaited.end() && wanted->second == url;
        if (isWanted) awaited.erase(wanted);
        if (picture) Show(url, *picture, isWanted ? widget : nullptr);
        // Runs last, when the entry is already gone, so the callback may call Texture() for the
        // same widget again.
        if (callback && widget) callback();
    };
    // Writes the file before showing the picture, under the path where ShowKept() looks for it
    // next time.
    auto keep = [url, end](const engine::Picture& picture) {
        PersistentAssetService::impl->WriteBytes(GetCacheFilepath(url), picture.ToPng());
        end(&picture);
    };
    // A failed download shows no popup. The null picture leaves the widget unchanged, but the
    // callback still runs.
    RequestManager::GetTexture(url, keep, [end](HttpError) { end(nullptr); });
}

// The result tells whether there is a web address, not whether its picture could be loaded: it is
// returned without waiting for the download.
bool RequestUtil::Profile(const std::string& url, engine::TextureWidget& widget) {
    const bool isThere = url.starts_with("http");
    Texture(isThere ? url : "", widget);
    return isThere;
}

}  // namespace pimlo

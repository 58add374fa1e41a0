/*
 * Carries a request from its first attempt to a single end. Start launches ProcRequest, a routine
 * that sends, waits frame by frame and passes the finished reply to Examine, which converts the
 * body and lets Deliver call the success callback. Transport errors go to ProcError, which asks
 * the owner, tries again or gives up, while unreadable or refused replies fail at once. Success,
 * failure and Kill all finish in End, which destroys the component. The form and the counters live
 * across attempts; `www` belongs to the current one.
 */
#include "net/Request.h"
#include "core/G.h"
#include "core/cipher/ConvertUtil.h"
#include "core/time/TimeUtil.h"
#include "data/bundles/AssetBundle.h"
#include "engine/base/Log.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "net/RequestManager.h"

namespace pimlo {

using engine::FrameEnd, engine::Frames, engine::JsonValue, engine::WebRequest, engine::world;

DESCRIBE(Request) {}

Request& Request::SetFormData(engine::WebForm form) {
    formData = std::move(form);
    // Send looks at the form rather than at the method, so a request with a form is sent as POST
    // even if the method is changed later.
    method = HttpMethod::Post;
    return *this;
}

void Request::Start() {
    // Ids run up to 1000 and then start again at 0, so they tell apart only requests that are
    // close in time.
    if (++REQ_ID > 1000) REQ_ID = 0;
    reqId = REQ_ID;
    retryCount = attempts = 0;
    Attempt();
}

/// Maximum size of a reply, far above what is normal for its type. A broken host or a login page of a public network may send anything.
static engine::WebLimit LimitOf(Request::ResponseType type) {
    using enum Request::ResponseType;
    constexpr std::size_t MB = 1 << 20;
    return {type == AssetBundle ? 512 * MB : type == Byte ? 128 * MB : type == Texture ? 16 * MB : 8 * MB};
}

float Request::Deadline() const {
    // `isFontBundle` is set by Send, so the result is right only after sending.
    if (responseType != ResponseType::AssetBundle) return TIME_OUT;
    return isFontBundle ? TIME_OUT_FONT_BUNDLE : TIME_OUT_BUNDLE;
}

void Request::Send() {
    isFontBundle = url.find("/font/") != std::string::npos;
    // Counts sent attempts only, while `attempts` also counts those that found no network. It must
    // rise before the test for the first attempt below.
    retryCount++;
    reqTimeUTC = TimeUtil::GetTimeStamp();
    // The deadline and the latency use real time, so a change of the device's date does not
    // disturb them. The UTC stamp is for the server.
    reqTime = world.realTime;
    // Only the first attempt can get here, because the form is kept. "_now" therefore holds the
    // time of the first attempt in later ones too.
    if (method == HttpMethod::Post && !formData) {
        formData.emplace();
        formData->Add("_now", TimeUtil::ConvertTimeStampToDateTime(reqTimeUTC).Text());
    }
    // The form is reused, so adding the id on each attempt would repeat the field. Retries carry
    // the same id.
    if (formData && retryCount == 1) formData->Add("ZRI", std::to_string(reqId));
    const engine::WebLimit limit = LimitOf(responseType);
    www = formData ? WebRequest::Post(url, *formData, limit) : WebRequest::Get(url, limit);
}

/// The HTTP status code as text.
static std::string CodeOf(Request::HttpError error) { return std::to_string(int(error)); }

engine::Routine Request::ProcRequest() {
    attempts++;
    if (!WebRequest::IsNetworkReachable()) {
        ProcError(CodeOf(HttpError::Offline));
        co_return;
    }
    // Only web addresses are allowed, because they may come from servers and other players.
    if (!url.starts_with("http://") && !url.starts_with("https://")) {
        ProcError(CodeOf(HttpError::Unknown));
        co_return;
    }
    Send();
    while (!www->IsDone()) {
        // The tests after this wait have an order: progress is noted first, so its last value is
        // not lost, and a reply that arrived in this frame wins over the deadline.
        co_await FrameEnd{};
        if (isFontBundle) G::FONT_LOAD_PROGRESS = www->Progress();
        if (www->IsDone()) break;
        // A JSON request sent at real time 200 is given up once the time is past 237.
        if (world.realTime > reqTime + Deadline()) {
            // ProcError may end the request, so the routine returns right after it and touches
            // nothing more.
            ProcError(CodeOf(HttpError::RequestTimeout));
            co_return;
        }
        if (!WebRequest::IsNetworkReachable()) {
            ProcError(CodeOf(HttpError::Offline));
            co_return;
        }
    }
    // If the request was done at once, the loop never waited. This keeps the callbacks out of the
    // call that started the attempt.
    co_await FrameEnd{};
    Examine();
}

void Request::Examine() {
    // The reply moves to a local variable because `body` refers to it, and End resets `www` while
    // a callback may still be using the body.
    const std::unique_ptr<WebRequest> done = std::move(www);
    const std::string& body = done->Body();
    if (!done->Error().empty()) return ProcError(done->Error());
    switch (responseType) {
        case ResponseType::Json:
            return ExamineJson(std::string(engine::Trimmed(body)));
        case ResponseType::Text: {
            // Text that is empty after trimming is treated like a transport error and may be
            // retried. Bytes below are delivered untouched, even if there are none.
            const std::string text(engine::Trimmed(body));
            return text.empty() ? ProcError(CodeOf(HttpError::Unknown)) : Deliver<OnBody>(text);
        }
        case ResponseType::Byte:
            return Deliver<OnBody>(body);
        case ResponseType::Texture: {
            const std::optional<engine::Picture> picture = engine::Picture::Read(body);
            return picture ? Deliver<OnPicture>(*picture) : ProcParseError();
        }
        case ResponseType::AssetBundle: {
            const std::shared_ptr<AssetBundle> bundle = AssetBundle::Read(body);
            return bundle ? Deliver<OnBundle>(bundle) : ProcParseError();
        }
    }
}

/// Takes the callback out before calling it, because the callback may kill this request or start others.
template <class Callback>
void Request::Deliver(const auto& reply, std::int64_t serverTime) {
    NoteLatency(serverTime);
    const OnSuccess call = std::exchange(onSuccess, {});
    try {
        // If the callback was set for another response type, or not at all, the reply is dropped
        // and the request ends normally.
        if (const auto* callback = std::get_if<Callback>(&call); callback && *callback) (*callback)(reply);
    } catch (const std::exception& exception) {
        engine::Log::Exception(url + ": " + exception.what());
        // The failure callback now runs although the success callback has already run in part.
        error = HttpError::InternalServerError;
        return Fail();  // the caller must get some answer
    }
    End();
}

void Request::ExamineJson(std::string body) {
    if (body.empty()) return ProcError(CodeOf(HttpError::Unknown));
    if (secure) {
        std::optional<std::string> text = ConvertUtil::Decode(body);
        if (!text) return ProcParseError();
        body = std::move(*text);
    }
    // Only objects and arrays are accepted; a bare number or word counts as unreadable.
    std::optional<JsonValue> reply = body.starts_with("{") || body.starts_with("[") ? JsonValue::Parse(body) : std::nullopt;
    if (!reply) return ProcParseError();
    // An array such as [1,2] is readable but reaches the callback as null. The value is moved into
    // the routine because it is used a frame later.
    StartFreeRoutine(ProcResponseJson(reply->IsObject() ? std::move(*reply) : JsonValue()));
}

engine::Routine Request::ProcResponseJson(JsonValue reply) {
    co_await FrameEnd{};
    const std::int64_t serverTime = reply["_tm"].Long();
    if (!reply.Has("error")) {
        Deliver<OnJson>(reply, serverTime);
        co_return;
    }
    NoteLatency(serverTime);
    // "1" is reported as Unauthorized; any other value, such as "7", marks the request as refused.
    // Neither is retried, because Fail is called directly.
    isRefused = reply["error"].Text() != "1";
    error = isRefused ? HttpError::InternalServerError : HttpError::Unauthorized;
    Fail();
}

void Request::NoteLatency(std::int64_t serverTime) const {
    // Measures from the last Send, so earlier attempts do not add to the latency.
    RequestManager::AddLatency(url, reqTimeUTC, float(world.realTime - reqTime), serverTime);
}

// ---- failures

static void Warn(const char* where, int id, const std::string& url) {
    engine::Log::Warn("[PIMLO::Request] {}(id={}):: url = {}", where, id, url);
}

/// Invalid replies are not retried: another attempt would return the same.
void Request::ProcParseError() {
    Warn("ProcParseError", reqId, url);
    error = HttpError::InternalServerError;
    Fail();
}

static Request::HttpError ErrorOf(const std::string& text) {
    using enum Request::HttpError;
    // Works on the first three characters: "503 Busy" gives ServiceUnavailable and "1" gives
    // Offline. "404" is not in the list and text without a number has no value, so both become
    // InternalServerError.
    const std::optional<int> number = engine::ParseInt(text.substr(0, 3));
    for (Request::HttpError known :
         {Unknown, Offline, Maintenance, Unauthorized, Forbidden, RequestTimeout, InternalServerError, ServiceUnavailable}) {
        if (number == int(known)) return known;
    }
    return InternalServerError;
}

void Request::ProcError(std::string_view text) {
    Warn("ProcError", reqId, url);
    // Gives up a transfer that is still running, as after a timeout.
    www.reset();
    errorDescription = engine::Trimmed(text);
    error = ErrorOf(errorDescription);
    // These cases end at once, whatever the limit and without asking.
    if (isFontBundle || error == HttpError::Unauthorized || error == HttpError::Forbidden) return Fail();

    // For these two the owner is asked even when the limit is used up, so the player can go on
    // after the network returns.
    const bool asksAlways = error == HttpError::Offline || error == HttpError::RequestTimeout;
    // With a limit of 3 the third attempt is the last. With 0 the first one already is, since 1 >=
    // 0.
    const bool isLast = retryLimit != NO_LIMIT && attempts >= retryLimit;
    // The callback may answer immediately, which may end this request.
    if (OnRetryConfirm ask = onRetryConfirm; ask && (asksAlways || !isLast)) return ask(*this);
    if (isLast) return Fail();
    // Wait for a frame: without a network, each attempt fails immediately and would start the next one within this call.
    StartFreeRoutine(AttemptLater());
}

engine::Routine Request::AttemptLater() {
    co_await Frames{1};
    Attempt();
}

void Request::Retry(bool retry) {
    if (!retry) return Fail();
    // Tells the server that the first attempt timed out, and when it was sent.
    if (formData && error == HttpError::RequestTimeout && retryCount == 1) {
        formData->Add("FZE", "1");
        formData->Add("FZERT", engine::ToText(float(reqTime)));
        formData->Add("FZEUT", std::to_string(reqTimeUTC));
    }
    // After one sent attempt and two without a network, `attempts` falls from 3 to 1, and the next
    // attempt is number 2.
    attempts = retryCount;  // attempts without a network do not count towards the limit
    Attempt();
}

void Request::Fail() {
    // The callback is taken out first, so it may call Kill without being destroyed while it runs.
    if (OnFailure call = std::exchange(onFailure, nullptr)) call(error);
    End();
}

// End drops the callbacks uncalled, so the owner hears nothing more.
void Request::Kill() { End(); }

void Request::End() {
    www.reset();
    onRetryConfirm = nullptr;
    onFailure = nullptr;
    onSuccess = {};
    world.Destroy(*this);
}

}  // namespace pimlo

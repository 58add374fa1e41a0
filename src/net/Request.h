#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include "engine/scene/Component.h"
#include "engine/text/Json.h"
#include "engine/web/WebRequest.h"

namespace engine {
struct Picture;
}

namespace pimlo {

class AssetBundle;

/// One HTTP request with all its attempts. It starts on a later frame than it was created, so that all settings can be made before, and
/// destroys itself at the end. Create requests through RequestManager or RequestUtil.
class Request : public engine::Component {
    struct Description;

public:
    enum class HttpMethod { Get, Post };
    enum class ResponseType { AssetBundle, Byte, Texture, Text, Json };
    enum class HttpError {
        Unknown = 0,
        Offline = 1,
        Maintenance = 2,
        Unauthorized = 401,
        Forbidden = 403,
        RequestTimeout = 408,
        InternalServerError = 500,
        ServiceUnavailable = 503,
    };
    using OnBody = std::function<void(const std::string&)>;
    using OnJson = std::function<void(const engine::JsonValue&)>;  // null if the reply is not an object
    using OnPicture = std::function<void(const engine::Picture&)>;
    using OnBundle = std::function<void(const std::shared_ptr<AssetBundle>&)>;
    using OnSuccess = std::variant<std::monostate, OnBody, OnJson, OnPicture, OnBundle>;  // must match the response type
    using OnFailure = std::function<void(HttpError)>;
    using OnRetryConfirm = std::function<void(Request&)>;  // must answer by calling Retry()

    static constexpr float TIME_OUT = 37, TIME_OUT_BUNDLE = 87, TIME_OUT_FONT_BUNDLE = 120;  // seconds
    static constexpr int NO_LIMIT = -1;

    Request& SetRetryLimit(int limit) { return retryLimit = limit, *this; }
    Request& SetHttpMethod(HttpMethod to) { return method = to, *this; }
    Request& SetSecureMode(bool on) { return secure = on, *this; }  // the reply is encrypted
    Request& SetResponseType(ResponseType type) { return responseType = type, *this; }
    Request& SetUrl(std::string address) { return url = std::move(address), *this; }
    Request& SetCacheVersion(int version) { return cache = version, *this; }  // version of a bundle
    Request& SetFormData(engine::WebForm form);
    Request& SetRetryConfirmCallback(OnRetryConfirm callback) { return onRetryConfirm = std::move(callback), *this; }
    Request& SetFailureCallback(OnFailure callback) { return onFailure = std::move(callback), *this; }
    Request& SetSuccessCallback(OnSuccess callback) { return onSuccess = std::move(callback), *this; }

    static int getLastRequestID() { return REQ_ID; }
    /// Answers OnRetryConfirm: sends another attempt, or lets the request fail.
    void Retry(bool retry);
    void Kill();  // ends the request without calling back

    int retryCount = 0;  // attempts sent so far
    HttpError error = HttpError::Unknown;
    std::string errorDescription;
    bool isRefused = false;  // the server itself has refused the request
    const std::string& Url() const { return url; }

protected:
    void Start() override;

private:
    void Attempt() { StartFreeRoutine(ProcRequest()); }
    engine::Routine AttemptLater();
    engine::Routine ProcRequest();
    engine::Routine ProcResponseJson(engine::JsonValue reply);
    void Send();
    float Deadline() const;
    void Examine();
    void ExamineJson(std::string body);
    template <class Callback>
    void Deliver(const auto& reply, std::int64_t serverTime = 0);
    void ProcParseError();
    void ProcError(std::string_view text);
    void Fail();
    void End();
    void NoteLatency(std::int64_t serverTime) const;

    static inline int REQ_ID = 0;
    int reqId = 0;
    int retryLimit = 3;
    std::int64_t reqTimeUTC = 0;
    double reqTime = 0;  // real time when the current attempt was sent
    HttpMethod method = HttpMethod::Get;
    bool secure = false;
    int cache = 0;  // version of a bundle; not used yet, because bundles are not cached
    ResponseType responseType = ResponseType::Text;
    std::string url;
    std::optional<engine::WebForm> formData;  // shared by all attempts
    bool isFontBundle = false;
    // Attempts that count towards retryLimit: those that were sent, plus those without a network since the last Retry().
    int attempts = 0;
    std::unique_ptr<engine::WebRequest> www;
    OnRetryConfirm onRetryConfirm;
    OnFailure onFailure;
    OnSuccess onSuccess;
};

}  // namespace pimlo

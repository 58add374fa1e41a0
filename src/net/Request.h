#pragma once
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

/// One exchange with a server, from its first attempt to its end; then it destroys itself. It begins on a later frame than it was made,
/// so all settings are in place by then. Whoever wants one asks RequestManager or RequestUtil.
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
    using OnJson = std::function<void(const engine::JsonValue&)>;  // null for a reply that is no object
    using OnPicture = std::function<void(const engine::Picture&)>;
    using OnBundle = std::function<void(const std::shared_ptr<AssetBundle>&)>;
    using OnSuccess = std::variant<std::monostate, OnBody, OnJson, OnPicture, OnBundle>;  // as the response type wants it
    using OnFailure = std::function<void(HttpError)>;
    using OnRetryConfirm = std::function<void(Request&)>;  // answers through Retry

    static constexpr float TIME_OUT = 37, TIME_OUT_BUNDLE = 87, TIME_OUT_FONT_BUNDLE = 120;  // seconds
    static constexpr int NO_LIMIT = -1;

    Request& SetRetryLimit(int limit) { return retryLimit = limit, *this; }
    Request& SetHttpMethod(HttpMethod to) { return method = to, *this; }
    Request& SetSecureMode(bool on) { return secure = on, *this; }  // the reply is enciphered
    Request& SetResponseType(ResponseType type) { return responseType = type, *this; }
    Request& SetUrl(std::string address) { return url = std::move(address), *this; }
    Request& SetCacheVersion(int version) { return cache = version, *this; }  // of a bundle
    Request& SetFormData(engine::WebForm form);
    Request& SetRetryConfirmCallback(OnRetryConfirm callback) { return onRetryConfirm = std::move(callback), *this; }
    Request& SetFailureCallback(OnFailure callback) { return onFailure = std::move(callback), *this; }
    Request& SetSuccessCallback(OnSuccess callback) { return onSuccess = std::move(callback), *this; }

    static int getLastRequestID() { return REQ_ID; }
    void Retry(bool retry);
    void Kill();  // nobody is told

    int retryCount = 0;  // attempts sent so far
    HttpError error = HttpError::Unknown;
    std::string errorDescription;
    bool isRefused = false;  // the server has answered, and said no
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
    void Deliver(const auto& reply, int serverTime = 0);
    void ProcParseError();
    void ProcError(std::string_view text);
    void Fail();
    void End();
    void NoteLatency(int serverTime) const;

    static inline int REQ_ID = 0;
    int reqId = 0;
    int retryLimit = 3;
    std::int64_t reqTimeUTC = 0;
    double reqTime = 0;  // when the present attempt was sent, on the real-time clock
    HttpMethod method = HttpMethod::Get;
    bool secure = false;
    int cache = 0;  // version of a bundle; none is kept on the device
    ResponseType responseType = ResponseType::Text;
    std::string url;
    std::optional<engine::WebForm> formData;  // one for all attempts
    bool isFontBundle = false;
    int attempts = 0;  // with those that could not be sent since somebody was last asked
    std::unique_ptr<engine::WebRequest> www;
    OnRetryConfirm onRetryConfirm;
    OnFailure onFailure;
    OnSuccess onSuccess;
};

}  // namespace pimlo

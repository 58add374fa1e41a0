#pragma once
#include <functional>
#include <string>
#include <string_view>
#include "net/DRequestParam.h"
#include "net/Request.h"
#include "net/TYPE_ERROR_MSG.h"

namespace engine {
class TextureWidget;
}

namespace pimlo {

/// Between the game and its servers: sends commands and fetches files, brings every reply's news into the shared records, and tells the
/// player what went wrong.
class RequestUtil {
public:
    using OnReply = std::function<void(const engine::JsonValue& reply)>;
    using OnText = std::function<void(const std::string&)>;
    using OnError = std::function<void(TYPE_ERROR_MSG)>;
    using OnBundle = Request::OnBundle;

    /// Sends a command of the game server. Commands of the system (PING, EXIT ...) are tried once and fail silently.
    static void Api(const std::string& key, OnReply success, OnError failure) {
        Api(key, DRequestParam::defaultParam.ToForm(), std::move(success), std::move(failure));
    }
    static void Api(const std::string& key, engine::WebForm form, OnReply success, OnError failure);
    /// A command's reply: its news reaches the shared records, then the caller, or the player hears why not.
    static void HandleReply(const std::string& key, const engine::JsonValue& reply, const OnReply& success, const OnError& failure);

    /// For who hears of a failure: the server itself said no, and no line garbled its answer.
    inline static bool wasRefused = false;

    // ---- popups
    static void OnRetryConfirm(Request::HttpError error, std::function<void(bool)> answer, int retryCount);
    /// `offlineToo`: who waits hears of the end also when there is no network.
    static void OnFailure(Request::HttpError error, OnError failure, bool offlineToo = false);

    // ---- files. `restartOnFail`: a player who does not want to try again goes back to the title
    static void TextData(const std::string& url, OnText success, OnError failure, bool restartOnFail);
    static void TextDataOnce(const std::string& url, OnText success, OnError failure);
    static void TextJson(const std::string& url, OnReply success, OnError failure, bool restartOnFail) {
        TextJson(url, Request::HttpMethod::Get, std::nullopt, std::move(success), std::move(failure), restartOnFail);
    }
    static void TextJson(const std::string& url, Request::HttpMethod method, std::optional<engine::WebForm> form, OnReply success,
                         OnError failure, bool restartOnFail);
    static void Byte(const std::string& url, OnText success, OnError failure, bool restartOnFail);
    /// Gives the request, for those who may want to end it.
    static Request& AssetBundle(const std::string& url, int version, OnBundle success, OnError failure, bool restartOnFail);

    // ---- pictures, by an address or by a path in the game's own folder; each is kept after its first download. Who asks hears of its end,
    // unless the widget has ended before
    static void Texture(const std::string& url, engine::TextureWidget& widget, std::function<void()> callback = nullptr);
    /// Of somebody without a picture: false, and the widget keeps what it shows, whatever it still waited for.
    static bool Profile(const std::string& url, engine::TextureWidget& widget);
    static bool IsCached(const std::string& url);
    static std::string GetCacheFilepath(const std::string& url, std::string_view root = "");

private:
    static void Tell(Request::HttpError error, OnError failure, bool offlineToo, bool isRefused);
    static bool IsStopped(const engine::JsonValue& reply);
    static void ApplyLogin(const engine::JsonValue& reply);
    static void ApplyRecords(const engine::JsonValue& reply);
    static void ApplyAccount(const engine::JsonValue& account);
    static void Ask(Request& request, const char* operation, bool restartOnFail);
    static Request& Fetch(Request& request, const char* operation, int retryLimit, bool asks, bool restartOnFail, OnError failure);
};

}  // namespace pimlo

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

/// Sends commands to the game server and downloads files. Updates the records in G from every reply and shows errors to the player.
class RequestUtil {
public:
    using OnReply = std::function<void(const engine::JsonValue& reply)>;
    using OnText = std::function<void(const std::string&)>;
    using OnError = std::function<void(TYPE_ERROR_MSG)>;
    using OnBundle = Request::OnBundle;

    /// Sends a command to the game server; `key` is a key of Constants::API, or else the whole address. System commands (PING, EXIT, ...)
    /// are tried once, without asking the player to retry.
    static void Api(const std::string& key, OnReply success, OnError failure) {
        Api(key, DRequestParam::defaultParam.ToForm(), std::move(success), std::move(failure));
    }
    static void Api(const std::string& key, engine::WebForm form, OnReply success, OnError failure);
    /// Handles the reply to a command: updates the records in G, then calls `success`. Otherwise shows an error popup, which calls
    /// `failure` if the reply was unreadable, and returns to the title if the command was not accepted.
    static void HandleReply(const std::string& key, const engine::JsonValue& reply, const OnReply& success, const OnError& failure);

    /// For failure callbacks: true if the server itself refused the command, false if there was no valid answer.
    inline static bool wasRefused = false;

    // ---- popups
    static void OnRetryConfirm(Request::HttpError error, std::function<void(bool)> answer, int retryCount);
    /// Shows an error popup, unless `failure` is empty. `failure` is called when the player closes the popup after a server error or a
    /// timeout; without a network only if `offlineToo` is set. After all other errors the game ends or restarts instead.
    static void OnFailure(Request::HttpError error, OnError failure, bool offlineToo = false);

    // ---- files. `restartOnFail`: if the player does not want to retry, the game returns to the title
    static void TextData(const std::string& url, OnText success, OnError failure, bool restartOnFail);
    static void TextDataOnce(const std::string& url, OnText success, OnError failure);
    static void TextJson(const std::string& url, OnReply success, OnError failure, bool restartOnFail) {
        TextJson(url, Request::HttpMethod::Get, std::nullopt, std::move(success), std::move(failure), restartOnFail);
    }
    static void TextJson(const std::string& url, Request::HttpMethod method, std::optional<engine::WebForm> form, OnReply success,
                         OnError failure, bool restartOnFail);
    static void Byte(const std::string& url, OnText success, OnError failure, bool restartOnFail);
    /// Returns the request, so that the caller can kill it.
    static Request& AssetBundle(const std::string& url, int version, OnBundle success, OnError failure, bool restartOnFail);

    // ---- pictures from a URL, which are cached, or from a path in the writable folder
    /// Shows the picture on the widget, then calls `callback`, even if the download failed, but not if the widget was destroyed. An empty
    /// URL only cancels a pending download.
    static void Texture(const std::string& url, engine::TextureWidget& widget, std::function<void()> callback = nullptr);
    /// Shows a player's profile picture. If there is none, keeps the widget's picture, cancels its pending one and returns false.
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

#pragma once
#include <string>
#include <string_view>
#include "engine/web/WebRequest.h"

namespace pimlo {

/// Parameters that are sent with every command: version, device, login. After changing one, set `DRequestParam::defaultParam.isDirty`.
class DRequestDefaultParam {
public:
    // from server replies
    static inline std::string USER_TYPE, DEVICE, TOKEN;
    static inline int NONCE = 0;
    // device and region
    static inline std::string OS, MARKET, CURRENCY, COUNTRY, LANGUAGE, TZ_OFFSET, TZ_ID, AD_ID, PUSH_ID;
    static constexpr const char* MARKET_ID = "12";  // the store that this build is for
    // platforms that the player is signed in to, with the ids there. PF_TYPE and PF_ID are the preferred one, see SocialControl
    static inline std::string PF_TYPE, PF_ID, PF_DEVICE_TYPE, PF_DEVICE_ID, PF_GAME_TYPE, PF_GAME_ID, PF_FRIEND_TYPE, PF_FRIEND_ID;
    /// Device, game and friend platform with their ids, as the account commands expect them: "5|id@|@|".
    static std::string PLATFORMS();

    void CreateUserInfo();
    void Reset();  // rebuilds the parameter text
    /// The form for commands without parameters of their own.
    engine::WebForm ToForm();
    /// The parameter text. Rebuilt first if it is dirty or if another user has signed in.
    const std::string& Current();

    bool isDirty = false;

private:
    std::string cui, uid;
    std::string encParam;
};

/// The parameters of one command, in the order of the Add() calls. They are sent encrypted; fields in `form` are sent as they are.
class DRequestParam {
public:
    static inline DRequestDefaultParam defaultParam;

    DRequestParam() : encParam(defaultParam.Current()) {}
    /// Adds pairs of keys and values: DRequestParam("mail", id, "count", 3)
    template <class V, class... More>
    explicit DRequestParam(std::string_view key, const V& value, const More&... more) : DRequestParam() {
        AddAll(key, value, more...);
    }
    /// Does not escape the value: use AddEscaped() if it may contain "&" or "=".
    void Add(std::string_view key, std::string_view value) { encParam.append("&").append(key).append("=").append(value); }
    void Add(std::string_view key, const char* value) { Add(key, std::string_view(value)); }
    void Add(std::string_view key, int value) { Add(key, std::string_view(std::to_string(value))); }
    void Add(std::string_view key, float value);
    /// For names, codes and other texts that players have typed.
    void AddEscaped(std::string_view key, std::string_view typed);

    engine::WebForm ToForm() const;
    const std::string& Text() const { return encParam; }

    engine::WebForm form;

private:
    void AddAll() {}
    template <class V, class... More>
    void AddAll(std::string_view key, const V& value, const More&... more) {
        Add(key, value);
        AddAll(more...);
    }

    std::string encParam;
};

}  // namespace pimlo

#pragma once
#include <string>
#include <string_view>
#include "engine/web/WebRequest.h"

namespace pimlo {

/// What is sent along with every command: who and what the client is. Whoever changes one of the values marks
/// `DRequestParam::defaultParam` dirty.
class DRequestDefaultParam {
public:
    // told by the server
    static inline std::string USER_TYPE, DEVICE, TOKEN;
    static inline int NONCE = 0;
    // the device and where it is
    static inline std::string OS, MARKET, CURRENCY, COUNTRY, LANGUAGE, TZ_OFFSET, TZ_ID, AD_ID, PUSH_ID;
    static constexpr const char* MARKET_ID = "12";  // the store that this build is for
    // what the player is signed in with: the strongest first, then each
    static inline std::string PF_TYPE, PF_ID, PF_DEVICE_TYPE, PF_DEVICE_ID, PF_GAME_TYPE, PF_GAME_ID, PF_FRIEND_TYPE, PF_FRIEND_ID;
    /// "1|guest@|@|": platform and id of each, as the account commands want them.
    static std::string PLATFORMS();

    void CreateUserInfo();
    void Reset();  // puts the text together anew
    /// For commands without parameters of their own.
    engine::WebForm ToForm();
    /// The text as it stands; for a new player after a login too.
    const std::string& Current();

    bool isDirty = false;

private:
    std::string cui, uid;
    std::string encParam;
};

/// The parameters of one command, in the order in which they are added. They travel enciphered; what is put on `form` does not.
class DRequestParam {
public:
    static inline DRequestDefaultParam defaultParam;

    DRequestParam() : encParam(defaultParam.Current()) {}
    /// With these already added: DRequestParam("mail", id, "count", 3)
    template <class V, class... More>
    explicit DRequestParam(std::string_view key, const V& value, const More&... more) : DRequestParam() {
        AddAll(key, value, more...);
    }
    /// Nothing is escaped.
    void Add(std::string_view key, std::string_view value) { encParam.append("&").append(key).append("=").append(value); }
    void Add(std::string_view key, const char* value) { Add(key, std::string_view(value)); }
    void Add(std::string_view key, int value) { Add(key, std::string_view(std::to_string(value))); }
    void Add(std::string_view key, float value);
    /// For whatever may hold "&" or "=": names, codes and texts that somebody typed.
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

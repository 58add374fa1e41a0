#pragma once
#include <string>
#include "core/singletons/SingletonMB.h"
#include "net/Request.h"

namespace pimlo {

/// Holds the requests that are under way, through changes of scene.
class RequestManager : public SingletonMB<RequestManager> {
    struct Description;

public:
    static Request& CreateRequest();
    // One attempt, by GET. Whoever wants more says so on the request: `GetText(...).SetRetryLimit(3)`.
    static Request& GetByte(const std::string& url, Request::OnBody onSuccess, Request::OnFailure onFailure);
    static Request& GetTexture(const std::string& url, Request::OnPicture onSuccess, Request::OnFailure onFailure);
    static Request& GetText(const std::string& url, Request::OnBody onSuccess, Request::OnFailure onFailure);
    static Request& GetJson(const std::string& url, Request::OnJson onSuccess, Request::OnFailure onFailure);
    /// Three attempts.
    static Request& GetAssetBundle(const std::string& url, int version, Request::OnBundle onSuccess, Request::OnFailure onFailure);

    // ---- how long replies took: collected before the login, which sends it
    static inline bool useRecordRTT = false;
    static void AddLatency(const std::string& url, std::int64_t reqTimeUTC, float latency, int reqTimeServerUTC);
    static std::string GetLatency();  // and forgets it

private:
    static inline std::string latencyList;
};

}  // namespace pimlo

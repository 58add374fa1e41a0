#pragma once
#include <cstdint>
#include <string>
#include "core/singletons/SingletonMB.h"
#include "net/Request.h"

namespace pimlo {

/// Creates all requests and keeps them alive across scene changes.
class RequestManager : public SingletonMB<RequestManager> {
    struct Description;

public:
    static Request& CreateRequest();
    // GET requests with a single attempt. To allow more, change the returned request: `GetText(...).SetRetryLimit(3)`.
    static Request& GetByte(const std::string& url, Request::OnBody onSuccess, Request::OnFailure onFailure);
    static Request& GetTexture(const std::string& url, Request::OnPicture onSuccess, Request::OnFailure onFailure);
    static Request& GetText(const std::string& url, Request::OnBody onSuccess, Request::OnFailure onFailure);
    static Request& GetJson(const std::string& url, Request::OnJson onSuccess, Request::OnFailure onFailure);
    /// Makes up to three attempts.
    static Request& GetAssetBundle(const std::string& url, int version, Request::OnBundle onSuccess, Request::OnFailure onFailure);

    // ---- latency of replies. Recorded between the commands CHECK and INIT; INIT sends the list to the server
    static inline bool useRecordRTT = false;
    static void AddLatency(const std::string& url, std::int64_t reqTimeUTC, float latency, std::int64_t reqTimeServerUTC);
    static std::string GetLatency();  // and clears the list

private:
    static inline std::string latencyList;
};

}  // namespace pimlo

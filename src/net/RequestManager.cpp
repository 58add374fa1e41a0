/*
 * Creates requests on the singleton's own object and sets them up for the common kinds of GET. The
 * public helpers go through one local function that fills in address, type, callbacks and limit;
 * the caller may still change the returned request before it starts. Request reports its reply
 * times to AddLatency, which gathers them in one string until GetLatency takes it.
 */
#include "net/RequestManager.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Hash.h"
#include "engine/text/Numbers.h"

namespace pimlo {

DESCRIBE(RequestManager) {}

// The request destroys itself when it ends, so the reference is meant for settings and must not be
// kept beyond that.
Request& RequestManager::CreateRequest() { return instance().Owner().Add<Request>(); }

static Request& Get(const std::string& url, Request::ResponseType type, Request::OnSuccess onSuccess, Request::OnFailure onFailure) {
    // A limit of 0 replaces the default of 3 and makes the first failed attempt the last.
    Request& request = RequestManager::CreateRequest().SetUrl(url).SetRetryLimit(0).SetResponseType(type);
    // The callback must be of the kind that belongs to `type`, or Request drops the reply; each
    // helper below fixes that pair.
    return request.SetSuccessCallback(std::move(onSuccess)).SetFailureCallback(std::move(onFailure));
}
Request& RequestManager::GetByte(const std::string& url, Request::OnBody onSuccess, Request::OnFailure onFailure) {
    return Get(url, Request::ResponseType::Byte, std::move(onSuccess), std::move(onFailure));
}
Request& RequestManager::GetTexture(const std::string& url, Request::OnPicture onSuccess, Request::OnFailure onFailure) {
    return Get(url, Request::ResponseType::Texture, std::move(onSuccess), std::move(onFailure));
}
Request& RequestManager::GetText(const std::string& url, Request::OnBody onSuccess, Request::OnFailure onFailure) {
    return Get(url, Request::ResponseType::Text, std::move(onSuccess), std::move(onFailure));
}
Request& RequestManager::GetJson(const std::string& url, Request::OnJson onSuccess, Request::OnFailure onFailure) {
    return Get(url, Request::ResponseType::Json, std::move(onSuccess), std::move(onFailure));
}
Request& RequestManager::GetAssetBundle(const std::string& url, int version, Request::OnBundle onSuccess, Request::OnFailure onFailure) {
    Request& request = Get(url, Request::ResponseType::AssetBundle, std::move(onSuccess), std::move(onFailure));
    // Replaces the 0 set by Get. Font bundles still fail at the first transport error, whatever
    // the limit.
    return request.SetCacheVersion(version).SetRetryLimit(3);
}

void RequestManager::AddLatency(const std::string& url, std::int64_t reqTimeUTC, float latency, std::int64_t reqTimeServerUTC) {
    if (!useRecordRTT) return;
    // Searching for an empty host would match every address, so that case is excluded first.
    const bool isApi = !G::API_HOST.empty() && url.find(G::API_HOST) != std::string::npos;
    const std::string address = isApi ? url.substr(G::API_HOST.size()) : url;
    // "@" stands between records, never before the first.
    if (!latencyList.empty()) latencyList += "@";
    latencyList +=
        engine::Format("{0},{1},{2},{3}", reqTimeUTC, reqTimeServerUTC, engine::FloorToInt(latency * 1000), engine::UrlEscape(address));
}

std::string RequestManager::GetLatency() { return std::exchange(latencyList, ""); }

}  // namespace pimlo

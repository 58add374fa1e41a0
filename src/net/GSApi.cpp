/*
 * Delivers commands by their key: the base class answers just the four listed ones, with an empty
 * reply, while GSApiOvix passes every command on to RequestUtil::Api().
 */
#include "net/GSApi.h"
#include "net/RequestUtil.h"

namespace pimlo {

void GSApiImpl::ReportRedisLog(const std::string& uid, const std::string& cate, const engine::JsonValue& data) {
    DRequestParam rp;
    rp.Add("dc", cate);
    rp.Add("du", uid);
    // Escaped, because JSON text may contain "&" or "=", which separate the parameters.
    rp.AddEscaped("dd", data.Write());
    Send("REDIS_LOG", &rp, nullptr, nullptr);
}

void GSApiImpl::Send(const std::string& key, const DRequestParam*, const Success& ok, const Failure&) {
    for (const char* goesOn : {"DEBUG_STAGE_OPEN", "DEBUG_LOG", "WATCH_AD", "X_PROMOTION"}) {
        if (key == goesOn && ok) ok({});
    }
}

void GSApiOvix::Send(const std::string& key, const DRequestParam* rp, const Success& ok, const Failure& no) {
    if (rp)
        RequestUtil::Api(key, rp->ToForm(), ok, no);
    else
        RequestUtil::Api(key, ok, no);
}

}  // namespace pimlo

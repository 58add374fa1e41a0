#pragma once
#include <string>
#include "net/DRequestParam.h"
#include "net/GSApi.h"

namespace pimlo {

/// Answers every command at once, with success or with an error, and logs it in `asked`.
struct QuickServer : GSApiImpl {
    explicit QuickServer(bool willing, std::string& asked) : willing(willing), asked(asked) {}
    void Send(const std::string& key, const DRequestParam* rp, const Success& ok, const Failure& no) override {
        asked += key + rp->Text().substr(DRequestParam().Text().size());
        willing ? ok({}) : no(TYPE_ERROR_MSG::server);
    }
    bool willing;
    std::string& asked;
};

}  // namespace pimlo

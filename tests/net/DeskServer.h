#pragma once
#include <string>
#include "../Places.h"
#include "core/cipher/ConvertUtil.h"
#include "engine/text/Json.h"
#include "localserver/Desk.h"
#include "localserver/web/Request.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/RequestUtil.h"
#include "net/records/LiveRecords.h"

namespace pimlo {

/// Asks the rules of the local server directly, without a network, and answers within the call. Set as GSApi::impl it serves the game's
/// screens; replies update the shared records as in the game.
///
///     GSApi::impl = std::make_unique<DeskServer>("middle");
///
/// `beginner` names the prepared player who signs in, such as "returning" or "middle"; "" is a new player.
class DeskServer : public GSApiImpl {
public:
    explicit DeskServer(const std::string& beginner = "") : desk({"", BuildFolder() + "/content", beginner}) {
        desk.Open();
        SignIn("guest-1");
    }

    /// Signs in as another guest, as if from another phone.
    void SignIn(const std::string& guest, const std::string& name = "Momo") {
        DRequestDefaultParam::TOKEN.clear();
        MakeLiveRecords(true);
        Be("5", guest);
        DRequestParam rp;
        rp.Add("ps", "5|" + guest);
        rp.Add("aid", "-1");
        rp.Add("name", name);
        InitAccount(rp, nullptr, nullptr);
    }

    ~DeskServer() override {
        DRequestDefaultParam::TOKEN.clear();
        Be("", "");
    }

    /// Sends a command with its parameters as text, like "&stage=1&boost=000". Repeating `number` repeats the same request.
    engine::JsonValue Ask(const std::string& key, const std::string& pairs = "", std::unordered_map<std::string, std::string> fields = {},
                          int number = 0) {
        fields["ZRI"] = std::to_string(number ? number : ++requests);
        const std::string text = DRequestParam::defaultParam.Current() + pairs;
        const auto request = server::Request::Read(ConvertUtil::Encode(text), std::move(fields));
        return engine::JsonValue::Parse(desk.Answer(key, *request).text).value_or(engine::JsonValue{});
    }

    server::Desk desk;

protected:
    void Send(const std::string& key, const DRequestParam* rp, const Success& ok, const Failure& no) override {
        const std::string pairs = rp ? rp->Text().substr(DRequestParam().Text().size()) : "";
        const engine::JsonValue reply = Ask(key, pairs);
        if (reply.Has("error")) return no ? no(TYPE_ERROR_MSG::server) : void();
        RequestUtil::HandleReply(key, reply, ok, no);
    }

private:
    static void Be(const std::string& platform, const std::string& id) {
        using Default = DRequestDefaultParam;
        Default::PF_TYPE = Default::PF_DEVICE_TYPE = platform;
        Default::PF_ID = Default::PF_DEVICE_ID = id;
        DRequestParam::defaultParam.isDirty = true;
    }
    int requests = 0;
};

}  // namespace pimlo

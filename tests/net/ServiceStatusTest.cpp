#include <cstdlib>
#include "Client.h"
#include "Services.h"
#include "core/G.h"
#include "core/constants/Constants.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "engine/platform/Clock.h"
#include "engine/ui/Label.h"
#include "net/GSStatus.h"

namespace pimlo {

/// Replies of a status server. The game then either knows its hosts or tells the player what is wrong.
TEST_F(Client, TheServiceIsOpenOrSaysWhyNot) {
    struct {
        const char* reply;
        TYPE_ERROR_MSG popup;  // none = the service is open
        const char* says;      // expected API root, or message to the player; "" = the default message
    } const cases[]{
        {R"({"Code":0,"Url":"game.example","ext":"http://cdn/|105|33"})", TYPE_ERROR_MSG::none, "https://game.example"},
        {R"({"Code":"0","Url":"http://game","ext":"http://cdn/|105|33","data":{"versionStatus":"4"}})", TYPE_ERROR_MSG::none,
         "http://game"},
        {R"({"Code":0,"Url":"http://game"})", TYPE_ERROR_MSG::maintenance, ""},
        {R"({"Code":0,"Url":"http://game","ext":"http://cdn/|105"})", TYPE_ERROR_MSG::maintenance, ""},
        {R"({"Code":0,"Url":"http://game","ext":"http://cdn/|new|33"})", TYPE_ERROR_MSG::maintenance, ""},
        {"-2", TYPE_ERROR_MSG::maintenance, ""},
        {"<html>Please sign in to this network</html>", TYPE_ERROR_MSG::maintenance, ""},
        {R"({"Code":1,"Msg":"Later"})", TYPE_ERROR_MSG::maintenance, "Later"},
        {R"({"Code":1,"Msg":"Later","globalMsg":{"maintenance":{"messages":{"en":"Soon"}}}})", TYPE_ERROR_MSG::maintenance, "Soon"},
        {R"({"Code":2,"Url":"http://store"})", TYPE_ERROR_MSG::store, ""},
    };
    std::string reply;
    Host host;
    host.http.Get("/zqv/check.php", [&](const auto&, auto& response) { response.set_content(reply, "text/plain"); });
    setenv("PIMLO_SERVER", host.Start().c_str(), 1);
    EncryptedPlayerPrefs::SetString("Setting.language", "ko");
    for (const auto& item : cases) {
        SCOPED_TRACE(item.reply);
        reply = item.reply;
        GSStatusOvix status;
        G::API_HOST.clear();
        bool isOpen = false;
        status.CheckServiceStatus([&] { isOpen = true; }, GSStatus::ServiceStatusCheckType::Default);
        ASSERT_TRUE(Await([&] { return isOpen || Popup(); }));
        EXPECT_EQ(isOpen, item.popup == TYPE_ERROR_MSG::none);
        if (isOpen) {
            EXPECT_EQ(G::API_HOST_ROOT, item.says);
            EXPECT_EQ(Constants::DB_URL + Constants::L10N_ZIP_URL, "http://cdn/ldb/105.pnghttp://cdn/loc/33.zip");
            EXPECT_FALSE(status.IsReviewVersion());
            // Within a minute, a second check is answered from the cache.
            status.ResetServiceStatus(GSStatus::ServiceStatusResetType::Default);
            isOpen = false;
            status.CheckServiceStatus([&] { isOpen = true; }, GSStatus::ServiceStatusCheckType::Default);
            EXPECT_TRUE(isOpen);
            // After a minute the service is checked again, even if the clock was set back by a day meanwhile.
            engine::Clock::Script(engine::Clock::Utc() - 24 * 60 * 60, 0);
            engine::world.Frame(60);
            isOpen = false;
            status.CheckServiceStatus([&] { isOpen = true; }, GSStatus::ServiceStatusCheckType::Default);
            EXPECT_FALSE(isOpen);
            EXPECT_TRUE(Await([&] { return isOpen; }));
            StartOnAGoodDay();
            continue;
        }
        EXPECT_EQ(Popup()->currErrorType, item.popup);
        const std::string said = Part(Popup()->Owner(), "Message")->Get<engine::Label>()->Text();
        EXPECT_TRUE(!*item.says || said == item.says) << said;
        // It stays until a later check finds the service open.
        reply = cases[0].reply;
        status.CheckServiceStatus([&] { isOpen = true; }, GSStatus::ServiceStatusCheckType::Default);
        EXPECT_TRUE(Await([&] { return isOpen; }));
        EXPECT_FALSE(Popup());
    }
    EncryptedPlayerPrefs::DeleteKey("Setting.language");
    unsetenv("PIMLO_SERVER");
}

}  // namespace pimlo

/*
 * Runs a local web server on its own thread and lets the exit dialog ask it for news and a
 * picture. The flag hasNews chooses the answer: JSON with two addresses, or a text that is not
 * JSON. The dialog keeps its addresses in static strings, so what one opening learned can serve
 * the next, and the destructor empties them for the tests that follow.
 */
#include <httplib.h>
#include <thread>
#include "../GameDesk.h"
#include "core/constants/Constants.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/files/Files.h"
#include "engine/ui/TextureWidget.h"
#include "engine/web/WebRequest.h"
#include "ui/dialogs/PanelExitApp.h"

namespace pimlo {

/// Status server that offers a picture for the dialog.
struct ExitAppTest : GameDesk {
    ExitAppTest() {
        // The system picks a free port. Binding here, before the thread starts, makes the address
        // known to the handlers and to G.
        const std::string host = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
        server.Get("/zqv/GetEndingInfo.php", [this, host](const httplib::Request&, httplib::Response& response) {
            response.set_content(hasNews ? R"({"ImageURL":")" + host + R"(/new.png","LinkURL":"https://example.org/new"})" : "<html>",
                                 "text/plain");
        });
        server.Get("/new.png", [](const httplib::Request&, httplib::Response& response) {
            response.set_content(engine::Picture(2, 2).ToPng(), "image/png");
        });
        thread = std::thread([this] { server.listen_after_bind(); });
        G::API_HOST_ROOT = host;
        engine::Files::CreateFolder(Constants::RES_PATH);
    }
    ~ExitAppTest() override {
        // Makes listen_after_bind() return; without it join() would wait forever.
        server.stop();
        thread.join();
        G::API_HOST_ROOT.clear();
        PanelExitApp::urlImg = PanelExitApp::urlLink = "";
    }
    /// Opens the dialog, and returns whether it shows a picture after a second.
    bool ShowsPicture() {
        auto* panel = PopupControl::OpenPopup<PanelExitApp>(TYPE_POPUP::exitApp);
        for (int i = 0; i < 60; ++i) {
            // Polled again in each frame, since the answer with the addresses leads to a second
            // request, for the picture.
            engine::WebRequest::PollToEnd();
            Frames(1);
        }
        EXPECT_TRUE(panel->IsTweenCompleted());
        return Part(panel->Owner(), "Photo")->Get<engine::TextureWidget>()->GetTexture();
    }

    httplib::Server server;
    std::thread thread;
    bool hasNews = true;
};

TEST_F(ExitAppTest, ShowsWhatTheStatusServerHasToTell) {
    hasNews = false;
    EXPECT_FALSE(ShowsPicture());
    EXPECT_FALSE(PopupControl::GetTopErrorPopup()) << "nobody who wants to leave cares";
    hasNews = true;
    EXPECT_TRUE(ShowsPicture());
    EXPECT_EQ(PanelExitApp::urlLink, "https://example.org/new");
    hasNews = false;
    EXPECT_TRUE(ShowsPicture()) << "the last one is still good";
}

}  // namespace pimlo

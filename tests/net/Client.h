#pragma once
#include <httplib.h>
#include <string>
#include <thread>
#include "../ui/GameDesk.h"
#include "core/config/CDSettings.h"
#include "engine/web/WebRequest.h"
#include "ui/notices/CommonErrorPanel.h"

namespace pimlo {

/// Local web server whose answers a test defines.
struct Host {
    ~Host() { Stop(); }
    std::string Start() {
        http.set_keep_alive_max_count(1);  // an idle connection would delay Stop()
        const std::string address = "http://127.0.0.1:" + std::to_string(http.bind_to_any_port("127.0.0.1"));
        thread = std::thread([this] { http.listen_after_bind(); });
        return address;
    }
    void Stop() {
        http.stop();
        if (thread.joinable()) thread.join();
    }
    httplib::Server http;
    std::thread thread;
};

/// Fixture with the game's network client, its tables and popups, and empty scenes in place of splash and title.
struct Client : GameDesk {
    Client();
    ~Client() override;

    /// Runs frames until a condition holds, for about five seconds at most. False if it never did.
    template <class IsSo>
    static bool Await(IsSo isSo, float frame = 0.02f) {
        for (int i = 0; i < 1000 && !isSo(); i++) {
            engine::WebRequest::Poll();
            engine::world.Frame(frame);
            std::this_thread::sleep_for(std::chrono::milliseconds(isSo() ? 0 : 5));
        }
        return isSo();
    }
    static CommonErrorPanel* Popup() { return PopupControl::GetTopErrorPopup(); }

private:
    const SceneInfo usual;
};

}  // namespace pimlo

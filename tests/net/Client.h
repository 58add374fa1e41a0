#pragma once
#include <httplib.h>
#include <string>
#include <thread>
#include "../ui/GameDesk.h"
#include "core/config/CDSettings.h"
#include "engine/web/WebRequest.h"
#include "ui/notices/CommonErrorPanel.h"

namespace pimlo {

/// A web server of this machine that says what a test wants.
struct Host {
    ~Host() { Stop(); }
    std::string Start() {
        http.set_keep_alive_max_count(1);  // an idle line would hold up the end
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

/// The game's own client, with its tables, its popups, and scenes to flee to.
struct Client : GameDesk {
    Client();
    ~Client() override;

    /// Frames until something is so, for five seconds at most.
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

#pragma once
#include <cstdlib>
#include <string>
#include <thread>
#include "../Services.h"
#include "app/StandIns.h"
#include "core/config/CDSettings.h"
#include "localserver/web/GameServer.h"
#include "modes/StageRunTest.h"
#include "net/DRequestParam.h"
#include "net/GSStatus.h"
#include "net/SocialControl.h"
#include "net/records/DServerTime.h"
#include "net/records/goods/DMoney.h"
#include "net/records/runs/DAdventureLobby.h"
#include "startup/scenes/ShortRoad.h"
#include "ui/PopupControl.h"

namespace pimlo {

/// Runs stages against a local server, signed in as a new guest. Title and lobby are left out.
struct ServedRunTest : StageRunTest {
    using Default = DRequestDefaultParam;

    explicit ServedRunTest(const std::string& beginner = "") : beginner(beginner) {
        setenv("PIMLO_SERVER", address.c_str(), 1);
        G::API_HOST.clear();
        StandIns::Open();
        SocialControl::Reset();
        // The game sets a guest's ids only at the first sign-in, which may have happened in an earlier test.
        Default::PF_TYPE = Default::PF_DEVICE_TYPE = "1";
        Default::PF_ID = Default::PF_DEVICE_ID = "driver";
        DRequestParam::defaultParam.isDirty = true;
        // Title and lobby are replaced by the start of the next run.
        SceneInfo& scenes = CDSettings::config().scenes;
        scenes.title = scenes.lobby = "Scenes/ShortRoad";
        ShortRoad::wantedStage = 0;
        G::ME = nullptr;                                    // a new player
        GSStatus::impl = std::make_unique<GSStatusOvix>();  // the previous one has already checked its server
    }
    ~ServedRunTest() override {
        server.Stop();
        thread.join();
        unsetenv("PIMLO_SERVER");
        CDSettings::config().scenes = usual;
        PopupControl::CloseErrorPopups();
        for (std::string* guest : {&Default::PF_TYPE, &Default::PF_ID, &Default::PF_DEVICE_TYPE, &Default::PF_DEVICE_ID}) guest->clear();
        GSStatus::impl = std::make_unique<GSStatusOvix>();
        G::API_HOST.clear();
        ResetServices();
        G::LOBBY_ADV.reset();
        G::MONEY.reset();
        G::SERVER_TIME = std::make_shared<DServerTime>();
    }
    /// Makes the server's next answers to a command fail in a certain way.
    void Order(const char* fault, const char* command) {
        engine::WebForm order;
        order.Add("fault", fault);
        order.Add("address", command);
        auto request = engine::WebRequest::Post(address + "/faults", order);
        engine::WebRequest::PollToEnd();
        ASSERT_EQ(request->Error(), "");
    }

    const std::string beginner;  // the prepared player that a new guest starts as
    server::GameServer server{{folder + "/players", BuildFolder() + "/content", 0, beginner}};
    const std::string address = "http://127.0.0.1:" + std::to_string(server.Start());
    std::thread thread{[this] { server.Run(); }};
    const SceneInfo usual = CDSettings::config().scenes;
};

}  // namespace pimlo
